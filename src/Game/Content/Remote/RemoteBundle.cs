namespace Kestova.Game.Content;

/// <summary>A zip archive of other remote files. It is unpacked to where its members look for their copies.</summary>
public sealed class RemoteBundle : RemoteAsset
{
    readonly RemoteAsset[] assets;

    public RemoteBundle(string name, string fileName, params RemoteAsset[] assets) : base(name, fileName)
    {
        this.assets = assets;
        foreach (var member in assets) member.bundled = true;
    }

    public override bool local => assets.Length == 0 || assets.Any(static member => member.local);

    protected override bool IsReported => true;

    protected override bool StoresOnWorker => true;

    public override bool HasAsset() => assets.All(static member => member.HasAsset());

    public override RemoteAsset? FindAsset(string assetName) =>
        assets.Select(member => member.FindAsset(assetName)).FirstOrDefault(static found => found is not null) ?? base.FindAsset(assetName);

    protected override void Store(WebReply reply, string path)
    {
        var unpacked = path + "_temp";
        var files = DownloadFiles.Unzip(reply.Body, unpacked);
        try
        {
            foreach (var member in assets)
            {
                if (!files.Contains(member.fileName)) throw new InvalidDataException($"The archive lacks {member.fileName}.");
                if (member is RemoteSprite sprite) sprite.Check(File.ReadAllBytes(Path.Combine(unpacked, member.fileName)));
            }

            // The worker thread has no stage to ask for the folder, and the bundle's name may have folders in it.
            var folder = path[..^fileName.Length];
            foreach (var file in files.Where(DownloadFiles.IsPlainName))
            {
                File.Move(Path.Combine(unpacked, file), Path.Combine(folder, file), overwrite: true);
            }
        }
        finally
        {
            DownloadFiles.DeleteFolder(unpacked);
        }
    }

    protected internal override void OnStored()
    {
        foreach (var member in assets) member.OnStored();
    }
}
