using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Leads the player into the first side job. On its welcome screen the host speaks the tutorial's text.</summary>
public sealed class FTUESidejob(ActivitiesFeature activities)
    : FTUEActivityBase(EnumFtue.Sidejob, ModalWindows.FTUESidejob, "sidejob_step_", "ftue_text_sidejob_")
{
    const string ActivityID = nameof(ActivityTypeID.sidejob);

    protected override bool IsDone { get => ProfileStorage.ftueSidejobEnded; set => ProfileStorage.ftueSidejobEnded = value; }

    /// <summary>A job in progress has no welcome screen to lead through.</summary>
    protected override bool IsActivityAvailable =>
        activities.Operator.Shown.Any(static activity => activity is { ID: ActivityID, status: Activity.Status.NotStarted });

    protected override Node? ActivityButton => activities.Jobs.GetActivityFtuePointer(ActivityID);

    protected override Node? StartButton => Opened<SidejobWelcomeScreen>()?.FTUEHandPos;

    protected override void PlaceActivityToTop()
    {
        activities.Jobs.Introduced = ActivityID;
        activities.Screens.Opening += ApplyFTUEForWelcomePopupBubble;
    }

    protected override void CleanUp()
    {
        activities.Jobs.Introduced = null;
        activities.Screens.Opening -= ApplyFTUEForWelcomePopupBubble;
    }

    static void ApplyFTUEForWelcomePopupBubble(ActivityScreen screen) => (screen as SidejobWelcomeScreen)?.SetFTUETitle("ftue_text_sidejob_2");
}
