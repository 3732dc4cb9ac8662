/*
 * Connects the challenge's popup to the queue of windows. The popup's onHide releases the queue,
 * so the next window waits until this one has closed.
 */
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Opens the challenge's popup, when the player asks or when it is its turn in the village.</summary>
sealed class DailyChallengePriorityWindow(DailyChallengeInitializer challenge)
    : QueuedWindow<DailyChallengePopup>(ModalWindows.daily_challenge_popup, () => new(challenge))
{
    public void Hide() => View?.TryHide();

    public void UpdateView()
    {
        if (isShown) View!.UpdateData();
    }

    public override bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        challenge.EndTime is not null && GameScreensTranslator.IsInVillage && !FTUEManager.hasActiveFtue;

    protected override void Prepare(DailyChallengePopup view) => view.onHide += ReleaseQueue;

    protected override void Open(DailyChallengePopup view)
    {
        // The challenge may have no end time by now. No popup would open then, and no onHide would
        // follow, so the queue is released here.
        if (challenge.EndTime is null) ReleaseQueue();
        else view.Show();
    }
}
