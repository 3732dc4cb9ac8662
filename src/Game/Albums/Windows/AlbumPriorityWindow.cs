using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Lets one of the albums' windows wait for its turn in the queue of modal windows.</summary>
/// <param name="show">Opens the window, and calls its argument when the player is done with it.</param>
sealed class AlbumPriorityWindow(ModalWindows id, Func<bool> isReady, Action<Action> show) : IPriorityWindow
{
    Action<ModalWindowsTriggerType>? windowHide;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => id;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) => isReady();

    public void ShowWindow(ModalWindowsTriggerType triggerType) => show(() => windowHide?.Invoke(triggerType));

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => windowHide += onHide;
}
