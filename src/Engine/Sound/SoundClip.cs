namespace Kestova.Engine;

/// <summary>
/// A sound as it was recorded. A short one is decoded once and kept. A long one is decoded while it plays, since a
/// minute of stereo music would take 10 MB.
/// </summary>
public sealed class SoundClip
{
    /// <summary>The maximum length of decoded audio that is kept in memory.</summary>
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

    /// <summary>The sample rate in Hz.</summary>
    public int Rate => header.Rate;

    /// <summary>The length in samples; 0 for an empty clip.</summary>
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
