/*
 * Covers the collections pages: the item entries with their rewards and claims, and the wallpapers
 * with their sharing, file names and watermark. Tests of data and drawing load the game without
 * its main scene or call the drawing code directly. Tests of claiming and sharing call Start, tap
 * through the pages and then compare the profile, the saved file and the analytics events. Feature
 * looks itself up in the current scene, so it is usable only after Start and follows a restart.
 */
using Kestova.Game.Albums;
using Kestova.Game.Config;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using SkiaSharp;

namespace Kestova.Game.Tests.Albums;

public sealed class CollectionsTests : AlbumsFixture
{
    static readonly GameSetup collector = new() { Level = 6 };

    CollectionsFeature Feature => Parts.Get<CollectionsFeature>();

    [Fact]
    public void EveryItemOfEveryChainHasAnEntry()
    {
        LoadGame();
        var entries = CollectionsConfigLoader.Load().GetItems().CountBy(static entry => entry.claimChainName).ToDictionary();
        // A chain without any entry counts as 0 and is listed as well, and so is a chain with too
        // many entries.
        var wrong = ResourcesPack.instance.runtimeChainObjects.Where(chain => entries.GetValueOrDefault(chain.chainName) != chain.currentItems.Length);
        Assert.True(!wrong.Any(), $"content/values/collections.json needs one entry for each item of: {string.Join(", ", wrong)}");
    }

    [Fact]
    public void ScalesRewardsSkipsUnknownItemsAndReadsOldClaims()
    {
        ExpectFaults("Something wrong with chain: nothing");
        const string Config = """
            {"categories": [{"categoryTitle": "a"}, {"categoryTitle": "b", "cards": [{"title": "c", "chains": [
              {"id": "nothing", "entries": [{"reward": {"s": "coins", "x": 1}}]},
              {"id": "fish", "entries": [{"reward": {"s": "coins", "x": 3}}, {"reward": {"s": "gems", "x": 5}}, {"reward": {"s": "gems", "x": 2}}]}]}]}]}
            """;
        // A multiplier of 150 means 150 percent: 3 becomes 4.5 and is paid as 5, 5 becomes 7.5 and
        // is paid as 8, and 2 becomes 3.
        LoadGame(new() { Values = { ["collections_config"] = Config, ["collections_rewards_multiplier"] = 150 } });
        DataStorage.SetString("ProfileStorage_claimed_collections_items", """{"configItemIDs": [{"chain": "fish", "level": 2}]}""", false);

        // The second start finds the claim under the new key alone.
        for (var start = 0; start < 2; start++)
        {
            var collections = CollectionsConfigLoader.Load();
            collections.Init(ResourcesPack.instance.runtimeItemObjects, static (_, order) => order < 2);
            // The unknown chain leaves no entry behind. The old claim of level 2 marks the second
            // fish entry, and the third is hidden because the callback rejects its order.
            Assert.Equal(
                [(5, CollectionsItemState.readyForClaim), (8, CollectionsItemState.claimed), (3, CollectionsItemState.hidden)],
                collections.GetItems().Select(static entry => (entry.rewardItemPack.x, entry.state)));
            // One claimed entry of three gives 33 percent. The category without cards is left out,
            // so a single category remains.
            Assert.Equal(33, Assert.Single(collections.GetCategories()).elements[0].Percent);
        }
    }

    [Fact]
    public void AnItemOfTheBoardIsPaidOnceEvenIfTheGameIsKilled()
    {
        Start(collector with { OnBoard = true });
        Host.GoToVillage();
        Assert.True(Feature.HasNews(CollectionsUpperTabType.Items));
        OpenPage(CollectionsUpperTabType.Items);
        Host.Tap(Stage.Root.GetBelow<CollectionsItemsView>()!.Node.Find("Card")!);
        Host.Wait(1);

        var before = Wealth();
        // No frame is run between this tap and the checks, so the reward must reach the profile at
        // once and not at the end of an animation.
        Host.Tap(Stage.Root.GetBelow<CollectionPopupView>()!.Node.ReadyButtons(ButtonRole.Continue).First().Node);
        var paid = before + Claimed().rewardItemPack.x;
        Assert.Equal((paid, Claimed().itemObjectForClaim.GetItemCode()), (Wealth(), ReportsOf("collection_claimed")[0]["item_collected"]));

        // A killed game gets no orderly close. Both the claim and the payment must therefore have
        // been stored at the tap, or the item could be paid twice or not at all.
        Restart(isKilled: true);
        Start(collector);
        Assert.False(Feature.Collections.ClaimItem(Claimed(), Parts.Popups));
        Assert.Equal(paid, Wealth());

        // Adding up the three currencies lets the test work whichever of them the entry pays.
        static int Wealth() => ProfileStorage.numCoins + ProfileStorage.numGems + ProfileStorage.numEnergy;

        // Looks the entry up afresh on each call, because the second Start brings new collection
        // objects. Single also fails if more than one entry is claimed.
        CollectionsItemData Claimed() => Feature.Collections.GetItems().Single(static entry => entry.state is CollectionsItemState.claimed);
    }

