namespace Kestova.Game.Content;

/// <summary>Serves the episodes' pictures, with a built-in one in place of those that haven't arrived.</summary>
public sealed class BackgroundLoader(Sprite artForFirstEpisode)
{
    RemoteSpriteLoader? episodeBGLoader;

    /// <summary>Calls back with the stand-by picture if need be, then with the real one, and again with a newer version.</summary>
    public void LoadSpriteForBG(RemoteSprite assetForLoad, Action<Sprite> complete)
    {
        Unsubscribe();
        if (!assetForLoad.HasAsset()) complete(artForFirstEpisode);
        episodeBGLoader = new(assetForLoad, (sprite, _) => complete(sprite ?? artForFirstEpisode));
        episodeBGLoader.Load();
    }

    /// <summary>Answers at once. A picture that arrives later is used the next time.</summary>
    public void LoadSpriteForPopup(RemoteSprite assetForLoad, Action<Sprite>? complete)
    {
        assetForLoad.Load(complete: null);
        complete?.Invoke(assetForLoad.GetSprite() ?? artForFirstEpisode);
    }

    public void Unsubscribe() => episodeBGLoader?.Unsubscribe();
}
