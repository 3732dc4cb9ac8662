/*
 * Follows remote content all the way from the CDN to what the player sees: an item catalogue, a
 * picture, a table of texts and an asset pack. The constructor offers all four, and Play runs the
 * game until its transfers are done. Most tests then change a file, restart on the kept data and
 * play again. For bad downloads, Cause spoils one thing, and the stored files and the log are
 * compared with those of the good start before it.
 */
using System.Buffers.Binary;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Offers;
using SkiaSharp;

namespace Kestova.Game.Tests;

public sealed class RemoteContentTests : CdnFixture
{
    const string Items = """
        {
          "chains": [{ "chainName": "nectar", "itemCodes": ["nectar1"] }],
          "items": [{ "itemCode": "nectar1", "mainSpriteName": "nectar.png", "startEpisode": 1, "fieldGroup": { "data": { "type": 2 } } }]
        }
        """;

    /// <summary>
    /// The folders that Downloads compares. A kind of content stored elsewhere isn't covered until
    /// its folder is added.
    /// </summary>
    static readonly string[] downloadFolders = ["RemoteAssets", "RemoteConfigs", "DynamicStorage", "Texts"];

    public RemoteContentTests()
    {
        Cdn.Put("items.json", Items);
        Cdn.Put("nectar.png", Png);
        // Borrows the header of the shipped table, so the columns fit, and fills one cell for each
        // locale: three locales would give "ui_play,Off we go,Off we go,Off we go".
        Cdn.Put("texts.csv", $"{File.ReadLines(Path.Combine(Stage.Folders.Content, "texts", "start.csv")).First()}\nui_play{Repeat(",Off we go")}");
        Cdn.Put("fair.zip", Zip(("art/header.astc", TextureTests.Sample("6x6.astc"))));
        Values["cdn_items_config"] = Cdn.Address + "items.json";
        Values["remote_localization_url"] = Cdn.Address + "texts.csv";
        OfferPack("fair", "fair.zip");

        static string Repeat(string cell) => string.Concat(Enumerable.Repeat(cell, MergeLocalization.localesIds.Count));
    }

    /// <summary>
    /// Cause prepares each of these except PictureNameLeadsOut, for which the test itself asks for
    /// a bad name.
    /// </summary>
    public enum Trouble
    {
        CutDownload,
        WrongHashFile,
        LoginPage,
        BrokenPicture,
        HugePicture,
        PictureNameLeadsOut,
        PackIdLeadsOut,
        ArchiveNameLeadsOut,
        ArchiveOfGigabytes,
    }

    [Fact]
    public void NewContentReachesTheGameIsDownloadedOnceAndOutlivesItsServer()
    {
        Play();
        AssertNewContent();
        Assert.Equal(["fair.zip", "hashes.json", "items.json", "nectar.png", "texts.csv"], Cdn.Sent.Order());

        Cdn.Sent.Clear();
        Restart();
        Play();
        AssertNewContent();
        // No body but that of the hash file goes out again; the rest comes from the disk.
        Assert.Equal(["hashes.json"], Cdn.Sent);
        Assert.Empty(Errors);

        ExpectFaults("[RemoteConfig] Download failed");
        // With the server gone, the third start has nothing but the stored files.
        Cdn.Dispose();
        Restart();
        Play();
        AssertNewContent();
    }

    [Fact]
    public void EachTransferOfAPictureIsReportedWithItsResult()
    {
        ExpectFaults("is damaged");
        Play();
        Host.Wait(1.5);
        // The server announces these 200 bytes as the full length, so the transfer succeeds and
        // only the picture is damaged, unlike with isCut.
        Cdn.Put("nectar.png", Png[..200]);
        Restart();
        Play();
        Host.Wait(1.5);

        // The size is in whole thousands of bytes, and 0 for a failure.
        Assert.Equal(
            [$"nectar.png True {Png.Length / 1000}", "nectar.png False 0"],
            Stage.Events("download_content").Select(static sent =>
                $"{sent.GetProperty("bundle_name")} {sent.GetProperty("load_result")} {sent.GetProperty("size")}"));
    }

    /// <summary>
    /// The picture is found without an extension and inside a folder. The pack's first entry,
    /// "chart", only ends in "art" and must not be taken for it.
    /// </summary>
    [Theory]
    [InlineData("art")]
    [InlineData("offer/art.png")]
    public void AnOfferFindsItsPictureInADownloadedPack(string file)
    {
        Cdn.Put("fair.zip", Zip(("chart", [0]), (file, Png)));
        Play();

        Assert.Equal(50, OfferPictures.Find(new() { remoteAssetPackId = "fair" }, OfferPictures.Art)?.Size.X);
    }

    [Fact]
    public void AChangedPictureReplacesTheOneThatAViewShows()
    {
        Play();
        Cdn.Put("nectar.png", TextureTests.Sample("photo.jpg"));
        Restart();
        // The loader is created after the restart and before Play, so it first shows the stored
        // picture and then hears of the new one.
        var shown = new List<Sprite?>();
        new RemoteSpriteLoader(AssetDeliveryManager.GetRemoteSprite("nectar.png"), (sprite, _) => shown.Add(sprite)).Load();
        Play();
        // Calls without a sprite and repeats of the same one don't count; what remains is the old
        // picture and the new.
        Assert.Equal(2, shown.OfType<Sprite>().Distinct().Count());
    }

