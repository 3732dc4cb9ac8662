namespace Kestova.Game.Content;

/// <summary>A picture that doesn't come with the game but is fetched for it.</summary>
public sealed class RemoteSprite(string fileName)
{
    public string fileName { get; } = fileName;

    public bool HasAsset() => GetSprite() is not null;

    /// <summary>The picture, once it is on this device.</summary>
    public Sprite? GetSprite() => Stage.Current.Pictures.Has(fileName) ? Stage.Current.Pictures[fileName] : null;

    /// <summary>Hands over the picture, or nothing when it can't be had.</summary>
    public void Load(Action<Sprite?> complete) => complete(GetSprite());
}
