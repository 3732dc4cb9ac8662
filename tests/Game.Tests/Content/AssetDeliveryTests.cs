/*
 * Checks which files the game downloads for a level and a set of remote values, and what the
 * player meets when a file or the connection fails. The constructor fills the CDN before a test
 * launches the game, because the downloads begin with the launch. Tests then read the names in
 * Cdn.Sent, which lists only files that were sent with their body. The fixture launches at level
 * 2, so a group for level 3 isn't due at first.
 */
using Kestova.Game.App;
using Kestova.Game.Content;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class AssetDeliveryTests : CdnFixture
{
    /// <summary>
    /// One entry for each rule: soon.png has no condition, old.png is obsolete and isn't expected
    /// although the CDN has it, art.zip is required for the start, and late.png waits for level 3.
    /// </summary>
    const string Catalog = """
        {
          "root": {
            "assets": [{ "fileName": "soon.png" }, { "fileName": "old.png", "obsolete": true }],
            "groups": [
              { "name": "needed", "hardLock": true, "assets": [{ "fileName": "art.zip", "members": [{ "fileName": "member.png" }] }] },
              { "name": "late", "level": 3, "assets": [{ "fileName": "late.png" }] }
            ]
          }
        }
        """;

    public AssetDeliveryTests()
    {
        foreach (var name in new[] { "soon.png", "late.png", "old.png" }) Cdn.Put(name, Png);
        Cdn.Put("art.zip", Zip(("member.png", Png)));
    }

    /// <summary>
    /// The player is at level 2. The second row lowers the level of "late" from 3 to 2, so late.png
    /// joins. The third holds soon.png back until level 3, and the unknown name beside it does no
    /// harm. The fourth lets late.png in from level 2 although its group says 3.
    /// </summary>
    [Theory]
    [InlineData("ab_value", "none", "art.zip soon.png")]
    [InlineData("level_configs_for_remote_assets", """{"dataList":[{"name":"late","level":2}]}""", "art.zip late.png soon.png")]
    [InlineData("remote_assets_download_config", """{"packs":[{"asset_bundle_ids_array":["soon.png","nothing"],"level_from":3}]}""", "art.zip")]
    [InlineData("remote_assets_download_config", """{"packs":[{"asset_bundle_ids_array":["late.png"],"level_from":2}]}""", "art.zip late.png soon.png")]
    public void TheLevelAndTheRemoteValuesDecideWhatIsFetched(string key, string value, string files)
    {
        Values[key] = value;
        Play(Catalog);
        // The hash file is fetched whatever the values are, so it is left out. Sorting makes the
        // result independent of the order in which downloads end.
        Assert.Equal(files, string.Join(' ', Cdn.Sent.Except(["hashes.json"]).Order()));
        // The CDN has no file of this name; the picture can only come out of art.zip.
        Assert.NotNull(AssetDeliveryManager.GetRemoteSprite("member.png").GetSprite());
    }

    [Fact]
    public void ALevelInTheMiddleOfAnEpisodeFetchesWhatHasBecomeDue()
    {
        Play(Catalog);
        Until(static () => LoadingScreenPlayerID.instance is null);
        var (scene, episode) = (Stage.Root.GetBelow<MainScene>()!.parts, GameState.CurrentEpisode!);
        var canvas = LevelCompleteCanvas.Build();
        scene.Popups.Add(canvas.Node);
        canvas.unlockEpisodePopup.Show(episode, scene.GameState.CompleteLevel(doubleReward: false));
        Assert.False(episode.Completed);
        // Checked before another frame runs, so that the wait below proves that the download
        // follows the completed level, and not the end of the episode, which is still open.
        Assert.DoesNotContain("late.png", Cdn.Sent);
        Until(() => Cdn.Sent.Contains("late.png") && Stage.Web.IsIdle);
    }

    [Theory]
    [InlineData("art.zip")]
    [InlineData("pack.zip")]
    public void ARequiredFileThatFailsBringsTheAlertUntilItCanBeHad(string file)
    {
        ExpectFaults(file == "art.zip" ? "Download of art.zip" : "Failed to uncompress asset pack");
        Cdn.Put("pack.zip", Zip(("header.png", Png)));
        OfferPack("pack", "pack.zip", "hardlock");
        // Replaces one of the two good archives with plain text, so the other can't be the cause
        // of the alert.
        Cdn.Put(file, "no archive");
        Launch(Catalog);
        Until(() => AlertButton is { IsReady: true });
        // The game may try again by itself before it shows the alert, but no more than four
        // transfers in all.
        Assert.InRange(Cdn.Sent.Count(name => name == file), 1, 4);

        Cdn.Put(file, Zip(("member.png", Png)));
        AlertButton!.Click();
        Until(static () => ApplicationLoader.initialized);
    }

    [Fact]
    public void TheFirstStartAsksForAConnectionWhenTheCdnDoesNotAnswer()
    {
        Cdn.Dispose();
        Launch();
        Until(() => AlertButton is not null);
        Assert.False(ApplicationLoader.initialized);
    }

    [Fact]
    public void AFileThatTheConfiguredCdnLacksComesFromTheFallbackAddress()
    {
        using var primary = new LoopbackCdn();
        // The empty name is the server's root. This server answers there and for its hash file but
        // has no soon.png, and both configured addresses lead to it, so the picture can only come
        // from Cdn, whose address is in the service settings.
        primary.Put("", "index");
        Values["cds_config"] = new { primary = primary.Address, fallback = primary.Address };
        Play();

        var received = new List<Sprite?>();
        for (var view = 0; view < 2; view++) AssetDeliveryManager.LoadRemoteSprite("soon.png", received.Add);
        Until(() => received.Count == 2);
        // Two requests for one picture must end in the same sprite, and the last assertion shows a
        // single transfer.
        Assert.NotNull(Assert.Single(received.Distinct()));
        Assert.Equal(["soon.png"], Cdn.Sent);
    }

    [Fact]
    public void APictureOfAMissingPackWaitsForTheNetworkAndAnUnlistedPackIsDeleted()
    {
        // The name of the first entry also ends in "header.png", but its one byte is no picture. A
        // search by the end of the name would find the wrong file.
        Cdn.Put("pack.zip", Zip(("big_header.png", [1]), ("header.png", Png)));
        Play();
        Stage.Web.Reachability = Reachability.None;
        RemoteAssetStorage.SyncConfig([new() { assetPacks = new() { ["pack"] = Cdn.Address + "pack.zip" } }], 1, Stage.Clock.UtcNow);
        RemoteAssetStorage.LoadAttempt("pack");
        Host.Frames(5);

        var received = new List<Sprite>();
        Assert.True(RemoteAssetStorage.TryGetSpriteAssetLoader("pack", "header.png", out var loader));
        // Loading twice while offline must still lead to a single callback once the network is
        // back.
        for (var view = 0; view < 2; view++) loader.OnCompleteSuccess(received.Add).Load(waitForNetwork: true);
        Host.Frames(5);
        Stage.Web.Reachability = Reachability.LocalNetwork;
        Until(() => RemoteAssetStorage.CheckAssetPackLoaded("pack"));
        Assert.Single(received);

        // The pack was listed only by the direct SyncConfig call above. The game's own remote
        // values don't name it, so this sync removes its folder.
        RemoteAssetStorage.SyncAndLoad();
        Assert.Empty(Directory.GetDirectories(Path.Combine(Stage.Folders.Data, "DynamicStorage")));
    }

    /// <summary>
    /// The schedule is read as UTC and both ends belong to it: 3 days are 259,200 seconds, at which
    /// the group is still open, and one second later it is closed.
    /// </summary>
    [Theory]
    [InlineData(9, 0, false)]
    [InlineData(10, -1, false)]
    [InlineData(10, 0, true)]
    [InlineData(10, 3 * 86400, true)]
    [InlineData(10, 3 * 86400 + 1, false)]
    public void AGroupOfPacksIsOpenFromItsLevelAndWithinItsDays(int level, int seconds, bool isEligible)
    {
        var group = new AssetPacksGroup { levelFrom = 10, downloadScheduleDateFrom = "2026/05/01 08:00:00", downloadScheduleDurationDays = 3 };
        Assert.Equal(isEligible, group.IsEligibleForDownload(level, new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc).AddSeconds(seconds)));
    }
}
