/*
 * Delivers one picture of a pack to its subscribers, from the first source that applies: the
 * cached sprite, the built-in picture, the unpacked file, or a download that it waits for. Load
 * can deliver before it returns, so callbacks must be subscribed first. They stay subscribed after
 * a delivery, and the loader is shared, so another Load calls them again and Dispose drops them
 * for everybody.
 */
namespace Kestova.Game.Content;

/// <summary>
/// Turns one file of an asset pack into a sprite, and has the pack downloaded first if need be. A failure is logged, and the
/// subscribers are not called.
/// </summary>
public sealed class SpriteAssetLoader(string packId, string textureName) : IDisposable
{
    readonly List<Action<Sprite>> subscribers = [];
    AssetPackLoader? awaited;
    Sprite? cachedSprite;

    internal (string Pack, string Texture) Key => (packId, textureName);

    /// <summary>A callback that is subscribed twice is called once.</summary>
    public SpriteAssetLoader OnCompleteSuccess(Action<Sprite> callback)
    {
        if (!subscribers.Contains(callback)) subscribers.Add(callback);
        return this;
    }

    public void Load(bool waitForNetwork)
    {
        if (cachedSprite is not null)
        {
            Deliver(cachedSprite);
            return;
        }

        if (!LocalAssetPackStorage.TryGetAssetPackData(packId, out var pack)) return;
        if (pack.localSpritesList.TryGetValue(textureName, out var picture)) Deliver(Stage.Current.Pictures[picture]);
        else if (pack.localSpritesList.Count > 0) Log.Error(new InfoException($"Asset {textureName} not found in asset pack {packId}"));
        else if (LocalAssetPackStorage.VerifyAssetPack(pack)) ReadFile(pack);
        else AwaitPack(pack, waitForNetwork);
    }

    public void CleanCache() => cachedSprite = null;

    /// <summary>The owner calls it when its view goes away.</summary>
    public void Dispose()
    {
        subscribers.Clear();
        CleanCache();
        StopWaiting();
        if (RemoteAssetStorage.TryRemoveSpriteAssetLoader(this)) return;
        DebugEx.LogWarning(LogModule.Offers, $"OnDestroy loader {packId}_{textureName} has not been found");
    }

    void AwaitPack(AssetPackData pack, bool waitForNetwork)
    {
        // Keeps a repeated Load from subscribing twice. If the pack is already downloading, its
        // loader ignores the new Load, but the handler still hears the end. After a failed
        // download the handler stays, so a later successful attempt delivers the picture.
        StopWaiting();
        awaited = RemoteAssetStorage.GetAssetPackLoader(pack);
        awaited.onCompletedSuccess += PackArrived;
        awaited.Load(waitForNetwork);
    }

    void PackArrived(AssetPackLoader loader)
    {
        StopWaiting();
        ReadFile(loader.assetPackData);
    }

    void StopWaiting() => awaited?.onCompletedSuccess -= PackArrived;

    void ReadFile(AssetPackData pack)
    {
        if (!LocalAssetPackStorage.TryGetFileFromAssetPack(pack, textureName, out var bytes)) return;
        cachedSprite = TextureFormats.TryGetTexture(bytes)?.ToSprite(textureName);
        if (cachedSprite is null) Log.Error(new InfoException(TextureFormats.Refusal(textureName)));
        else Deliver(cachedSprite);
    }

    void Deliver(Sprite sprite)
    {
        // Iterates over a copy, because a callback may subscribe another or dispose this loader,
        // which would change the list during the loop.
        foreach (var subscriber in subscribers.ToArray()) Log.Guard(() => subscriber(sprite), $"A receiver of {textureName}");
    }
}
