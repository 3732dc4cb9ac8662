namespace Kestova.Game.Events;

/// <summary>When a timed feature is on, and for which levels. A new one is inactive and empty.</summary>
public sealed record ScheduleConfig
{
    /// <summary>The feature's switch. The entries don't look at it; whoever asks for them must.</summary>
    public bool isActive { get; init; }

    /// <summary>The length of each occurrence of each entry.</summary>
    public TimeSpan duration { get; init; }

    public IReadOnlyList<ScheduleEntry> entries { get; init; } = [];
}
