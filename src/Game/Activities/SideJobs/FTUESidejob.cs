/*
 * Hooks the side job into the shared first-time tutorial and keeps its done flag in the player's
 * profile. While the tutorial runs, a handler on the screens' opening event swaps the random
 * greeting for the tutorial's line.
 */
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Leads the player into the first side job. On its welcome screen the host speaks the tutorial's text.</summary>
public sealed class FTUESidejob(ActivitiesFeature activities)
    : FTUEActivityBase(
        EnumFtue.Sidejob, ModalWindows.FTUESidejob, "sidejob_step_", "ftue_text_sidejob_", activities, nameof(ActivityTypeID.sidejob))
{
    protected override bool IsDone { get => ProfileStorage.ftueSidejobEnded; set => ProfileStorage.ftueSidejobEnded = value; }

    protected override Node? StartButton => Opened<SidejobWelcomeScreen>()?.FTUEHandPos;

    protected override void PlaceActivityToTop()
    {
        base.PlaceActivityToTop();
        Activities.Screens.Opening += ApplyFTUEForWelcomePopupBubble;
    }

    /// <summary>
    /// Undoes the subscription made in PlaceActivityToTop; without this, later welcome screens
    /// would still get the tutorial's text.
    /// </summary>
    protected override void CleanUp()
    {
        base.CleanUp();
        Activities.Screens.Opening -= ApplyFTUEForWelcomePopupBubble;
    }

    static void ApplyFTUEForWelcomePopupBubble(ActivityScreen screen) => (screen as SidejobWelcomeScreen)?.SetFTUETitle("ftue_text_sidejob_2");
}
