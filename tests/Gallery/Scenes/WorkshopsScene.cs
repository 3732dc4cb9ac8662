/*
 * Brings a running game into each state of a workshop that the gallery shows. Each exhibit pairs a
 * game setup, usually one from With that schedules a single variant, with a method that drives the
 * host by joining, earning, staying away and tapping. The methods build on each other, as
 * ShowChest continues from ShowLevels, which continues from Play, so a change to an early step
 * moves the later exhibits too.
 */
using Kestova.Engine;
using Kestova.Game.Activities;
using Kestova.Game.Screens;
using Kestova.Game.Workshops;

namespace Kestova.Gallery;

/// <summary>A workshop from its welcome to its results, its leaderboard, and the announcement of the royal one.</summary>
static class WorkshopsScene
{
    /// <summary>
    /// Each entry adds two exhibits, a welcome and a field, and must also exist as a schedulable
    /// variant named "ws_" plus the entry.
    /// </summary>
    static readonly string[] variants = ["kites", "boats", "royal"];

    public static Exhibit[] Exhibits =>
    [
        .. variants.Select(static variant =>
            Exhibit.InGame($"Workshop welcome, {variant}", With(variant), static host => host.TapJob(Activity.Status.NotStarted))),
        .. variants.Select(static variant => Exhibit.InGame($"Workshop field, {variant}", With(variant), Play)),
        Exhibit.InGame("Workshop row", With("royal") with { Level = 20, LuckyWheel = true }, ShowRow),
        Exhibit.InGame("Workshop row, ended", With("royal"), static host => ShowEndedRow(host, 50)),
        Exhibit.InGame("Workshop row, nothing earned", With("royal"), static host => ShowEndedRow(host, 0)),
        Exhibit.InGame("Workshop levels", With("boats"), ShowLevels),
        Exhibit.InGame("Workshop chest", With("boats"), ShowChest),
        Exhibit.InGame("Workshop widget", With("kites"), ShowWidget),
        Exhibit.InGame("Workshop badges", With("kites"), ShowBadges),
        Exhibit.InGame("Workshop results", With("royal"), ShowResults),
        Exhibit.InGame("Leaderboard rules", With("kites"), ShowRules),
        Exhibit.InGame("Leaderboard", With("kites"), ShowLeaderboard),
        Exhibit.InGame("Leaderboard result", With("boats"), ShowLeaderboardResult),
        Exhibit.InGame("Royal workshop announced", new() { Level = 10, Activities = true }, ShowAnnouncement),
    ];

    static GameSetup With(string variant) =>
        new() { Level = 10, Activities = true, Values = { ["activities_schedule"] = Jobs.WeeklyWorkshop($"ws_{variant}") } };

    static void Play(HeadlessHost host)
    {
        host.StartJob();
        host.EarnInWorkshop(50);
    }

    static void ShowRow(HeadlessHost host)
    {
        host.ClosePopups();
        host.GoToJobs();
    }

    /// <summary>
    /// Takes the experience as a parameter instead of calling Play, so that the ended row can be
    /// shown both with 50 earned and with nothing.
    /// </summary>
    static void ShowEndedRow(HeadlessHost host, int experience)
    {
        host.StartJob();
        host.EarnInWorkshop(experience);
        host.StayAway(TimeSpan.FromHours(92));
        host.Wait(3);
        host.GoToJobs();
    }

    static void ShowLevels(HeadlessHost host)
    {
        Play(host);
        Open(host, "Workshop bar");
    }

    static void ShowChest(HeadlessHost host)
    {
        ShowLevels(host);
        Open(host, "Claim all");
    }

    static void ShowWidget(HeadlessHost host)
    {
        Play(host);
        Open(host, "Switch field");
    }

    /// <summary>
    /// Goes through the leaderboard first, then closes it and returns home, so the badges show the
    /// state after that visit.
    /// </summary>
    static void ShowBadges(HeadlessHost host)
    {
        ShowLeaderboard(host);
        host.ClosePopups();
        GoHome(host);
    }

    static void ShowResults(HeadlessHost host)
    {
        Play(host);
        host.StayAway(TimeSpan.FromHours(92));
        host.Wait(3);
        host.TapJob(Activity.Status.ResultsReady);
    }

    /// <summary>
    /// Thirty hours away bring out the leaderboard widget, which is found by a node name equal to
    /// its class name.
    /// </summary>
    static void ShowRules(HeadlessHost host)
    {
        Play(host);
        host.StayAway(TimeSpan.FromHours(30));
        host.Wait(1.5);
        Open(host, nameof(WorkshopLeaderboardWidgetView));
    }

    /// <summary>
    /// The static flag has to be set before the shared steps run, because it makes them end in the
    /// leaderboard instead of its rules.
    /// </summary>
    static void ShowLeaderboard(HeadlessHost host)
    {
        WorkshopLeaderboardSave.isFtuePassed = true;
        ShowRules(host);
    }

    /// <summary>
    /// The 1200 experience comes between two absences of 65 and 2 hours, so it already counts when
    /// the last two hours pass.
    /// </summary>
    static void ShowLeaderboardResult(HeadlessHost host)
    {
        host.StartJob();
        host.StayAway(TimeSpan.FromHours(65));
        host.EarnInWorkshop(1200);
        host.StayAway(TimeSpan.FromHours(2));
        host.Wait(3);
        GoHome(host);
    }

    static void ShowAnnouncement(HeadlessHost host)
    {
        host.ClosePopups();
        Open(host, "royal_ws");
    }

    /// <summary>
    /// The tabs are looked up only after the move to the village, since they belong to its screen.
    /// </summary>
    static void GoHome(HeadlessHost host)
    {
        host.GoToVillage();
        host.Stage.Root.GetBelow<MainScreenTabs>()!.SetTab(TabIds.Home);
        host.Wait(2);
    }

    /// <summary>
    /// The named node must be on the stage at the moment of the call, so popups that lead to it
    /// have to be open already.
    /// </summary>
    static void Open(HeadlessHost host, string button)
    {
        host.Tap(host.Stage.Root.Find(button)!);
        host.Wait(2);
    }
}
