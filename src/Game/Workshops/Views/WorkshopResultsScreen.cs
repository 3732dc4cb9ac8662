/*
 * Closes a workshop by showing the level reached and the rewards still open. The texts and the
 * chest are chosen once, in the constructor, while the level rows are rebuilt after a single
 * claim. Both the main button and the claim of the last open reward go through Confirm.
 */
using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>A workshop's time is up: how far the player has come, and what is left to take.</summary>
public sealed class WorkshopResultsScreen : ActivityScreen
{
    readonly Action<IEnumerable<int>>? claimLevels;
    readonly WorkshopLevelList levels;

    /// <param name="claimLevels">Null when all rewards come together.</param>
    public WorkshopResultsScreen(Activity activity, Action<IEnumerable<int>>? claimLevels) : base(activity)
    {
        this.claimLevels = claimLevels;
        // Without a callback the rows get no buttons, so Claim can only run when claimLevels is
        // set.
        levels = new(activity, 630, claimLevels is null ? null : Claim);
        var isWon = WorkshopsManager.GetWSMilestone(activity.instanceID) > 0;
        // The label offers to claim while rewards are open, and otherwise uses the same text that
        // dismisses other popups.
        var button = WorkshopsManager.HasUnclaimedRewards(activity) ? "ui_ws_event_progress_claim_all" : "ui_social_popup_error_button";
        Frame = Column(
            activity.wsData.ToLook(),
            BuildChest(isWon),
            PopupParts.Text(MergeLocalization.Localized(isWon ? "ui_workshop_results_description" : "ui_jobs_results_popup_rewards_missed")),
            WorkshopExpBar.Row(activity),
            levels.Node,
            TimeLeft(),
            PopupParts.Continue(MergeLocalization.Localized(button), Confirm));
    }

    protected override void Shown() => Haptic.Play(Haptic.HapticType.Success);

    static Node BuildChest(bool isWon)
    {
        var row = new Node("Chest", Layout.Top(230))
        {
            Sunburst.Build(Layout.Size(400, 400), 20),
            new Node("Picture", Layout.Size(250, 250)) { new Picture("workshop chest"), IdleMotion.Hop(40) },
        };
        row.Active = isWon;
        return row;
    }

    /// <summary>The last reward ends the workshop, as the main button does.</summary>
    void Claim(int level)
    {
        // Counted before the claim, so 1 means that the tapped reward is the last. With three
        // open, the first two go to claimLevels and the third runs Confirm instead, without
        // calling claimLevels here.
        if (WorkshopsManager.GetUnclaimedLevels(activity).Count <= 1)
        {
            Confirm();
            return;
        }

        claimLevels!([level]);
        // The rows show what the save data held when they were built, so they are made again after
        // the claim.
        levels.Refresh();
    }
}
