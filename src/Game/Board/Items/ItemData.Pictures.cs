using System.Text.Json.Serialization;
using Kestova.Game.Config;
using Kestova.Game.Content;

namespace Kestova.Game.Board;

public sealed partial class ItemData
{
    /// <summary>The frames that play behind the item while it stands on the board.</summary>
    [JsonIgnore]
    public SpriteCollection? backgroundAnimation
    {
        get => backgroundAnimationName.Length > 0 && !locked ? field ??= SpriteCollection.Named(backgroundAnimationName) : field;
        set;
    }

    /// <summary>Passes the item's sprite to the callback, at once or when it is loaded.</summary>
    public void GetSprite(Action<Sprite?>? callback)
    {
        if (remoteSprite is not null) GetSpriteAsset(remoteSprite, callback);
        else LoadByName(mainSpriteName, callback);
    }

    /// <summary>Loads the picture of the filled container.</summary>
    public void GetChargedSprite(Action<Sprite?>? callback)
    {
        if (remoteSprite is not null) GetSpriteAsset(chargedRemoteSprite ?? remoteSprite, callback);
        else LoadByName(chargedSpriteName.Length > 0 ? chargedSpriteName : mainSpriteName, callback);
    }

    /// <summary>A boxed or locked item shows what it holds; what has no picture yet shows a placeholder.</summary>
    public void GetSpriteAsset(RemoteSprite? remoteSprite, Action<Sprite?>? callback)
    {
        if ((boxedItem ?? lockedObject) is { } wrapped) wrapped.currentItemData.GetSprite(OrPlaceholder(callback));
        else if (remoteSprite is not null) remoteSprite.Load(OrPlaceholder(callback));
        else OrPlaceholder(callback)(null);
    }

    static void LoadByName(string name, Action<Sprite?>? callback) => AssetDeliveryManager.LoadRemoteSprite(name, OrPlaceholder(callback));

    static Action<Sprite?> OrPlaceholder(Action<Sprite?>? callback) => sprite => callback?.Invoke(sprite ?? ResourcesPack.instance.iconNotReady);
}
