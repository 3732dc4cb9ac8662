/*
 * Defines game exhibits for the jobs tab and for side jobs, from the welcome popup to the results.
 * With turns short job names into a schedule for the game's setup, and each exhibit then drives
 * the running game through a HeadlessHost until the wanted view is up. The longer routes have
 * methods of their own, in which the order of the steps matters. One more exhibit of the field is
 * made for each name in variants.
 */
using Kestova.Engine;
using Kestova.Game.Activities;
using Kestova.Game.Board;

namespace Kestova.Gallery;

/// <summary>The jobs tab, and a side job from its welcome to its results.</summary>
static class JobsScene
{
    /// <summary>
    /// Each name becomes an identifier in With, so "post" schedules "sj_post"; a name added here
    /// also adds an exhibit.
    /// </summary>
    static readonly string[] variants = ["post", "table", "gold", "nests", "burger", "wax", "music", "winter", "hearts", "clover", "easter"];

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Jobs tab", With("post", "music"), ShowAllStates),
        Exhibit.InGame("Jobs tab, locked", With("nests") with { Level = 3 }, static host => host.GoToJobs()),
        Exhibit.InGame("Jobs tab, empty", new() { Level = 6 }, static host => host.GoToJobs()),
        Exhibit.InGame("Side job welcome", With("burger"), static host => host.TapJob(Activity.Status.NotStarted)),
        Exhibit.InGame("Side job order", With("wax"), ShowOrder),
        Exhibit.InGame("Side job order with rays", With("burger"), ShowOrder),
        Exhibit.InGame("Side job results", With("gold"), ShowResults),
        Exhibit.InGame("Side job badges", With("nests", "hearts"), static host => host.ClosePopups()),
        Exhibit.InGame("Side job widgets", With("nests", "hearts"), ShowWidgets),
        .. variants.Select(static variant => Exhibit.InGame($"Side job field, {variant}", With(variant), static host => host.StartJob())),
    ];

    static GameSetup With(params string[] jobs) => new()
    {
        Level = 6,
        Values = { ["activities_schedule"] = Jobs.Daily([.. jobs.Select(static job => ("sidejob", $"sj_{job}"))]) },
    };

    /// <summary>
    /// Lets twenty hours pass before it starts a job, so the tab shows a fresh job beside what the
    /// absence left.
    /// </summary>
    static void ShowAllStates(HeadlessHost host)
    {
        host.GoToJobs();
        host.StayAway(TimeSpan.FromHours(20));
        host.Wait(1.5);
        host.StartJob();
        host.GoToJobs();
    }

    /// <summary>
    /// The job has to be started first, because the popup belongs to the GameplayScene that is
    /// looked up right after.
    /// </summary>
    static void ShowOrder(HeadlessHost host)
    {
        host.StartJob();
        host.Stage.Root.GetBelow<GameplayScene>()!.orders.ShowGoalsPopup();
        host.Wait(1);
    }

    /// <summary>
    /// The absence of twenty hours brings the job to ResultsReady, the state that TapJob looks for.
    /// </summary>
    static void ShowResults(HeadlessHost host)
    {
        host.GoToJobs();
        host.StayAway(TimeSpan.FromHours(20));
        host.TapJob(Activity.Status.ResultsReady);
    }

    static void ShowWidgets(HeadlessHost host)
    {
        host.StartJob();
        // The button is found by its node's name, so renaming that node breaks this exhibit.
        host.Tap(host.Stage.Root.Find("Switch field")!);
        host.Wait(2);
    }
}
