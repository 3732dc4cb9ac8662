namespace Kestova.Game.Content;

/// <summary>Shows a remote sprite in a view: as soon as it is there, and once more when a newer version arrives.</summary>
/// <param name="applySprite">Gets the picture, or null when it can't be had, and the caller's size factor.</param>
public sealed class RemoteSpriteLoader(RemoteSprite? remoteSprite, Action<Sprite?, float> applySprite)
{
    bool isWanted;

    public void Load(float factor = 1)
    {
        if (remoteSprite is null)
        {
            DebugEx.LogException(LogModule.RemoteAsset, "Empty remote sprite reference!");
            return;
        }

        Unsubscribe();
        isWanted = true;

        // A built-in picture never changes, and its shared instance would keep the view alive.
        if (!remoteSprite.local) remoteSprite.onUpdated += Updated;
        remoteSprite.Load(sprite =>
        {
            if (isWanted) applySprite(sprite, factor);
        });
    }

    /// <summary>Nothing is applied after this, not even by a download that is still running.</summary>
    public void Unsubscribe()
    {
        isWanted = false;
        remoteSprite?.onUpdated -= Updated;
    }

    void Updated()
    {
        Unsubscribe();
        applySprite(remoteSprite?.GetSprite(), 1);
    }
}
