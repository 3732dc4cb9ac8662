using System.Numerics;
using NVorbis;

namespace Kestova.Engine;

/// <summary>
/// The samples of a recording, decoded in the background ahead of whoever listens. Its end is joined to its start, so that
/// positions go on through a loop. A tape that is shorter than the recording overwrites what has been heard.
/// </summary>
/// <param name="length">How many samples it holds.</param>
sealed class DecodeBuffer(string file, VorbisHeader header, int length) : IThreadPoolWorkItem
{
    /// <summary>How many samples before and after a position shape the curve through it.</summary>
    const int Reach = 2;

    const int Block = 2048;

    readonly Lock gate = new();
    short[] samples = [];
    VorbisReader? reader;
    long played, decoded;
    bool isDecoding, isBroken;
    volatile bool isClosed;

    bool IsWhole => length == header.Length;

    /// <summary>Up to where there is room.</summary>
    long End => IsWhole ? length : Volatile.Read(ref played) - Reach + length;

    /// <summary>Whether that stretch can be heard now. What lies before it is given up; nothing here waits or allocates.</summary>
    public bool IsReady(double from, double to)
    {
        Volatile.Write(ref played, (long)from);
        var ready = Volatile.Read(ref decoded);
        if (End - ready > length / 2 && !Interlocked.Exchange(ref isDecoding, true)) DecodeInBackground();
        return to + Reach < ready || (IsWhole && ready == length);
    }

    /// <summary>Left and right at a position that may lie between two samples, on a curve through its four neighbours.</summary>
    public Vector2 At(double position)
    {
        var index = (long)position;
        var fraction = (float)(position - index);
        var here = Sample(index);
        if (fraction == 0) return here;
        var (before, next, after) = (Sample(index - 1), Sample(index + 1), Sample(index + 2));
        return here + fraction / 2 * (next - before + fraction * (2 * before - 5 * here + 4 * next - after + fraction * (3 * (here - next) + after - before)));
    }

    /// <summary>Decodes all that there is room for after that position, and waits for it.</summary>
    public void Decode(double from)
    {
        Volatile.Write(ref played, (long)from);
        Decode();
    }

    /// <summary>Lets go of the file when the listener has left. A whole tape has done so by itself, and stays for the next one.</summary>
    public void Close()
    {
        if (IsWhole) return;
        isClosed = true;
        DecodeInBackground();
    }

    void IThreadPoolWorkItem.Execute()
    {
        Decode();
        Volatile.Write(ref isDecoding, false);
    }

    Vector2 Sample(long index)
    {
        var left = (int)((index + length) % length) * header.Channels;
        return new Vector2(samples[left], samples[header.Channels == 1 ? left : left + 1]) / short.MaxValue;
    }

    void DecodeInBackground() => ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);

    void Decode()
    {
        lock (gate)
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
        if (samples.Length == 0) samples = new short[length * header.Channels];
        var (inBuffer, inRecording) = ((int)(decoded % length), (int)(decoded % header.Length));
        var count = (int)Math.Min(Math.Min(Block, End - decoded), Math.Min(length - inBuffer, header.Length - inRecording));
        Span<float> block = stackalloc float[count * header.Channels];
        if (!isBroken) Read(block, isStart: inRecording == 0);
        var place = inBuffer * header.Channels;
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
