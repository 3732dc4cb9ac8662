using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>
/// The one class of a feature that connects it to the main scene. Its public methods are the steps that
/// <c>MainScene</c> lists. It is created on first use and destroyed with the scene.
/// </summary>
public abstract class Feature : Component
{
    /// <summary>What the feature can use of the main scene. It is set before any step runs, but after the constructor.</summary>
    protected internal MainSceneParts Scene { get; internal set; } = null!;

    protected static bool IsInVillage => GameScreensTranslator.IsInVillage;

    /// <summary>Whether a window that isn't in the queue may open: nothing else is open there, or about to follow.</summary>
    protected bool IsVillageFree => IsInVillage
        && ModalWindowsPriorityManager.AppStartTriggerReceived && ModalWindowsPriorityManager.CurrentWindow is null
        && !OpenedPopupTracker.anyPopupsOpened && !FTUEManager.hasActiveFtue && !Scene.ChestScreen.IsBusy;

    /// <summary>Puts a popup that is built on first use into the popup layer.</summary>
    protected T AddPopup<T>(T popup) where T : Component => Scene.Popups.With(popup);
}
