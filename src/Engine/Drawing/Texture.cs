using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A compressed picture from outside, such as a download. Making one reads only its header; the pixels are decoded whenever its
/// sprite is rendered, which happens off the main thread.
/// </summary>
public sealed class Texture
{
    /// <summary>A small file can claim any size, and decoding takes four bytes a pixel.</summary>
    public const long MaxPixels = 4096 * 4096;

    readonly Func<SKImageInfo, SKImage?> decode;

    Texture(int width, int height, Func<SKImageInfo, SKImage?> decode) => (Width, Height, this.decode) = (width, height, decode);

    public int Width { get; }

    public int Height { get; }

    /// <summary>For PNG and JPEG. Null when the header can't be read or the picture is too large.</summary>
    public static Texture? FromImageFile(byte[] file)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        return codec is null ? null : Create(codec.Info.Width, codec.Info.Height, info => DecodeImage(file, info));
    }

    /// <summary>Null when blocks are missing, their size isn't one of the format's, or the picture is too large.</summary>
    public static Texture? FromAstc(ReadOnlyMemory<byte> blocks, int width, int height, int blockWidth, int blockHeight)
    {
        if (blockWidth is < 4 or > 12 || blockHeight is < 4 or > 12) return null;
        var count = (long)((width + blockWidth - 1) / blockWidth) * ((height + blockHeight - 1) / blockHeight);
        if (blocks.Length < count * AstcDecoder.BlockBytes) return null;
        return Create(width, height, info => SKImage.FromPixelCopy(info, AstcDecoder.Decode(blocks.Span, width, height, blockWidth, blockHeight)));
    }

    /// <summary>With unpremultiplied alpha; null when the data is damaged or cut off. Any thread may ask.</summary>
    public SKImage? Decode() => decode(new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));

    /// <summary>Decodes all of it to find out.</summary>
    public bool IsWhole()
    {
        using var image = Decode();
        return image is not null;
    }

    public Sprite ToSprite(string name) => new(name, new(Width, Height), canvas =>
    {
        using var image = Decode() ?? throw new InvalidDataException("Its file is damaged.");
        canvas.DrawImage(image, SKRect.Create(Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
    });

    static Texture? Create(int width, int height, Func<SKImageInfo, SKImage?> decode) =>
        width > 0 && height > 0 && (long)width * height <= MaxPixels ? new(width, height, decode) : null;

    static SKImage? DecodeImage(byte[] file, SKImageInfo info)
    {
        using var codec = SKCodec.Create(new MemoryStream(file));
        using var bitmap = new SKBitmap(info);
        if (codec.GetPixels(info, bitmap.GetPixels()) != SKCodecResult.Success) return null;
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }
}
