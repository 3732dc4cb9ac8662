using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Tells players who had run out of levels, when they start the game, that there are new ones.</summary>
/// <param name="showOrdersAction">Takes the player to the board and opens the orders.</param>
/// <param name="hasNextLevel">Whether there is a level after the one being played.</param>
public sealed class NewEpisodePopupService(Action showOrdersAction, Func<bool> hasNextLevel) :
    PopupInstantiateAsync<NewEpisodePopupView>(NewEpisodePopupView.Build), IPriorityWindow
{
    Action<ModalWindowsTriggerType> onHide = static _ => { };
    ModalWindowsTriggerType windowsTrigger;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.new_episode_popup;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        DataStorage.GetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, false, false) && hasNextLevel();

    public void ShowWindow(ModalWindowsTriggerType triggerType) => GetView(view =>
    {
        windowsTrigger = triggerType;
        view.Closed = Close;
        if (view.Show()) AnalyticsHub.SendEvent(new EventNewEpisodePopupOpen());
    });

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => this.onHide = onHide;

    /// <summary>The orders must be open, if the player chose them, before the next queued window checks.</summary>
    void Close(bool goes)
    {
        if (goes) showOrdersAction();
        AnalyticsHub.SendEvent(new EventNewEpisodePopupClosed(goes));
        onHide(windowsTrigger);
    }
}
