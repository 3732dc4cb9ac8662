namespace Kestova.Game.Content;

/// <summary>
/// A picture by name: the built-in one of that name, or else a file from the CDN. <see cref="AssetDeliveryManager.GetRemoteSprite"/>
/// gives the instance that everybody shares, so that a file is fetched and kept once.
/// </summary>
public sealed class RemoteSprite(string fileName, string? name = null) : RemoteAsset<Sprite>(name ?? fileName, fileName)
{
    /// <summary>A side of this length marks the placeholder of a picture that couldn't be read.</summary>
    const int ErrorPictureSide = 8;

    Sprite? spriteOverride;
    bool? isBuiltIn;
    bool isFileDamaged;

    /// <summary>The name of a built-in picture that is shown whatever has been downloaded.</summary>
    public string? fallbackSprite { get; init; }

    public override bool local => isBuiltIn ??= DownloadFiles.StaysInside(fileName) && Stage.Current.Pictures.Has(fileName);

    protected override bool IsReported => true;

    protected override bool StoresOnWorker => true;

    public override bool HasAsset() => local || fallbackSprite is not null || spriteOverride is not null || (!isFileDamaged && File.Exists(filePath));

    public override Sprite? GetAsset() => GetSprite();

    /// <summary>The picture, once it is on this device.</summary>
    public Sprite? GetSprite()
    {
        if (fallbackSprite is not null || local) return Stage.Current.Pictures[fallbackSprite ?? fileName];
        return spriteOverride ??= ReadFile();
    }

    /// <summary>Decodes a download in full, on any thread.</summary>
    /// <exception cref="InvalidDataException">It is no picture, or a damaged one.</exception>
    internal void Check(byte[] file)
    {
        if (!Open(file).IsWhole()) throw new InvalidDataException($"The picture {fileName} is damaged.");
    }

    protected override bool CanUseCopy(bool skipCached) => (bundled || !skipCached) && GetSprite() is not null;

    protected override void Store(WebReply reply, string path)
    {
        Check(reply.Body);
        DownloadFiles.Replace(path, reply.Body);
    }

    protected internal override void OnStored() => (spriteOverride, isFileDamaged) = (null, false);

    Sprite? ReadFile()
    {
        if (isFileDamaged || !File.Exists(filePath)) return null;
        try
        {
            return Open(File.ReadAllBytes(filePath)).ToSprite(fileName);
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            DebugEx.LogError(LogModule.RemoteAsset, $"The copy of {fileName} can't be used and will be fetched again: {exception.Message}");
            isFileDamaged = true;
            ForgetVersion();
            return null;
        }
    }

    Texture Open(byte[] file) => TextureFormats.TryGetTexture(file) is { Width: not ErrorPictureSide, Height: not ErrorPictureSide } texture
        ? texture
        : throw new InvalidDataException(TextureFormats.Refusal(fileName));
}
