/*
 * Lets the player take workshop rewards one by one or all together while the activity runs. Both
 * ways meet in Claim, which hands the levels to the given callback and then brings the rows and
 * the button up to date. Without a callback, the rows have no buttons and a note replaces the
 * claim-all button.
 */
using Kestova.Game.Activities;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>The in-progress screen of a workshop: its levels, and the rewards that can be taken now.</summary>
public sealed class WorkshopGoalsPopup : ActivityScreen
{
    readonly Action<IEnumerable<int>>? claimLevels;
    readonly WorkshopLevelList levels;
    readonly TwoStateAButton claimAll;

    /// <param name="claimLevels">Null when rewards come only at the end.</param>
    public WorkshopGoalsPopup(Activity activity, Action<IEnumerable<int>>? claimLevels) : base(activity)
    {
        this.claimLevels = claimLevels;
        levels = new(activity, 990, claimLevels is null ? null : level => Claim([level]));
        // Made even without a callback, but placed in the frame only when there is one.
        claimAll = new(MergeLocalization.Localized("ui_ws_event_progress_claim_all"), Surfaces.Go, ButtonRole.Continue, ClaimAll)
        {
            interactable = WorkshopsManager.HasUnclaimedRewards(activity),
        };
        var last = claimLevels is null
            ? PopupParts.Text(MergeLocalization.Localized("ui_ws_rewards_at_end"))
            : new Node("Claim all", Layout.Size(460, 140)) { claimAll };
        Frame = Column(activity.wsData.ToLook(), WorkshopExpBar.Row(activity), levels.Node, TimeLeft(), last);
    }

    void ClaimAll() => Claim(WorkshopsManager.GetUnclaimedLevels(activity));

    void Claim(IEnumerable<int> chosen)
    {
        // The callback can't be null here, because the controls that lead to this method are
        // offered only when it was given. It runs first, since the rows and the button then read
        // what is still unclaimed.
        claimLevels!(chosen);
        levels.Refresh();
        claimAll.interactable = WorkshopsManager.HasUnclaimedRewards(activity);
    }
}
