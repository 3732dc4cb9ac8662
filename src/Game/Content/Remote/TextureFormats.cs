using System.Buffers.Binary;

namespace Kestova.Game.Content;

/// <summary>The formats in which pictures may be downloaded. A file's first bytes decide, whatever it is called.</summary>
public static class TextureFormats
{
    const uint ASTC_MAGIC_NUMBER = 0x5CA1AB13;
    const int AstcHeaderBytes = 16;

    static ReadOnlySpan<byte> pngSignature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    static ReadOnlySpan<byte> jpegSignature => [0xFF, 0xD8, 0xFF];

    /// <summary>Null for anything but a PNG, a JPEG or a two-dimensional ASTC file of a bearable size.</summary>
    public static Texture? TryGetTexture(byte[] file) =>
        file.AsSpan().StartsWith(pngSignature) || file.AsSpan().StartsWith(jpegSignature) ? Texture.FromImageFile(file) : TryGetAstcTexture(file);

    /// <summary>What the log says of a file that <see cref="TryGetTexture"/> refuses.</summary>
    public static string Refusal(string fileName) =>
        $"Unsupported texture format: {fileName}. It must be a PNG, JPEG or ASTC picture of at most {Texture.MaxPixels / 1_000_000} megapixels.";

    static Texture? TryGetAstcTexture(byte[] file)
    {
        if (file.Length < AstcHeaderBytes || BinaryPrimitives.ReadUInt32LittleEndian(file) != ASTC_MAGIC_NUMBER) return null;
        var (blockDepth, depth) = (file[6], Read24(13));
        return blockDepth == 1 && depth == 1 ? Texture.FromAstc(file.AsMemory(AstcHeaderBytes), Read24(7), Read24(10), file[4], file[5]) : null;

        int Read24(int at) => file[at] | file[at + 1] << 8 | file[at + 2] << 16;
    }
}
