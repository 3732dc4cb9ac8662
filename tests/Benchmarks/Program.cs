using Kestova.Benchmarks;
using Kestova.Engine;

// A game that fails while it is measured hasn't been measured.
Log.Written += static line =>
{
    if (line.Level is not LogLevel.Error) return;
    Console.Error.WriteLine(line);
    Environment.Exit(1);
};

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
        LongPlay.Play(frame: 1 / 3d);
        return 0;

    // The same with every frame that a player would see, for those who have an hour.
    case [LongPlay.RealHour]:
        LongPlay.Play(frame: 1 / 60d);
        return 0;

    default:
        Console.Error.WriteLine("Usage: Benchmarks (it needs a screen and xdotool, but no options)");
        return 2;
}
