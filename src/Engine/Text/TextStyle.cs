namespace Kestova.Engine;

/// <summary>The font, size, colour and effects of a text.</summary>
public sealed record TextStyle(Font Font, float Size, Color Color)
{
    /// <summary>The bottom colour of a vertical gradient; null for a solid colour.</summary>
    public Color? BottomColor { get; init; }

    /// <summary>A texture that fills the glyphs, tinted by the text's colours.</summary>
    public Sprite? Texture { get; init; }

    /// <summary>Drawn around the letters, under all of them.</summary>
    public Color Outline { get; init; } = Color.Clear;

    /// <summary>A second outline of the same width, drawn around the first.</summary>
    public Color SecondOutline { get; init; } = Color.Clear;

    /// <summary>The width of each outline as a fraction of the font size; half of it lies outside the glyph.</summary>
    public float OutlineWidth { get; init; } = 0.2f;

    /// <summary>The colour of the drop shadow.</summary>
    public Color Shadow { get; init; } = Color.Clear;

    /// <summary>Between letters, in canvas units.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>The line height as a multiple of the font's default.</summary>
    public float LineHeight { get; init; } = 1;

    /// <summary>For words in another language than the stage's, such as the names in a list of languages.</summary>
    public string? Language { get; init; }

    internal float FirstOutlineSize => Outline.A > 0 ? OutlineWidth * Size : 0;

    internal float BothOutlinesSize => FirstOutlineSize + (SecondOutline.A > 0 ? OutlineWidth * Size : 0);
}
