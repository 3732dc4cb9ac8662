using System.Numerics;
using NVorbis;

namespace Kestova.Engine;

/// <summary>
/// The samples of a recording, decoded in the background ahead of whoever listens. Its end is joined to its start, so that
/// positions go on through a loop. A tape that is shorter than the recording overwrites what has been heard.
/// </summary>
/// <param name="length">How many samples it holds.</param>
sealed class Tape(string file, VorbisFacts recording, int length) : IThreadPoolWorkItem
{
    /// <summary>How many samples before and after a position shape the curve through it.</summary>
    const int Reach = 2;

    const int Block = 2048;

    readonly Lock turn = new();
    short[] samples = [];
    VorbisReader? reader;
    long heard, decoded;
    bool isWinding, isBroken;
    volatile bool isClosed;

    bool IsWhole => length == recording.Length;

    /// <summary>Up to where there is room.</summary>
    long End => IsWhole ? length : Volatile.Read(ref heard) - Reach + length;

    /// <summary>Whether that stretch can be heard now. What lies before it is given up; nothing here waits or allocates.</summary>
    public bool Offers(double from, double to)
    {
        Volatile.Write(ref heard, (long)from);
        var ready = Volatile.Read(ref decoded);
        if (End - ready > length / 2 && !Interlocked.Exchange(ref isWinding, true)) WindAside();
        return to + Reach < ready || (IsWhole && ready == length);
    }

    /// <summary>Left and right at a position that may lie between two samples, on a curve through its four neighbours.</summary>
    public Vector2 At(double position)
    {
        var index = (long)position;
        var way = (float)(position - index);
        var here = Sample(index);
        if (way == 0) return here;
        var (before, next, after) = (Sample(index - 1), Sample(index + 1), Sample(index + 2));
        return here + way / 2 * (next - before + way * (2 * before - 5 * here + 4 * next - after + way * (3 * (here - next) + after - before)));
    }

    /// <summary>Decodes all that there is room for after that position, and waits for it.</summary>
    public void Wind(double from)
    {
        Volatile.Write(ref heard, (long)from);
        Wind();
    }

    /// <summary>Lets go of the file when the listener has left. A whole tape has done so by itself, and stays for the next one.</summary>
    public void Leave()
    {
        if (IsWhole) return;
        isClosed = true;
        WindAside();
    }

    void IThreadPoolWorkItem.Execute()
    {
        Wind();
        Volatile.Write(ref isWinding, false);
    }

    Vector2 Sample(long index)
    {
        var left = (int)((index + length) % length) * recording.Channels;
        return new Vector2(samples[left], samples[recording.Channels == 1 ? left : left + 1]) / short.MaxValue;
    }

    void WindAside() => ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);

    void Wind()
    {
        lock (turn)
        {
            while (!isClosed && decoded < End) DecodeBlock();
            if (!isClosed && !IsWhole) return;
            reader?.Dispose();
            reader = null;
        }
    }

    /// <summary>A block reaches neither over the end of the tape nor over that of the recording.</summary>
    void DecodeBlock()
    {
        if (samples.Length == 0) samples = new short[length * recording.Channels];
        var (onTape, inRecording) = ((int)(decoded % length), (int)(decoded % recording.Length));
        var count = (int)Math.Min(Math.Min(Block, End - decoded), Math.Min(length - onTape, recording.Length - inRecording));
        Span<float> block = stackalloc float[count * recording.Channels];
        if (!isBroken) Read(block, isStart: inRecording == 0);
        var place = onTape * recording.Channels;
        foreach (var sample in block) samples[place++] = (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);
        Volatile.Write(ref decoded, decoded + count);
    }

    void Read(Span<float> block, bool isStart)
    {
        try
        {
            if (isStart) reader?.SeekTo(0);
            reader ??= new(file);
            reader.ReadSamples(block);
        }
        catch (Exception exception)
        {
            isBroken = true;
            Log.Error($"The sound '{Path.GetFileNameWithoutExtension(file)}' can't be decoded to its end; the rest is silent", exception);
        }
    }
}
