namespace Kestova.Engine;

/// <summary>How a text looks, whatever it says.</summary>
public sealed record TextStyle(Font Font, float Size, Color Color)
{
    /// <summary>The bottom colour of a vertical gradient; null for a solid colour.</summary>
    public Color? FootColor { get; init; }

    /// <summary>Fills the letters, whose colours then tint it.</summary>
    public Sprite? Texture { get; init; }

    /// <summary>Drawn around the letters, under all of them.</summary>
    public Color Outline { get; init; } = Color.Clear;

    /// <summary>Drawn around the outline, as wide as that.</summary>
    public Color SecondOutline { get; init; } = Color.Clear;

    /// <summary>Of each outline, as a share of the size; half of it lies outside the letter.</summary>
    public float OutlineWidth { get; init; } = 0.2f;

    /// <summary>Falls a little below the letters.</summary>
    public Color Shadow { get; init; } = Color.Clear;

    /// <summary>Between letters, in canvas units.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>From line to line, as a share of the usual.</summary>
    public float LineHeight { get; init; } = 1;

    /// <summary>For words in another language than the stage's, such as the names in a list of languages.</summary>
    public string? Language { get; init; }

    internal float FirstOutlineSize => Outline.A > 0 ? OutlineWidth * Size : 0;

    internal float BothOutlinesSize => FirstOutlineSize + (SecondOutline.A > 0 ? OutlineWidth * Size : 0);
}
