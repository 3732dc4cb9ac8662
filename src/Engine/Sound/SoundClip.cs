namespace Kestova.Engine;

/// <summary>
/// A sound as it was recorded. A short one is decoded once and kept. A long one is decoded while it plays, since a
/// minute of stereo music would take 10 MB.
/// </summary>
public sealed class SoundClip
{
    /// <summary>How much of a sound is in memory at most.</summary>
    const int TapeSeconds = 3;

    readonly string file;
    readonly VorbisFacts facts;
    readonly Tape? whole;

    SoundClip(string file, VorbisFacts facts)
    {
        this.file = file;
        this.facts = facts;
        if (Seconds <= TapeSeconds) whole = new(file, facts, Length);
    }

    /// <summary>Samples a second.</summary>
    public int Rate => facts.Rate;

    /// <summary>In samples; 0 if there is nothing to hear.</summary>
    public int Length => facts.Length;

    public float Seconds => (float)Length / Rate;

    internal static SoundClip Open(string file)
    {
        try
        {
            return new(file, VorbisFacts.Read(file));
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Warning($"The sound '{Path.GetFileNameWithoutExtension(file)}' stays silent: {exception.Message}");
            return new(file, new(Mixer.Rate, 1, 0));
        }
    }

    /// <summary>Has a short one decoded now, so that it is heard at once when it is played.</summary>
    internal void Prepare() => whole?.Offers(0, 0);

    /// <summary>What one playing of it listens to.</summary>
    internal Tape TakeTape() => whole ?? new(file, facts, TapeSeconds * Rate);
}
