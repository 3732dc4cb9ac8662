using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>
/// Decodes two-dimensional ASTC textures of low dynamic range on the processor, since desktop graphics cards don't take them.
/// As the format demands, what is reserved or needs high dynamic range comes out magenta.
/// </summary>
static class AstcDecoder
{
    public const int BlockBytes = 16;

    /// <summary>Gives red, green, blue and unpremultiplied alpha for each pixel, the top row first.</summary>
    public static byte[] Decode(ReadOnlySpan<byte> blocks, int width, int height, int blockWidth, int blockHeight)
    {
        var result = new byte[width * height * 4];
        var pixels = MemoryMarshal.Cast<byte, uint>(result.AsSpan());
        Span<uint> texels = stackalloc uint[blockWidth * blockHeight];
        for (var top = 0; top < height; top += blockHeight)
        {
            for (var left = 0; left < width; left += blockWidth)
            {
                new AstcBlock(BinaryPrimitives.ReadUInt128LittleEndian(blocks), blockWidth, blockHeight).Decode(texels);
                blocks = blocks[BlockBytes..];
                for (var y = 0; y < Math.Min(blockHeight, height - top); y++)
                {
                    texels.Slice(y * blockWidth, Math.Min(blockWidth, width - left)).CopyTo(pixels[((top + y) * width + left)..]);
                }
            }
        }

        return result;
    }
}
