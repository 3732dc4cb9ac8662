using System.IO.Compression;
using System.Text;

namespace Kestova.Game.Core;

/// <summary>Compresses text with Deflate and encodes it as Base64.</summary>
public static class StringCompression
{
    public static string Compress(string uncompressedString)
    {
        using var compressed = new MemoryStream();
        using (var deflate = new DeflateStream(compressed, CompressionLevel.Fastest)) deflate.Write(Encoding.UTF8.GetBytes(uncompressedString));
        return Convert.ToBase64String(compressed.ToArray());
    }

    /// <exception cref="FormatException">The text is no Base64.</exception>
    /// <exception cref="InvalidDataException">It holds something else than a compressed text.</exception>
    public static string Decompress(string compressedString) => Read(new DeflateStream(Decode(compressedString), CompressionMode.Decompress));

    /// <summary>Returns JSON text, decompressing it if necessary.</summary>
    /// <inheritdoc cref="Decompress"/>
    public static string Unpack(string text) => text.AsSpan().TrimStart().StartsWith('{') ? text : Decompress(text);

    /// <inheritdoc cref="Decompress"/>
    public static string DecompressGZip(string compressedString) => Read(new GZipStream(Decode(compressedString), CompressionMode.Decompress));

    static MemoryStream Decode(string text) => new(Convert.FromBase64String(text));

    static string Read(Stream stream)
    {
        using var content = new MemoryStream();
        using (stream) stream.CopyTo(content);
        return Encoding.UTF8.GetString(content.GetBuffer(), 0, (int)content.Length);
    }
}
