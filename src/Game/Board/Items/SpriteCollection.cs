namespace Kestova.Game.Board;

/// <summary>The frames of a small animation.</summary>
public sealed class SpriteCollection(params Sprite[] sprites)
{
    public Sprite[] sprites = sprites;

    /// <summary>The pictures "name 1", "name 2" and so on; null when there are none.</summary>
    public static SpriteCollection? Named(string name)
    {
        var pictures = Stage.Current.Pictures;
        Sprite[] frames = [.. Enumerable.InfiniteSequence(1, 1).Select(frame => $"{name} {frame}").TakeWhile(pictures.Has).Select(frame => pictures[frame])];
        return frames.Length > 0 ? new(frames) : null;
    }
}
