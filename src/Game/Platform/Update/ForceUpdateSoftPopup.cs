/*
 * Registers a window for the app start trigger with the priority manager, which decides through
 * IsReadyToShow and ShowWindow when the view opens. Hiding the view reports back through the
 * listener given to AddOnHideListener.
 */
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Platform;

/// <summary>Opens the invitation to update at the start, when there is a newer version.</summary>
public sealed class ForceUpdateSoftPopup : Feature, IPriorityWindow
{
    Action<ModalWindowsTriggerType>? onHide;

    PopupOpener<ForceUpdateSoftPopupView> Opener => field ??= AddPopup(new PopupOpener<ForceUpdateSoftPopupView>(static () => new()));

    public void RegisterWindow() => ModalWindowsPriorityManager.AddListener(this, ModalWindowsTriggerType.AppStart);

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.ForceUpdatePopup;

    /// <summary>
    /// Without remote values version_latest is empty and parses to 0.0, which no running version is
    /// below, so the invitation stays away.
    /// </summary>
    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) => FTUEFirstController.FTUEIsCompleted
        && !OpenedPopupTracker.anyPopupsOpened
        && GameScreensTranslator.IsAtHome
        && AppVersion.IsBelow(ForceUpdateVersionConfig.Current.version_latest);

    public void ShowWindow(ModalWindowsTriggerType triggerType) => Opener.Show(view => view.onHide = () => onHide?.Invoke(triggerType));

    /// <summary>
    /// Holds a single listener: a second call replaces the first.
    /// </summary>
    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => this.onHide = onHide;
}
