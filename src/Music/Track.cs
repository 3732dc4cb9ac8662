namespace Kestova.Music;

/// <summary>Something to be recorded: its notes, and how they should be heard.</summary>
public sealed record Track(string Name)
{
    /// <summary>Beats a minute.</summary>
    public double Tempo { get; init; } = 120;

    /// <summary>How loud the whole is, in LUFS.</summary>
    public double Loudness { get; init; } = -20;

    public bool IsMono { get; init; }

    /// <summary>Whether the end rings on into the start.</summary>
    public bool IsLoop { get; init; }

    /// <summary>How long the last notes may ring on after the written end.</summary>
    public double Ring { get; init; } = 3;

    /// <summary>How much the players stray from the written time, in seconds.</summary>
    public double Looseness { get; init; }

    public Room Room { get; init; } = new(0.15, 0.5);

    public IReadOnlyDictionary<string, Seat> Seats { get; init; } = new Dictionary<string, Seat>();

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

/// <summary>Where an instrument sits: how near, and from -1 on the left to 1 on the right.</summary>
public readonly record struct Seat(double Volume, double Side);

/// <summary>Where it is played.</summary>
/// <param name="Share">How much of the room is heard.</param>
/// <param name="Echo">How long the room answers, in seconds.</param>
public readonly record struct Room(double Share, double Echo);
