using Kestova.Game.Teams;

namespace Kestova.SimulatedPlayer;

/// <summary>The way through the teams screens, in any language. Each step waits until the next one can follow.</summary>
public static class PlayingTeams
{
    const double Pause = 0.6;

    /// <summary>Taps the label with the text of that key.</summary>
    public static void Choose(this HeadlessHost host, string key)
    {
        host.Tap(Game.Content.MergeLocalization.GetLocalization(key));
        host.Wait(Pause);
    }

    /// <summary>Taps the last running node of that name.</summary>
    public static void TapNode(this HeadlessHost host, string name)
    {
        host.Tap(host.Stage.Root.AllBelow<Button>().Last(button => button.IsRunning && button.Node.Name == name).Node);
        host.Wait(Pause);
    }

    /// <summary>Types into one of the text fields on the screen, the last one unless told otherwise.</summary>
    public static void Write(this HeadlessHost host, string text, Index? field = null)
    {
        host.Tap(host.Stage.Root.AllBelow<TextField>().Where(static one => one.IsRunning).ElementAt(field ?? ^1).Node);
        host.PressKey(Key.SelectAll);
        host.Type(text);
    }

    public static void Enter(this HeadlessHost host, string text)
    {
        host.Write(text);
        host.PressKey(Key.Enter);
        host.Wait(Pause);
    }

    /// <summary>Goes to the tab, and through its locked screen if that is still there.</summary>
    public static void OpenTeams(this HeadlessHost host)
    {
        host.ClosePopups();
        host.TapNode("friends tab");
        if (host.Stage.Root.GetBelow<TeamsTabStateLocked>() is { isShown: true, joinReady.Active: true }) host.Choose("ui_clubs_info_join_button");
    }

    /// <summary>Searches for the team and opens its information.</summary>
    public static void ViewTeam(this HeadlessHost host, string team)
    {
        host.Choose("ui_clubs_search");
        host.Enter(team);
        host.Choose("ui_clubs_admin_view_button");
    }

    /// <summary>For a player who has no name yet.</summary>
    public static void JoinTeam(this HeadlessHost host, string team, string player)
    {
        host.ViewTeam(team);
        host.Choose("ui_clubs_info_join_button");
        host.Enter(player);
    }

    /// <summary>For a player who has no name yet.</summary>
    public static void FoundPrivateTeam(this HeadlessHost host, string team, string player)
    {
        host.Choose("ui_clubs_create");
        host.Write(team, field: 0);
        host.Tap(host.Stage.Root.GetBelow<TeamsTabStateCreate>()!.Node.Find("More")!);
        host.Choose("ui_clubs_create");
        host.Enter(player);
    }
}
