namespace Kestova.Game.Board;

/// <summary>Shows a picture once it has loaded, unless another one was requested meanwhile.</summary>
sealed class AsyncPicture
{
    object? awaited;

    public Picture Picture { get; } = new((Sprite?)null);

    /// <param name="getSprite">Passes the sprite to a callback when it is loaded.</param>
    public void Show(Action<Action<Sprite?>> getSprite)
    {
        awaited = getSprite;
        getSprite(sprite =>
        {
            if (ReferenceEquals(awaited, getSprite)) Show(sprite);
        });
    }

    public void Show(Sprite? sprite)
    {
        awaited = null;
        Picture.Sprite = sprite;
    }
}
