/*
 * Compares decoded ASTC samples with reference pictures, then tries damaged input on the same
 * path. TryGetTexture may refuse a file by returning null, while IsWhole judges the texture that
 * it returned. The tests accept either answer for a shortened file, but demand null for a bad
 * header.
 */
using Kestova.Game.Content;

namespace Kestova.Game.Tests;

/// <summary>The samples are our own drawings, compressed by astcenc. The PNG beside each is what astcenc decodes it to.</summary>
public sealed class TextureTests
{
    [Theory]
    [InlineData("4x4")]
    [InlineData("5x4")]
    [InlineData("6x6")]
    [InlineData("8x5")]
    [InlineData("12x12")]
    public void AstcDecodesToThePixelsOfTheReferenceDecoder(string blockSize)
    {
        // astcenc rounds to eight bits by way of half floats.
        Assert.Equal(PixelsOf(Sample($"{blockSize}.png")), PixelsOf(Sample($"{blockSize}.astc")), static (a, b) => Math.Abs(a - b) <= 1);
    }

    [Theory]
    [InlineData("4x4.astc")]
    [InlineData("4x4.png")]
    [InlineData("photo.jpg")]
    public void AFileThatIsCutOffIsNoPicture(string name)
    {
        var file = Sample(name);
        Assert.True(TextureFormats.TryGetTexture(file) is { Width: 50, Height: 37 } whole && whole.IsWhole());
        // The lengths cut an ASTC file before its header, inside the 16 bytes of the header,
        // shortly after it, and within the blocks.
        Assert.All([0, 5, 20, file.Length * 3 / 4], length => Assert.False(TextureFormats.TryGetTexture(file[..length])?.IsWhole() ?? false));
    }

    /// <summary>
    /// Each row changes one byte of a good header. Width is stored in three bytes, lowest first,
    /// from offset 7, so 255 at offset 9 turns 50 into 16,711,730.
    /// </summary>
    [Theory]
    [InlineData(4, 0)] // block width
    [InlineData(5, 200)] // block height
    [InlineData(6, 2)] // block depth
    [InlineData(9, 255)] // width
    [InlineData(13, 2)] // depth
    public void AnAstcHeaderOutsideTheFormatIsRefused(int offset, byte value)
    {
        var file = Sample("4x4.astc");
        file[offset] = value;
        Assert.Null(TextureFormats.TryGetTexture(file));
    }

    [Fact]
    public void NoBlockCanCrashTheDecoder()
    {
        // An ASTC block takes 16 bytes whatever area it covers. The same data therefore fills 100
        // by 100 blocks at each side length, and the picture grows from 400 to 1200 pixels. The
        // fixed seed repeats the same bytes in each run.
        var blocks = new byte[16 * 100 * 100];
        new Random(1).NextBytes(blocks);
        Assert.All([4, 6, 12], side => Assert.True(Texture.FromAstc(blocks, 100 * side, 100 * side, side, side)!.IsWhole()));
    }

    internal static byte[] Sample(string name) => File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Samples", "Textures", name));

    /// <summary>
    /// The copy is needed because the span points into memory of the image, which is disposed on
    /// return.
    /// </summary>
    static byte[] PixelsOf(byte[] file)
    {
        using var image = TextureFormats.TryGetTexture(file)!.Decode()!;
        using var pixels = image.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }
}