    [Theory]
    [InlineData(Trouble.CutDownload, "Download of nectar.png")]
    [InlineData(Trouble.WrongHashFile, "no JSON object of names and versions")]
    [InlineData(Trouble.LoginPage, "It is a web page")]
    [InlineData(Trouble.BrokenPicture, "The picture nectar.png is damaged")]
    [InlineData(Trouble.HugePicture, "at most 16 megapixels")]
    [InlineData(Trouble.PictureNameLeadsOut, "would lead out of the game's folder")]
    [InlineData(Trouble.PackIdLeadsOut, "can't be the name of a folder")]
    [InlineData(Trouble.ArchiveNameLeadsOut, "would lie outside its folder")]
    [InlineData(Trouble.ArchiveOfGigabytes, "unpacks to more than")]
    public void ABadDownloadCostsOneLogLineAndLeavesTheGoodFilesAlone(Trouble trouble, string line)
    {
        Play();
        // Taken after a good start, so any file that the trouble changes, adds or removes shows up
        // as a difference.
        var before = Downloads();
        Restart();
        var earlier = Complaints().Length;
        Cause(trouble);

        Play();
        if (trouble is Trouble.PictureNameLeadsOut)
        {
            // The second request has to fail without a second log line, as just one is allowed
            // below.
            for (var view = 0; view < 2; view++)
            {
                var sprite = AssetDeliveryManager.LoadRemoteSprite("../stray.png", null)!;
                Until(() => sprite.resultState == RemoteAsset.Result.Failed);
            }
        }

        Assert.Contains(line, Assert.Single(Complaints().Skip(earlier)), StringComparison.Ordinal);
        Assert.Equal(before, Downloads());
        // Whatever tries to leave its folder has "stray" in its name, so one search finds it
        // wherever it landed in the data folder.
        Assert.Empty(Directory.GetFileSystemEntries(Stage.Folders.Data, "*stray*", SearchOption.AllDirectories));
        Assert.NotNull(ResourcesPack.instance.GetItemObjectByCode("nectar1"));
    }

    void Cause(Trouble trouble)
    {
        switch (trouble)
        {
            case Trouble.CutDownload:
                Cdn.Put("nectar.png", Png, isCut: true);
                break;
            case Trouble.WrongHashFile:
                Cdn.Put("hashes.json", "[1, 2]");
                break;
            case Trouble.LoginPage:
                Cdn.Put("items.json", "<html>Please sign in</html>");
                break;
            case Trouble.BrokenPicture:
                Cdn.Put("nectar.png", Png[..200]);
                break;
            case Trouble.HugePicture:
                // 4097 x 4096 is 16,781,312 pixels, just above 4096 x 4096 = 16,777,216.
                using (var bitmap = new SKBitmap(4097, 4096, SKColorType.Gray8, SKAlphaType.Opaque))
                    Cdn.Put("nectar.png", bitmap.Encode(SKEncodedImageFormat.Png, 0).ToArray());
                break;
            case Trouble.PackIdLeadsOut:
                // The good pack stays in the list, so only the bad id can cause the complaint and
                // the stored pack has to survive.
                var packs = new Dictionary<string, string> { ["../stray"] = Cdn.Address + "fair.zip", ["fair"] = Cdn.Address + "fair.zip" };
                Values["remote_asset_packs_config"] = new[] { new { asset_packs = packs } };
                break;
            case Trouble.ArchiveNameLeadsOut:
                // A new file name changes the pack's address, so the game fetches it although it
                // already holds a pack with this id.
                Cdn.Put("fair2.zip", Zip(("header.png", Png), ("../../stray.png", Png)));
                OfferPack("fair", "fair2.zip");
                break;
            case Trouble.ArchiveOfGigabytes:
                var zip = Zip(("stray.png", Png));
                // Finds the entry's header in the ZIP's central directory, where the unpacked size
                // stands at offset 24 as 32 bits. The archive stays small and only claims to hold
                // 4 GB.
                var directory = zip.AsSpan().LastIndexOf("PK\x01\x02"u8);
                BinaryPrimitives.WriteUInt32LittleEndian(zip.AsSpan(directory + 24), 4_000_000_000);
                Cdn.Put("fair2.zip", zip);
                OfferPack("fair", "fair2.zip");
                break;
        }
    }

    void AssertNewContent()
    {
        Sprite? item = null;
        // No frame passes before the assertion, so the picture must already be loaded when it is
        // asked for.
        ResourcesPack.instance.GetItemObjectByCode("nectar1")!.currentItemData.GetSprite(sprite => item = sprite);
        Assert.Equal(("nectar.png", 50), (item?.Name, item?.Size.X));

        // The texts are read in the frame after the last transfer.
        Until(static () => MergeLocalization.GetLocalization("ui_play") == "Off we go");

        Sprite? header = null;
        Assert.True(RemoteAssetStorage.TryGetSpriteAssetLoader("fair", "header.astc", out var loader));
        loader.OnCompleteSuccess(sprite => header = sprite).Load(waitForNetwork: true);
        Assert.Equal(50, header?.Size.X);
    }

    /// <summary>Errors, and the warnings of failed connections.</summary>
    string[] Complaints() => [.. Errors, .. Warnings.Where(static line => line.Contains("fail", StringComparison.OrdinalIgnoreCase))];

    /// <summary>
    /// Name and content together, so a renamed file differs as well as a changed one. All four
    /// folders must exist, since GetFiles throws for a missing one.
    /// </summary>
    string[] Downloads() =>
    [
        .. from folder in downloadFolders
           from file in Directory.GetFiles(Path.Combine(Stage.Folders.Data, folder), "*", SearchOption.AllDirectories).Order()
           select $"{file} {Convert.ToBase64String(File.ReadAllBytes(file))}",
    ];
}