    [Fact]
    public void ASharedWallpaperIsSavedAndReportedWhenThePlayerLeaves()
    {
        Start(collector);
        OpenPage(CollectionsUpperTabType.Wallpapers);
        Parts.Tabs.SetTab(TabIds.Home);
        Host.Wait(0.6);
        // A visit in which nothing was shared sends no exit event, so the single event found at
        // the end belongs to the second visit.
        Assert.Empty(ReportsOf("collection_exit"));

        OpenPage(CollectionsUpperTabType.Wallpapers);
        Host.Tap("Herb Beds");
        Host.FastForward(TimeSpan.FromSeconds(5));
        Host.Tap("Save");
        var note = Stage.Root.GetBelow<SharingOfWallpapersScreen>()!.Node.Find("Note")!;
        // The picture is finished in real time, not game time, so the condition runs frames itself
        // while it polls, for at most 60 real seconds.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Host.Frames();
            return note.Active;
        }, TimeSpan.FromSeconds(60)));
        // The second line of the note is the path of the saved file.
        using var saved = SKBitmap.Decode(note.GetBelow<Label>()!.Text.Split('\n')[1]);
        Assert.Equal((1242, 2691), (saved.Width, saved.Height));
        // Opening the wallpaper of episode 2 takes away its mark as new, while episode 1 keeps its
        // own.
        Assert.Equal([1], CollectionsFeature.Wallpapers.Where(Feature.WallpapersSave.IsNew).Select(static wallpaper => wallpaper.EpisodeNumber));

        Host.ClosePopups();
        Parts.Tabs.SetTab(TabIds.Home);
        var exit = Assert.Single(ReportsOf("collection_exit"));
        Assert.Equal(["2", true, false], [exit["wallpaper_share_intent"], exit["use_wallpaper_tab"], exit["use_album_tab"]]);
    }

    [Fact]
    public void AWallpaperHasItsPlaceWhileItsPictureIsStillToCome()
    {
        LoadGame();
        var tile = new WallpaperElement();
        Stage.Root.Add(new Node("Wallpaper", Layout.Size(1000, WallpaperElement.Height)) { tile });
        tile.Setup(new(0, 1, null, new("to come"), "episode_greenhouse"), hasCTA: true, static () => { });
        Host.Wait(1);
        // No picture exists under the name "to come", so the tile has to show that it is loading.
        Assert.True(tile.Node.GetBelow<LoadingIndicator>()?.Shown);

        tile.Setup(new(0, 1, null, new("greenhouse"), "episode_greenhouse"), hasCTA: true, static () => { });
        Host.Wait(1);
        // A missing indicator would give null, which fails Assert.False as well: the node must
        // still exist and be hidden.
        Assert.False(tile.Node.GetBelow<LoadingIndicator>()?.Shown);
    }

    [Fact]
    public void AWallpaperNeverReplacesAnotherPicture()
    {
        var folder = Stage.Folders.Pictures;
        var (black, white, stamp) = (Plain("black", SKColors.Black), Plain("white", SKColors.White), Plain("stamp", SKColors.Empty));

        // The order of the calls matters. Saving the same picture again under number 1 reuses its
        // file, while a different picture under that number gets " (2)" added to its name.
        string[] names = [Save(black, 1), Save(white, 2), Save(black, 1), Save(white, 1)];
        Assert.Equal(["Cobble Ford 1.png", "Cobble Ford 2.png", "Cobble Ford 1.png", "Cobble Ford 1 (2).png"], names);

        string Save(Sprite picture, int number) => Path.GetRelativePath(folder, SharingWatermark.Save(picture, stamp, folder, number));

        static Sprite Plain(string name, SKColor color) => new(name, new(4, 9), canvas => canvas.Clear(color));
    }

    [Fact]
    public void TheWatermarkSpansThePictureNearItsFoot()
    {
        var picture = new Sprite("black", new(108, 234), static canvas => canvas.Clear(SKColors.Black));
        var watermark = new Sprite("haze", new(54, 12), static canvas => canvas.Clear(SKColors.White.WithAlpha(128)));
        using var image = SharingWatermark.AddWatermark(picture, watermark);
        using var pixels = SKBitmap.FromImage(image);
        // The 54 × 12 watermark is doubled to the picture's width of 108 and so becomes 24 high.
        // It fills rows 189 to 212 and leaves 21 rows below. Half-transparent white over black
        // gives 128, and column 107, the last one, proves that it reaches the right edge.
        Assert.Equal(Enumerable.Range(189, 24), Enumerable.Range(0, 234).Where(y => pixels.GetPixel(107, y) == new SKColor(128, 128, 128)));
    }
}
