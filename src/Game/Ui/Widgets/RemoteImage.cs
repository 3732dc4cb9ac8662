using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>A picture that may have to be downloaded. The previous one stays until it has arrived.</summary>
public sealed class RemoteImage(RemoteSprite? remoteSprite = null) : Component
{
    readonly Picture image = new((Sprite?)null) { Touchable = false };
    RemoteSprite? wanted = remoteSprite;

    /// <summary>For choosing how it fits and looks, and for clearing it.</summary>
    public Picture Picture => image;

    /// <summary>Gives the node the picture's own size times this; without it the picture fits into the node.</summary>
    public float? factor { get; init; }

    /// <param name="onComplete">Called with the picture, unless another was wanted before it came.</param>
    public void StartLoading(RemoteSprite? remoteSprite, Action<Sprite>? onComplete = null)
    {
        wanted = remoteSprite;
        remoteSprite?.Load(sprite =>
        {
            if (sprite is null || wanted != remoteSprite || !Exists) return;
            image.Sprite = sprite;
            if (factor is { } scale) image.SetNativeSize(scale);
            onComplete?.Invoke(sprite);
        });
    }

    protected override void Created()
    {
        Node.Add(image);
        StartLoading(wanted);
    }
}
