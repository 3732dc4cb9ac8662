using System.Numerics;
using NVorbis;

namespace Kestova.Engine;

/// <summary>
/// A ring buffer of samples, decoded in the background ahead of playback. Positions continue through a loop. A buffer shorter
/// than the clip overwrites what has been played.
/// </summary>
/// <param name="length">How many samples it holds.</param>
sealed class DecodeBuffer(string file, VorbisHeader header, int length) : IThreadPoolWorkItem
{
    /// <summary>The number of samples on each side that interpolation reads.</summary>
    const int Reach = 2;

    const int Block = 2048;

    readonly Lock gate = new();
    short[] samples = [];
    VorbisReader? reader;
    long played, decoded;
    bool isDecoding, isBroken;
    volatile bool isClosed;

    bool IsWhole => length == header.Length;

    /// <summary>The position up to which samples can be decoded without overwriting unplayed ones.</summary>
    long End => IsWhole ? length : Volatile.Read(ref played) - Reach + length;

    /// <summary>Whether that range is decoded. Releases the samples before it; never blocks or allocates.</summary>
    public bool IsReady(double from, double to)
    {
        Volatile.Write(ref played, (long)from);
        var ready = Volatile.Read(ref decoded);
        if (End - ready > length / 2 && !Interlocked.Exchange(ref isDecoding, true)) DecodeInBackground();
        return to + Reach < ready || (IsWhole && ready == length);
    }

    /// <summary>The stereo sample at a fractional position, by cubic interpolation.</summary>
    public Vector2 At(double position)
    {
        var index = (long)position;
        var fraction = (float)(position - index);
        var here = Sample(index);
        if (fraction == 0) return here;
        var (before, next, after) = (Sample(index - 1), Sample(index + 1), Sample(index + 2));
        return here + fraction / 2 * (next - before + fraction * (2 * before - 5 * here + 4 * next - after + fraction * (3 * (here - next) + after - before)));
    }

    /// <summary>Fills the buffer from that position on, synchronously.</summary>
    public void Decode(double from)
    {
        Volatile.Write(ref played, (long)from);
        Decode();
    }

    /// <summary>Closes the file after playback. A buffer that holds the whole clip is kept for reuse.</summary>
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

    /// <summary>A block never crosses the end of the buffer or of the clip.</summary>
    void DecodeBlock()
    {
        if (samples.Length == 0) samples = new short[length * header.Channels];
        var (inBuffer, inRecording) = ((int)(decoded % length), (int)(decoded % header.Length));
        var count = (int)Math.Min(Math.Min(Block, End - decoded), Math.Min(length - inBuffer, header.Length - inRecording));
        Span<float> block = stackalloc float[count * header.Channels];
        if (!isBroken) Read(block, isStart: inRecording == 0);
        var index = inBuffer * header.Channels;
        foreach (var sample in block) samples[index++] = (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);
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
