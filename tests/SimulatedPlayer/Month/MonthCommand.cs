/*
 * Turns the command line's options into a plan, lets a MonthPlayer live through it with a line
 * printed at each day's end, and then sums up the figures that the player has kept. Nothing is
 * played unless every option can be read. The exit code is 2 for unreadable options, 1 if problems
 * were found and 0 if none were.
 */
namespace Kestova.SimulatedPlayer;

/// <summary>The program's <c>--month</c>: reads its options, plays, and prints the figures.</summary>
static class MonthCommand
{
    public static int Run(string[] options)
    {
        if (Parse(options) is not { } plan)
        {
            Console.Error.WriteLine("""
                Lives in the whole game for thirty days, four visits a day.
                Usage: --month [--rough] [--never-pay] [--seed NUMBER] [--days NUMBER] [--level NUMBER] [--pictures FOLDER]
                With --rough everything is switched on, the outside services fail in turn, and the game is killed at times.
                """);
            return 2;
        }

        using var player = new MonthPlayer(plan);
        Console.WriteLine(DayReport.Heading);
        var problems = player.Play(Console.WriteLine);
        Array.ForEach(player.Balances.All, Console.WriteLine);
        Console.WriteLine($"Popups: {string.Join(", ", player.Popups.Select(static popup => $"{popup.Key} {popup.Value}"))}");
        var unasked = player.Unasked.Counts.Select(static window => $"{window.Key} {window.Value}");
        Console.WriteLine($"Opened by themselves in the village: {string.Join(", ", unasked)}");
        foreach (var day in player.Days)
        {
            if (day.UnaskedAtStart.Count > 2) Console.WriteLine($"At a start on day {day.Number}: {string.Join(", ", day.UnaskedAtStart)}");
            if (day.UnaskedOnReturn.Count > 1) Console.WriteLine($"On a return on day {day.Number}: {string.Join(", ", day.UnaskedOnReturn)}");
        }

        // Compares the last day with the middle one: of 30 days, index 15 is day 16. A last day
        // that was broken off has no save size, so there is no line then.
        if (player.Days is [.., { Save: { } now }] && player.Days[player.Days.Count / 2].Save is { } then)
        {
            Console.WriteLine($"Growth of the save in the second half: {string.Join(", ", now.GrowthSince(then).Take(12))}");
        }

        Console.WriteLine(player.LastOrderDay is { } last ? $"All seasons were done on day {last}." : "Some levels are left.");
        Console.WriteLine($"The game was killed {player.Kills} times. Problems: {problems.Count}");
        problems.ForEach(Console.WriteLine);
        return problems.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Takes off the first option, parses the rest, and sets the value on the plan that comes back,
    /// so of a repeated option the first one wins: --days 5 --days 9 gives 5. An unknown name or a
    /// number below 1 makes the whole result null.
    /// </summary>
    static MonthPlan? Parse(ReadOnlySpan<string> options) => options switch
    {
        [] => new(),
        ["--rough", .. var rest] when Parse(rest) is { } plan => plan with { IsRough = true },
        ["--never-pay", .. var rest] when Parse(rest) is { } plan => plan with { Pays = false },
        ["--pictures", var folder, .. var rest] when Parse(rest) is { } plan => plan with { Pictures = folder },
        [var name, var text, .. var rest] when int.TryParse(text, out var number) && number > 0 && Parse(rest) is { } plan => name switch
        {
            "--seed" => plan with { Seed = (ulong)number },
            "--days" => plan with { Days = number },
            "--level" => plan with { Level = number },
            _ => null,
        },
        _ => null,
    };
}
