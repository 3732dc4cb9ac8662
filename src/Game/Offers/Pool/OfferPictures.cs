using Kestova.Game.Content;

namespace Kestova.Game.Offers;

/// <summary>The pictures that an offer's asset pack may bring.</summary>
public static class OfferPictures
{
    /// <summary>Replaces the style's large picture. A pack must have it; the others are optional.</summary>
    public const string Art = "art";

    public const string Badge = "badge", HeaderTexture = "header_font_texture";

    /// <summary>Null for an offer without a pack, or whose pack has no such picture.</summary>
    public static Sprite? Find(Offer offer, string name)
    {
        if (offer.remoteAssetPackId is not { Length: > 0 } pack || !RemoteAssetStorage.HasTexture(pack, name)) return null;
        if (!RemoteAssetStorage.TryGetSpriteAssetLoader(pack, name, out var loader)) return null;

        // A pack that is on the device delivers inside the call.
        Sprite? found = null;
        using (loader) loader.OnCompleteSuccess(sprite => found = sprite).Load(waitForNetwork: false);
        return found;
    }
}
