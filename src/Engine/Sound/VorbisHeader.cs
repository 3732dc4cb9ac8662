using System.Buffers.Binary;

namespace Kestova.Engine;

/// <summary>
/// What the first and the last page of an Ogg Vorbis file tell about it. The decoder knows this too, but builds all
/// its tables first: several milliseconds a file, too long for a frame that loads a few.
/// </summary>
readonly record struct VorbisHeader(int Rate, int Channels, int Length)
{
    const int LongestPage = 65307;

    public static VorbisHeader Read(string file)
    {
        using var handle = File.OpenHandle(file);
        var size = RandomAccess.GetLength(handle);
        Span<byte> start = stackalloc byte[44];
        Span<byte> end = new byte[Math.Min(size, LongestPage)];
        RandomAccess.Read(handle, start, 0);
        RandomAccess.Read(handle, end, size - end.Length);

        var lastPage = end.LastIndexOf("OggS"u8);
        if (!start[28..].StartsWith("\u0001vorbis"u8) || lastPage < 0 || lastPage + 14 > end.Length)
            throw new InvalidDataException("It is no whole Ogg Vorbis file.");
        var (channels, rate) = (start[39], BinaryPrimitives.ReadInt32LittleEndian(start[40..]));
        var length = BinaryPrimitives.ReadInt64LittleEndian(end[(lastPage + 6)..]);
        if (channels == 0 || rate <= 0 || length <= 0 || length * channels > Array.MaxLength)
            throw new InvalidDataException("Its rate or length makes no sense.");
        return new(rate, channels, (int)length);
    }
}
