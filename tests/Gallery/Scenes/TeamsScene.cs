/*
 * Supplies exhibits of the teams tab, from the locked state to chat, requests, editing and the
 * settings popup. All but the locked one and its level 5 go through Teams, which starts at level
 * 15, opens the tab, plays the given steps and waits half a second. The steps act as a player
 * would, by tapping, choosing and typing, while some reach into the local server to clear its
 * teams or stop it. Chat, Lead and SelectMember hold the longer sequences, and SelectMember builds
 * on Lead.
 */
using Kestova.Engine;
using Kestova.Game.Core;
using Kestova.Game.Teams;

namespace Kestova.Gallery;

/// <summary>The teams tab in the real game, against the server inside it.</summary>
static class TeamsScene
{
    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Teams locked", new() { Level = 5 }, static host => host.OpenTeams()),
        Teams("Teams suggested", static _ => { }),
        Teams("Teams none", static host =>
        {
            // The teams are removed on the server while the tab is already open, so the steps
            // leave for the home tab and open the teams again to get the empty list.
            Outside.Services.LocalServer.Backend.Game.Change(static world => world.State.Teams.Clear());
            host.TapNode("home tab");
            host.OpenTeams();
        }),
        Teams("Teams search", static host => host.Choose("ui_clubs_search")),
        Teams("Teams info", static host => host.ViewTeam("Ford")),
        Teams("Teams name", static host =>
        {
            host.ViewTeam("Ford");
            host.Choose("ui_clubs_info_join_button");
        }),
        Teams("Teams request sent", static host =>
        {
            host.JoinTeam("Mill", "Robin");
            host.PressKey(Key.Escape);
        }),
        Teams("Teams create", static host => host.Choose("ui_clubs_create")),
        Teams("Teams logos", static host =>
        {
            host.Choose("ui_clubs_create");
            host.Choose("ui_clubs_logo");
        }),
        Teams("Teams chat", Chat),
        Teams("Teams in a wide window", static host =>
        {
            host.JoinTeam("Ford", "Robin");
            host.ResizeWindow(1600, 1000);
            host.TapNode("Team info");
        }),
        Teams("Teams offline", static host =>
        {
            host.JoinTeam("Ford", "Robin");
            // The server stops only after the team has been joined, since joining needs it. The
            // wait gives the game 1.5 seconds to notice.
            Outside.Services.LocalServer.IsStopped = true;
            host.Wait(1.5);
        }),
        Teams("Teams leader", static host => Lead(host)),
        Teams("Teams requests", static host =>
        {
            Lead(host);
            host.Choose("ui_clubs_admin_view_button");
        }),
        Teams("Teams member actions", SelectMember),
        Teams("Teams question", static host =>
        {
            SelectMember(host);
            host.Choose("ui_clubs_admin_user_remove_popup_header");
        }),
        Teams("Teams edit", static host =>
        {
            Lead(host);
            host.TapNode("Team info");
            host.Choose("ui_clubs_edit");
        }),
        Teams("Teams in the settings", static host =>
        {
            // This route does not use the tab itself: it opens the search popup from the social
            // controller, then taps the button inside the first "Team" entry found. The wait lets
            // the popup appear before its search is used.
            host.Stage.Root.GetBelow<SocialController>()!.ShowSettingsPopupSearchTeam();
            host.Wait(0.6);
            host.Choose("ui_clubs_search_show");
            host.Tap(host.Stage.Root.GetBelow<TeamsSettingsPopupSearchTeam>()!.Node.Find("Team")!.GetBelow<Button>()!.Node);
        }),
    ];

    /// <summary>
    /// Runs the exhibit's steps after the tab is open, so an empty action shows the tab just as it
    /// opens.
    /// </summary>
    static Exhibit Teams(string name, Action<HeadlessHost> play) => Exhibit.InGame(name, new() { Level = 15 }, host =>
    {
        host.OpenTeams();
        play(host);
        host.Wait(0.5);
    }, seconds: 0.1);

    static void Chat(HeadlessHost host)
    {
        host.JoinTeam("Ford", "Robin");
        // Time passes between joining and the first message, so the chat is not all from a single
        // moment.
        host.FastForward(TimeSpan.FromSeconds(25));
        // The message carries a size tag on purpose, to show how the chat treats markup typed by a
        // player.
        new TeamMate(host, "Ada").Join("Ford Friends").Say("<size=300>Good morning!</size> Has anybody found out what comes after the jam? 🍓");
        host.Enter("A cake, I hope 🎂");
        host.Choose("ui_clubs_chat_ask");
        host.Write("🦔 Thanks! That should be enough until tomorrow morning. ");
        // Reports text that an input method is still composing, so the field shows it together
        // with the text written just before.
        host.Stage.Input.Report(new(InputKind.Compose, Text: "ありがとう"));
    }

    static void Lead(HeadlessHost host)
    {
        host.FoundPrivateTeam("Moon Moths", "Robin");
        // The names mix scripts, directions and lengths to try the layout of the list. The last
        // argument also varies with the name: "Cy" gives 19 and "Bartholomew III" gives 32.
        // Because the team is private, these players become requests for the leader to answer.
        foreach (var name in new[] { "さくら子", "Bartholomew III", "ليلى", "김민준 Иван 语", "Cy" }) new TeamMate(host, name, 17 + name.Length).Join("Moon Moths");
        host.Wait(0.6);
    }

    /// <summary>
    /// Takes a request through to a selected member: accept it, close the popups that cover the
    /// tab, open the team's information and tap the name. That name has to match one in the list in
    /// Lead.
    /// </summary>
    static void SelectMember(HeadlessHost host)
    {
        Lead(host);
        host.Choose("ui_clubs_admin_view_button");
        host.TapNode("Accept");
        host.ClosePopups();
        host.TapNode("Team info");
        host.Tap("Cy");
        host.Wait(0.6);
    }
}
