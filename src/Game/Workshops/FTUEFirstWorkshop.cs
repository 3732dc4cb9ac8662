using Kestova.Game.Activities;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Leads the player into the first workshop, and to the list of its levels.</summary>
public sealed class FTUEFirstWorkshop(ActivitiesFeature activities)
    : FTUEActivityBase(EnumFtue.FirstWorkshop, ModalWindows.FTUEFirstWorkshop, "firstworkshop_step_", "ftue_text_first_workshop_")
{
    const string ACTIVITY_ID = nameof(ActivityTypeID.workshop);

    protected override bool IsDone { get => ProfileStorage.ftueFirstWorkshopEnded; set => ProfileStorage.ftueFirstWorkshopEnded = value; }

    protected override bool IsActivityAvailable =>
        activities.Operator.Shown.Any(static activity => activity is { IsWorkshop: true, status: Activity.Status.NotStarted });

    protected override Node? ActivityButton => activities.Jobs.GetActivityFtuePointer(ACTIVITY_ID);

    protected override Node? StartButton => Opened<WorkshopWelcomeScreen>()?.FTUEHandPos;

    protected override void PlaceActivityToTop() => activities.Jobs.Introduced = ACTIVITY_ID;

    protected override void CleanUp() => activities.Jobs.Introduced = null;
}
