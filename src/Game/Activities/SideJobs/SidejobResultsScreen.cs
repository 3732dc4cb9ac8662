/*
 * Sets two reward trays against each other: the winners' set that was missed and the consolation
 * set that is still paid. The host appears with the sad portrait, and the last button runs
 * Confirm.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The time is up: what the job would have paid, and what the host gives all the same.</summary>
public sealed class SidejobResultsScreen : ActivityScreen
{
    public SidejobResultsScreen(Activity activity, SidejobVariantResources resources) : base(activity)
    {
        var look = resources.ToLook();
        var missed = QuestsRewardElement.Tray(SidejobRewards.GetWin(activity));
        // Half opacity marks these rewards as lost; the consolation tray below stays at full
        // strength.
        missed.Add(new Group { Opacity = 0.5f });
        Frame = Column(
            look,
            HostRow.Build(look, new(Theme.Body, MergeLocalization.Localized("ui_jobs_results_time_up")), resources.sadPortrait),
            PopupParts.Text(MergeLocalization.Localized("ui_jobs_results_popup_rewards_missed")),
            missed,
            PopupParts.Heading(MergeLocalization.Localized("ui_jobs_results_thanks")),
            QuestsRewardElement.Tray(SidejobRewards.GetLose(activity)),
            TimeLeft(),
            PopupParts.Continue(MergeLocalization.Localized("ui_jobs_main_menu_badge_claim"), Confirm));
    }
}
