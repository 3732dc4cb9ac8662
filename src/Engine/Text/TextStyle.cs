namespace Kestova.Engine;

/// <summary>How a text looks, whatever it says.</summary>
public sealed record TextStyle(Font Font, float Size, Color Color)
{
    /// <summary>Drawn around the letters, under all of them.</summary>
    public Color Outline { get; init; } = Color.Clear;

    /// <summary>As a share of the size; half of it lies outside the letter.</summary>
    public float OutlineWidth { get; init; } = 0.2f;

    /// <summary>Falls a little below the letters.</summary>
    public Color Shadow { get; init; } = Color.Clear;

    public float LetterSpacing { get; init; }

    public float LineHeight { get; init; } = 1;
}
