using System.IO.Compression;
using Kestova.Game.App;
using Kestova.Game.Content;

namespace Kestova.Game.Tests;

/// <summary>The real game, with a disk, against a CDN on loopback.</summary>
public abstract class CdnFixture() : GameFixture(keepsData: true)
{
    /// <summary>50 pixels wide.</summary>
    protected static byte[] Png => TextureTests.Sample("4x4.png");

    protected LoopbackCdn Cdn { get; } = new();

    protected Dictionary<string, object> Values { get; } = [];

    protected static Button? AlertButton => LoadingScreenPlayerID.instance?.Node.Find("Connection alert")?.GetBelow<Button>();

    public override void Dispose()
    {
        Cdn.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static byte[] Zip(params (string Name, byte[] Content)[] files)
    {
        var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create))
        {
            foreach (var (name, content) in files)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(content);
            }
        }

        return zip.ToArray();
    }

    protected void OfferPack(string id, string file, string type = "softlock") => Values["remote_asset_packs_config"] =
        new[] { new { download_type = type, asset_packs = new Dictionary<string, string> { [id] = Cdn.Address + file } } };

    /// <param name="catalog">In place of content/remote-assets.json.</param>
    protected void Launch(string? catalog = null)
    {
        if (catalog is not null) AssetDeliveryManager.main.Catalog = RemoteAssetCatalog.Parse(catalog);
        new GameSetup { Level = 2, Values = Values, Services = new() { Settings = new() { Cdn = new() { Address = new(Cdn.Address) } } } }.Launch(Stage);
    }

    /// <summary>Starts the game and waits for the downloads in the background too.</summary>
    protected void Play(string? catalog = null)
    {
        var isSynced = false;
        AssetDeliveryManager.main.onSynced += _ => isSynced = true;
        Launch(catalog);
        Until(() => isSynced && ApplicationLoader.initialized && Stage.Web.IsIdle);
    }

    /// <summary>The stepped clock stands still during a request, which would otherwise time out in no time.</summary>
    protected void Until(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        Host.Frame(TimeSpan.FromSeconds(Stage.Web.IsIdle ? 0.05 : 0));
        return condition();
    }, TimeSpan.FromSeconds(30)), string.Join('\n', Lines.TakeLast(10)));
}
