namespace Kestova.Game.Board;

/// <summary>The frames of a small animation.</summary>
public sealed class SpriteCollection(params Sprite[] sprites)
{
    public Sprite[] sprites = sprites;
}
