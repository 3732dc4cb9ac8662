/*
 * Answers for one activity which window it needs and whether that may open now, and then opens it.
 * The activity is looked up by instance id each time, so the status of that moment decides, not
 * the one at the start.
 */
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Opens the screen of an activity that waits for the player when the game starts, once it is that window's turn.</summary>
sealed class ActivityPriorityWindow(Activity atStart, AvailableActivitiesOperator activities, ActivityStatesHandlers handlers) : IPriorityWindow
{
    readonly FieldActivityKind kind = activities.KindOf(atStart);
    Action<ModalWindowsTriggerType>? hideWindow;

    Activity? Current => activities.Find(atStart.instanceID);

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) =>
        Current?.status is Activity.Status.ResultsReady ? kind.ResultsWindow : kind.StartWindow;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        Current is { IsWaiting: true }
        && kind.AreWindowsAllowed()
        && !FTUEManager.hasActiveFtue
        && !OpenedPopupTracker.anyPopupsOpened
        && GameScreensTranslator.IsAtHome;

    /// <summary>
    /// Call only while IsReadyToShow holds, because Current is null once the activity is hidden.
    /// Listeners are read when the screen goes, so later ones count too.
    /// </summary>
    public void ShowWindow(ModalWindowsTriggerType triggerType) => handlers.ShowScreen(Current!, () => hideWindow?.Invoke(triggerType));

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => hideWindow += onHide;
}
