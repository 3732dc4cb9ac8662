using Kestova.Game.Activities;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Leads the player into the first workshop, and to the list of its levels.</summary>
public sealed class FTUEFirstWorkshop(ActivitiesFeature activities)
    : FTUEActivityBase(
        EnumFtue.FirstWorkshop, ModalWindows.FTUEFirstWorkshop, "firstworkshop_step_", "ftue_text_first_workshop_",
        activities, nameof(ActivityTypeID.workshop))
{
    protected override bool IsDone { get => ProfileStorage.ftueFirstWorkshopEnded; set => ProfileStorage.ftueFirstWorkshopEnded = value; }

    protected override Node? StartButton => Opened<WorkshopWelcomeScreen>()?.FTUEHandPos;
}
