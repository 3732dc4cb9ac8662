namespace Kestova.SimulatedPlayer;

/// <summary>How things stood at the end of a day, and the most that was seen in any of its visits.</summary>
/// <param name="Number">From 1.</param>
public sealed record DayReport(int Number, DayOfWeek Day)
{
    public const string Heading = "day      level  coins   gems  energy used  unasked at start, on return  badges  save kB  running at once";

    public int Level { get; set; }

    public int Coins { get; set; }

    public int Gems { get; set; }

    public int EnergyUsed { get; set; }

    /// <summary>The most windows that have opened by themselves in the village between a start and the first board.</summary>
    public IReadOnlyList<string> UnaskedAtStart { get; private set; } = [];

    /// <summary>The most between two boards.</summary>
    public IReadOnlyList<string> UnaskedOnReturn { get; private set; } = [];

    public int Badges { get; set; }

    public SaveSize? Save { get; set; }

    /// <summary>The most events that were running together.</summary>
    public string[] Running { get; set; } = [];

    public void CountStay(bool isAtStart, IReadOnlyList<string> windows)
    {
        if (isAtStart && windows.Count > UnaskedAtStart.Count) UnaskedAtStart = windows;
        if (!isAtStart && windows.Count > UnaskedOnReturn.Count) UnaskedOnReturn = windows;
    }

    public override string ToString() =>
        $"{Number,2} {$"{Day}"[..3]} {Level,7} {Coins,6} {Gems,6} {EnergyUsed,12} "
        + $"{UnaskedAtStart.Count,17} {UnaskedOnReturn.Count,10} {Badges,7} {Save?.Bytes / 1000,8}  {string.Join(" ", Running)}";
}
