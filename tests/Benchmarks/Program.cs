using Kestova.Benchmarks;
using Kestova.Engine;

Log.Written += static line => Console.Error.WriteLine($"{line.Text} {line.Exception}");

switch (args)
{
    case []:
        return Report.Print([.. FrameCost.Measure(), .. StartCost.Measure(), .. LongPlay.Measure()]);

    // What the start-up measurement runs as programs of their own.
    case [StartCost.EmptyWindow]:
        StartCost.ShowEmptyWindow();
        return 0;

    case [StartCost.BoardScene]:
        StartCost.ShowBoard();
        return 0;

    case [StartCost.WholeGame]:
        StartCost.ShowGame();
        return 0;

    case [LongPlay.Hour]:
        LongPlay.Play();
        return 0;

    default:
        Console.Error.WriteLine("Usage: Benchmarks (it needs a screen, but no options)");
        return 2;
}
