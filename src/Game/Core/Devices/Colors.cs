namespace Kestova.Game.Core;

/// <summary>What pictures are tinted with to show, grey out or hide them.</summary>
public static class Colors
{
    public static readonly Color WHITE = Color.White;
    public static readonly Color DARK_GRAY = new(0.3f, 0.3f, 0.3f);
    public static readonly Color ZERO_ALPHA = Color.Clear;
}
