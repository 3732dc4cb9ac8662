namespace Kestova.SimulatedPlayer;

/// <summary>The statistics of one played level.</summary>
/// <param name="Name">The level's id.</param>
public sealed record LevelReport(string Name)
{
    int looks;
    double sum;

    public int Taps { get; set; }

    public int Merges { get; set; }

    /// <summary>The energy spent on containers.</summary>
    public int Energy { get; set; }

    /// <summary>How long the player had to wait.</summary>
    public TimeSpan Waiting { get; set; }

    /// <summary>The largest occupied fraction of the board.</summary>
    public double MostFull { get; private set; }

    public double AverageFull => looks == 0 ? 0 : sum / looks;

    /// <summary>Notes how full the board is after a move.</summary>
    public void Look(double share)
    {
        looks++;
        sum += share;
        MostFull = Math.Max(MostFull, share);
    }

    /// <summary>Sums the reports of several levels.</summary>
    public static LevelReport Sum(string name, IEnumerable<LevelReport> levels)
    {
        var total = new LevelReport(name);
        foreach (var level in levels)
        {
            total.Taps += level.Taps;
            total.Merges += level.Merges;
            total.Energy += level.Energy;
            total.Waiting += level.Waiting;
            total.MostFull = Math.Max(total.MostFull, level.MostFull);
            total.looks += level.looks;
            total.sum += level.sum;
        }

        return total;
    }
}
