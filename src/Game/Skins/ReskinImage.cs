using System.Numerics;
using Kestova.Game.Content;

namespace Kestova.Game.Skins;

/// <summary>What a skin changes in some pictures. A local sprite shows at once, and a remote one replaces it when it arrives.</summary>
public sealed record ReskinImage(params Picture[] images)
{
    public RemoteSprite? remoteSprite { get; init; }

    public Sprite? localSprite { get; init; }

    public bool isEnabled { get; init; } = true;

    /// <summary>Gives the pictures the sprite's own size times <see cref="factor"/>; otherwise they keep their size.</summary>
    public bool useFactor { get; init; } = true;

    public float factor { get; init; } = 1;

    public Color? color { get; init; }

    public Vector2? position { get; init; }

    IEnumerable<Picture> Existing => images.Where(static image => image.Exists);

    internal void Apply()
    {
        // The local sprite comes first, because a remote one that is on the device already is delivered at once.
        Fill(localSprite);
        remoteSprite?.Load(Fill);
        if (color is not { } tint) return;
        foreach (var image in Existing) image.Tint = tint;
    }

    void Fill(Sprite? sprite)
    {
        if (sprite is null) return;
        foreach (var image in Existing)
        {
            image.Override = sprite;
            image.On = isEnabled;
            if (useFactor) image.SetNativeSize(factor);
            if (position is { } ownPosition) image.Node.Position = ownPosition;
        }
    }
}

/// <summary>The sprite that a view shows in one skin.</summary>
public sealed record UISkinRemoteSprite(SkinID SkinId, RemoteSprite SkinRemoteSprite);
