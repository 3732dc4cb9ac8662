using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The gradient or texture shader that fills glyphs.</summary>
static class GlyphFill
{
    /// <summary>How high capital letters are, as a share of their size.</summary>
    const float Height = 0.72f;

    /// <param name="baseline">The y of the baseline, y down.</param>
    public static SKShader? Of(TextStyle look, float baseline)
    {
        if (look is { BottomColor: null, Texture: null }) return null;
        var (height, head) = (Height * look.Size, baseline - Height * look.Size);
        var colors = SKShader.CreateLinearGradient(
            new(0, head), new(0, baseline),
            [look.Color.ToSkia(), (look.BottomColor ?? look.Color).ToSkia()],
            SKShaderTileMode.Clamp);
        if (look.Texture is null) return colors;

        using var image = look.Texture.Render(1);
        var matrix = SKMatrix.CreateScaleTranslation(height / image.Height, height / image.Height, 0, head);
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        using (colors)
        using (var picture = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Mirror, sampling, matrix))
        {
            return SKShader.CreateCompose(colors, picture, SKBlendMode.Modulate);
        }
    }
}
