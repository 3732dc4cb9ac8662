namespace Kestova.Engine;

/// <summary>
/// A sound as it was recorded. A short one is decoded once and kept. A long one is decoded while it plays, since a
/// minute of stereo music would take 10 MB.
/// </summary>
public sealed class SoundClip
{
    /// <summary>How much of a sound is in memory at most.</summary>
    const int BufferSeconds = 3;

    readonly string file;
    readonly VorbisHeader header;
    readonly DecodeBuffer? whole;

    SoundClip(string file, VorbisHeader header)
    {
        this.file = file;
        this.header = header;
        if (Seconds <= BufferSeconds) whole = new(file, header, Length);
    }

    /// <summary>Samples a second.</summary>
    public int Rate => header.Rate;

    /// <summary>In samples; 0 if there is nothing to hear.</summary>
    public int Length => header.Length;

    public float Seconds => (float)Length / Rate;

    internal static SoundClip Open(string file)
    {
        try
        {
            return new(file, VorbisHeader.Read(file));
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.MissingContent($"The sound '{Path.GetFileNameWithoutExtension(file)}' stays silent: {exception.Message}");
            return new(file, new(Mixer.Rate, 1, 0));
        }
    }

    /// <summary>Starts decoding a short clip, so that it plays without delay.</summary>
    internal void Prepare() => whole?.IsReady(0, 0);

    /// <summary>The buffer for one playback; short clips share theirs.</summary>
    internal DecodeBuffer OpenBuffer() => whole ?? new(file, header, BufferSeconds * Rate);
}
