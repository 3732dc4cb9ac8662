using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The host asks for help, and shows what the job pays.</summary>
public sealed class SidejobWelcomeScreen : ActivityScreen
{
    readonly Label bubbleText;

    /// <param name="greeting">The key of what the host says.</param>
    public SidejobWelcomeScreen(Activity activity, ActivityLook look, string greeting) : base(activity)
    {
        bubbleText = new(Theme.Body, MergeLocalization.Localized(greeting));
        var button = activity.status is Activity.Status.InProgress ? "ui_continue" : "ui_jobs_button_start";
        Frame = Column(
            look,
            HostRow.Build(look, bubbleText),
            PopupParts.Text(MergeLocalization.Localized(look.Description)),
            PopupParts.Heading(MergeLocalization.Localized("ui_jobs_rewards")),
            QuestsRewardElement.Tray(SidejobRewards.GetTokenFirstWin(activity)),
            TimeLeft(),
            PopupParts.Continue(MergeLocalization.Localized(button), Confirm));
    }

    /// <summary>Lets the host say a tutorial's text.</summary>
    public void SetFTUETitle(string key) => bubbleText.LocalizedText = MergeLocalization.Localized(key);
}
