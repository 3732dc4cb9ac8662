namespace Kestova.Game.Core;

/// <summary>Tint colours that show, grey out or hide a picture.</summary>
public static class Colors
{
    public static readonly Color WHITE = Color.White;
    public static readonly Color DARK_GRAY = new(0.3f, 0.3f, 0.3f);
    public static readonly Color ZERO_ALPHA = Color.Clear;
}
