namespace Kestova.Engine;

/// <summary>What became of a saved file that was damaged.</summary>
/// <param name="RestoredFrom">When the version that took its place was written, in universal time; null when none could be read.</param>
public sealed record Recovery(DateTime? RestoredFrom);
