using System.Text.Json.Serialization;

namespace Kestova.Game.Ui;

/// <summary>A text style from remote data. Colours are HTML colours; a missing one turns its effect off.</summary>
public class OfferFontStyle
{
    /// <summary>A text that is too long for its place is set smaller.</summary>
    [JsonPropertyName("s")] public int maxSize;

    /// <summary>Whether a picture fills the letters, where there is one for them.</summary>
    [JsonPropertyName("use_face_tex")] public bool useFaceTexture;

    [JsonPropertyName("c_face")] public string? colorFace;

    /// <summary>The outline around the letters.</summary>
    [JsonPropertyName("c_out1")] public string? colorOutline1;

    /// <summary>The second outline, around the first.</summary>
    [JsonPropertyName("c_out2")] public string? colorOutline2;

    /// <summary>The letters get a gradient only if both colours are set.</summary>
    [JsonPropertyName("c_g1")] public string? colorGradientTop;

    [JsonPropertyName("c_g2")] public string? colorGradientBottom;

    /// <summary>Applies this style on top of a text's own, keeping its font and shadow.</summary>
    public TextStyle ApplyTo(TextStyle text, Sprite? faceTexture = null)
    {
        var face = Read(colorFace, nameof(colorFace)) ?? Color.White;
        var styled = text with
        {
            Size = maxSize > 0 ? maxSize : text.Size,
            Color = face,
            BottomColor = null,
            Texture = useFaceTexture ? faceTexture : null,
            Outline = Read(colorOutline1) ?? Color.Clear,
            SecondOutline = Read(colorOutline2) ?? Color.Clear,
        };
        if (Read(colorGradientTop) is not { } top || Read(colorGradientBottom) is not { } bottom) return styled;
        return styled with { Color = face * top, BottomColor = face * bottom };
    }

    static Color? Read(string? code, string name = "color")
    {
        if (string.IsNullOrEmpty(code)) return null;
        if (Color.TryParse(code, out var color)) return color;
        DebugEx.LogException(LogModule.Offers, new InfoException($"Failed to parse {name}: {code}"));
        return null;
    }
}
