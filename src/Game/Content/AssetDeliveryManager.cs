namespace Kestova.Game.Content;

/// <summary>Brings pictures by their names to whoever shows them.</summary>
public static class AssetDeliveryManager
{
    /// <summary>Calls back as soon as the picture is there, which may be at once.</summary>
    public static RemoteSprite? LoadRemoteSprite(string spriteName, Action<Sprite?>? callback)
    {
        if (spriteName.Length == 0) return null;
        var sprite = new RemoteSprite(spriteName);
        if (callback is not null) sprite.Load(callback);
        return sprite;
    }
}
