using Kestova.Engine;
using Kestova.SimulatedPlayer;

namespace Kestova.Benchmarks;

/// <summary>Opening and closing every screen twenty times must leave no more behind than doing it twice.</summary>
static class ScreenLeaks
{
    public const string Option = "--leaks";

    /// <summary>Longer than unseen pictures are kept.</summary>
    const int RestSeconds = 24;

    /// <summary>A few things are made once, in a later tour: a panel, the particle sheet. A leak adds at least one in each of the 18 tours.</summary>
    const double Slack = 12;

    /// <summary>It needs no window.</summary>
    public static IEnumerable<Comparison> Measure()
    {
        using var game = LateGame.Start();
        var host = game.Host;
        host.Resize(180, 320);

        // The first tour can leave an item of another kind on a board.
        new ScreenTour(host).Run();
        UseAllPooledItems(host);

        var twice = CountAfter(host, tours: 2);
        var twenty = CountAfter(host, tours: 18);
        return
        [
            .. Compare("Nodes", twenty.Nodes, twice.Nodes),
            .. Compare("Subscribers", twenty.Subscribers, twice.Subscribers),
            .. Compare("Pictures", twenty.Pictures, twice.Pictures),
        ];
    }

    /// <summary>The pool hands out its item views in turn, and each subscribes once, when it is first used. That is no leak.</summary>
    static void UseAllPooledItems(HeadlessHost host)
    {
        const int Visits = 40;
        for (var visit = 0; visit < Visits; visit++) host.VisitBoard(() => host.StartedJobs().ForEach(host.GoToFieldOf));
    }

    static ReachableObjects CountAfter(HeadlessHost host, int tours)
    {
        for (var tour = 0; tour < tours; tour++) new ScreenTour(host).Run();
        for (var second = 0; second < RestSeconds; second += 2)
        {
            host.FastForward(TimeSpan.FromSeconds(2));
            host.Draw().Dispose();
        }

        return new(host.Stage);
    }

    /// <summary>Compares the totals, and the kind that has grown most: in a total, what has become fewer could hide it.</summary>
    static IEnumerable<Comparison> Compare(string what, Dictionary<string, int> twenty, Dictionary<string, int> twice)
    {
        var grown = twenty.Select(pair => (Kind: pair.Key, Before: twice.GetValueOrDefault(pair.Key), After: pair.Value))
            .Where(static kind => kind.After > kind.Before)
            .OrderByDescending(static kind => kind.After - kind.Before)
            .ToList();
        string[] details = [.. grown.Select(static kind => $"{kind.Kind}: from {kind.Before} to {kind.After}")];
        var before = twice.Values.Sum();
        yield return new($"{what} after 20 tours of all screens, against 2", twenty.Values.Sum(), before, "", (before + Slack) / before) { Details = details };
        var most = grown.Select(static kind => kind.After - kind.Before).FirstOrDefault();
        yield return new("  the most that one kind has grown", most, Slack, "", 1) { Details = details };
    }
}
