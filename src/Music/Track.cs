namespace Kestova.Music;

/// <summary>A track to render: its notes and its mix settings.</summary>
public sealed record Track(string Name)
{
    /// <summary>Beats a minute.</summary>
    public double Tempo { get; init; } = 120;

    /// <summary>The target loudness in LUFS.</summary>
    public double Loudness { get; init; } = -20;

    public bool IsMono { get; init; }

    /// <summary>Whether the track loops, with its tail mixed into its start.</summary>
    public bool IsLoop { get; init; }

    /// <summary>How long the last notes may ring on after the written end.</summary>
    public double Ring { get; init; } = 3;

    /// <summary>The random timing variation of notes, in seconds.</summary>
    public double Looseness { get; init; }

    public ReverbSettings Reverb { get; init; } = new(0.15, 0.5);

    public IReadOnlyDictionary<string, MixPosition> Seats { get; init; } = new Dictionary<string, MixPosition>();

    public IReadOnlyList<Note> Notes { get; init; } = [];

    /// <summary>In beats.</summary>
    public double Length { get; init; }
}

/// <summary>One note of one instrument.</summary>
/// <param name="Start">In beats.</param>
/// <param name="Length">In beats.</param>
/// <param name="Key">In half-tones; 69 is the A of 440 Hz.</param>
/// <param name="Strength">1 as written, more or less where the score says so.</param>
public readonly record struct Note(string Instrument, double Start, double Length, int Key, double Strength)
{
    public double Pitch => 440 * Math.Pow(2, (Key - 69) / 12.0);
}

/// <summary>An instrument's place in the mix: its volume, and its pan from -1 (left) to 1 (right).</summary>
public readonly record struct MixPosition(double Volume, double Side);

/// <summary>The reverb settings.</summary>
/// <param name="Share">The level of the reverb in the mix.</param>
/// <param name="Echo">The decay time of the reverb, in seconds.</param>
public readonly record struct ReverbSettings(double Share, double Echo);
