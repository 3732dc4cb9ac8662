using System.Numerics;
using NVorbis;

namespace Kestova.Engine;

/// <summary>
/// A sound as it was recorded. It is decoded once, in the background, and kept whole: a minute of stereo music takes
/// 10 MB and about 0.3 seconds of one processor core, and can be played from its first samples on long before that.
/// </summary>
public sealed class SoundClip
{
    readonly string file;
    short[] samples = [];
    volatile int ready;
    Task? decoding;

    SoundClip(string file, VorbisFacts facts)
    {
        this.file = file;
        (Rate, Channels, Length) = facts;
    }

    /// <summary>Samples a second.</summary>
    public int Rate { get; }

    /// <summary>In samples; 0 if there is nothing to hear.</summary>
    public int Length { get; }

    public float Seconds => (float)Length / Rate;

    int Channels { get; }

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

    internal Task Decode() => decoding ??= Length == 0 ? Task.CompletedTask : Task.Run(ReadSamples);

    internal bool IsDecodedTo(double position) => position + 2 < ready || ready == Length;

    /// <summary>
    /// Left and right at a position that may lie between two samples, on a curve through its four neighbours. The end
    /// is joined to the start, so that a loop has no seam.
    /// </summary>
    internal Vector2 At(double position)
    {
        var index = (int)position;
        var way = (float)(position - index);
        var here = Sample(index);
        if (way == 0) return here;
        var (before, next, after) = (Sample(index - 1), Sample(index + 1), Sample(index + 2));
        return here + way / 2 * (next - before + way * (2 * before - 5 * here + 4 * next - after + way * (3 * (here - next) + after - before)));
    }

    Vector2 Sample(int index)
    {
        if ((uint)index >= (uint)Length) index = (index + Length) % Length;
        var left = index * Channels;
        return new Vector2(samples[left], samples[Channels == 1 ? left : left + 1]) / short.MaxValue;
    }

    void ReadSamples()
    {
        samples = new short[Length * Channels];
        try
        {
            using var reader = new VorbisReader(file);
            var block = new float[4096 * Channels];
            for (var done = 0; done < samples.Length; ready = done / Channels)
            {
                var count = reader.ReadSamples(block, 0, Math.Min(block.Length, samples.Length - done));
                if (count == 0) break;
                foreach (var sample in block.AsSpan(0, count)) samples[done++] = (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);
            }
        }
        catch (Exception exception)
        {
            Log.Error($"The sound '{Path.GetFileNameWithoutExtension(file)}' can't be decoded to its end; the rest is silent", exception);
        }

        ready = Length;
    }
}
