/*
 * Runs a scripted tutorial that is due at home while teams are ready to join but still locked. The
 * script opens the Teams tab, then points at the button of its locked screen until teams are
 * unlocked.
 */
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Teams;

/// <summary>Leads a player who has reached the teams' level to their tab, and through its locked screen.</summary>
public sealed class FTUETeamsReady(SocialController teams) : ScriptedTutorial(EnumFtue.TeamsReady, ModalWindows.FTUETeamsReady)
{
    protected override bool IsDone { get => ProfileStorage.ftueTeamsReadyEnded; set => ProfileStorage.ftueTeamsReadyEnded = value; }

    protected override bool IsDue => IsAtHome && teams is { readyToJoin: true, socialState: SocialState.Locked };

    protected override IEnumerator<Wait> Script()
    {
        yield return OpenTab(TabIds.Teams, "ftue_text_teams_ready_0");
        // The button pressed next stands on the Teams tab, so the script waits until the menu has
        // arrived there.
        yield return Until(() => Scene.Menu.Tabs.Position == TabIds.Teams);
        yield return Press(teams.lockedState.joinReady, "ftue_text_teams_ready_1", LockUIFlags.MainMenuScreens, () => teams.isUnlocked);
    }

    protected override void Report(int step) => EventSocialFtueStepCompleted.Send($"Step{step}");
}
