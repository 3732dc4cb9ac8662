/*
 * Drives ChestClaimPopup through a simulated host and checks the order in which claiming, showing,
 * doubling and closing happen. The constructor sends the chest configuration, builds a small
 * screen holding the popup and the currency bar, and wires the popup's callbacks so that they
 * append lines to one shared list, story. Tests call Show or Give, advance the host's frames or
 * seconds, tap or press keys, and then compare story, the balances and the node tree. The popup
 * works over several frames, so an assertion is only meaningful after the matching wait.
 */
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class ChestClaimPopupTests : ContentFixture
{
    /// <summary>
    /// Seconds after Show by which the chest has opened by itself and its loot is on the screen,
    /// without any touch.
    /// </summary>
    const float UntilOpen = 5;

    static readonly EnumCurrencySourceDataContainer source = new(EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold);

    readonly ChestClaimPopup popup;
    readonly List<string> story = [];

    public ChestClaimPopupTests()
    {
        // The three entries cover the cases the tests need: Level and IAP can be doubled for 30
        // gems, and Star has no doubling mode. Workshop is left out, so showing that type logs the
        // missing configuration.
        Remote.Send((
            "chests_config",
            """[{"id":"Level","claim_mode_x2":"gems","claim_price":30},{"id":"IAP","claim_mode_x2":"gems","claim_price":30},{"id":"Star"}]"""));
        popup = new();
        Stage.Root.Add(new Node("Screen")
        {
            new Canvas(new(Theme.Width, Theme.Height)),
            new Node("Popups", Layout.Fill()) { popup },
            CurrencyBar.Build().Node,
        });
        // The first callback stands for rolling photos and returns a pack whose first photo is
        // "bridge"; the second is called when those photos are to be shown. Both only write to
        // story, which makes the order of the two visible.
        popup.Init(
            (amount, _) =>
            {
                story.Add($"roll {amount}");
                return new(["bridge"], [], 0, 0, amount);
            },
            photos => story.Add($"photo {photos.PhotoIDs[0]}"));
        popup.processRandomChest += (row, _, iap) => story.Add($"{row.amount} {row.id} of {iap}");
    }

    /// <summary>
    /// Searches the popup's nodes again at each use, so it reflects the icons present at that
    /// moment.
    /// </summary>
    IEnumerable<LootItem> Loot => popup.Node.AllBelow<LootItem>();

    [Fact]
    public void ThePlayerHasEverythingAtOnceAndTwiceForGems()
    {
        var coins = CurrencyManager.instance.coinsSystem;
        // The reward is claimed through the Claim callback and not inside Show itself: story is
        // still empty right after this call and holds "claim" two frames later, long before the
        // chest opens.
        popup.Show(ChestClaimType.Level, Rows(new ItemPack("coins", 50)), source, Claim, () => story.Add("hidden"), "", "");
        Assert.Empty(story);
        Host.Frames(2);
        Assert.Equal(["claim"], story);

        Host.Wait(UntilOpen);
        // Escape must not close the popup while the player can still choose to double the reward.
        Host.PressKey(Key.Escape);
        Assert.True(popup.IsShown);
        Assert.Equal("Currency bar", popup.Node.Parent!.Children[^1].Name);
        Host.Tap(popup.Node.Find("Double")!);
        // The second tap must neither claim nor charge again: 100 gems minus one price of 30
        // leaves 70.
        Host.Tap(popup.Node.Find("Double")!);
        Assert.Equal(["claim", "claim again for CH_Level"], story);
        Assert.Equal(70, ProfileStorage.numGems);

        Host.Wait(6);
        Assert.Equal(["claim", "claim again for CH_Level", "hidden"], story);
        // The balance is 100 + 50 + 50. Both gifts were silent, so the label reads 200 only if the
        // bar is told about them before the popup is gone.
        Assert.Equal((200, "200"), (coins.balance, Stage.Root.Find("Coins")!.Find("Amount")!.Get<Label>()!.Text));
        Assert.False(popup.IsShown || OpenedPopupTracker.anyPopupsOpened);
        Assert.True(CurrencyBar.RaycastTarget);
        Assert.Empty(Errors);

        void Claim(bool isSecond, string name)
        {
            // The first claim has isSecond false; the paid one has it true and carries the name
            // "CH_Level".
            story.Add(isSecond ? $"claim again for {name}" : "claim");
            coins.AddCoins(50, source.sourceType, source.source, silent: true);
        }
    }

    [Fact]
    public void TheGoodsAreThePlayersBeforeAnythingIsShown()
    {
        ExpectFaults("Opened with 150 coins.");
        // Throwing here records the balance at the moment the board is locked for the popup. The
        // message must say 150, the starting 100 plus the 50 given, so the coins are stored before
        // opening begins. The last callback still has to run although opening fails.
        OpenedPopupTracker.lockGameBoard = (_, _) => throw new InvalidOperationException($"Opened with {ProfileStorage.numCoins} coins.");

        popup.Give(ChestClaimType.Level, [new("coins", 50)], RewardOrigin.Unknown, () => story.Add("marked"));

        Assert.Equal(["marked"], story);
    }

    /// <summary>When there is nothing to choose, the popup closes automatically.</summary>
    [Theory]
    [InlineData(ChestClaimType.Level, "vg3", true, 0)]
    [InlineData(ChestClaimType.Star, "vg3", false, 0)]
    [InlineData(ChestClaimType.IAP, "no_ads", false, 0)]
    [InlineData(ChestClaimType.Workshop, "vg3", false, 1)]
    public void OnlySomeChestsCanBeDoubled(ChestClaimType type, string code, bool isOffered, int errors)
    {
        // Four outcomes are covered: Level offers doubling, Star has no mode for it, no_ads is not
        // doubled although IAP has a mode, and Workshop has no configuration and logs one error.
        popup.Show(type, Rows(new ItemPack(code, 1)), source, Ignore, null, "", "");
        Host.Wait(UntilOpen);
        Assert.Equal(isOffered, popup.Node.Find("Double")!.IsLive);
        // These two extra seconds give a popup without an offer time to close, while one with an
        // offer stays open.
        Host.Wait(2);
        Assert.Equal(isOffered, popup.IsShown);
        Assert.Equal(errors, Errors.Count(static line => line.Contains("Can't find config for")));
    }

    /// <summary>The fullest row lies on top.</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(3, "3")]
    [InlineData(4, "2 2")]
    [InlineData(5, "3 2")]
    [InlineData(7, "4 3")]
    [InlineData(8, "4 4")]
    [InlineData(9, "4 3 2")]
    [InlineData(16, "5 4 4 3")]
    [InlineData(30, "9 8 7 6")]
    public void RewardsLieInRowsOnTheScreen(int count, string expected)
    {
        popup.Show(ChestClaimType.Level, Rows([.. Enumerable.Repeat(new ItemPack("vg3", 1), count)]), source, Ignore, null, "", "");
        Host.Wait(UntilOpen);
        // Icons with the same Y form one row, and rows are read from the largest Y down. Nine
        // rewards give "4 3 2" and sixteen give "5 4 4 3"; no rewards give no groups and so an
        // empty string.
        var rows = Loot.GroupBy(static item => item.Node.Y).OrderByDescending(static row => row.Key);
        Assert.Equal(expected, string.Join(' ', rows.Select(static row => row.Count())));
        // The centre of each icon may be at most half the screen's width minus 30 from the middle,
        // which keeps it 30 or more from either edge.
        Assert.All(Loot, item => Assert.InRange(Math.Abs(Host.PointOf(item.Node).X - Stage.Screen.Size.X / 2), 0, Stage.Screen.Size.X / 2 - 30));
    }

    [Theory]
    [InlineData(0.4, false)]
    [InlineData(0.8, true)]
    [InlineData(2, true)]
    public void ATouchOpensTheChestSoonerOnceItCanBeSeen(double moment, bool isOpen)
    {
        popup.Show(ChestClaimType.Level, Rows(new ItemPack("vg3", 1)), source, Ignore, null, "", "");
        Host.Wait(moment);
        Host.Tap(popup.Node);
        // The short wait separates the cases: a tap at 0.4 seconds is ignored and no loot appears
        // yet, while one at 0.8 has opened the chest.
        Host.Wait(0.3);
        Assert.Equal(isOpen, Loot.Any());
        Host.Wait(UntilOpen);
        // An early tap must not make the automatic opening add the loot a second time.
        Assert.Single(Loot);
    }

    [Fact]
    public void AnotherChestIsThePlayersAtOnceAndIsShownAfterTheFirst()
    {
        foreach (var name in (string[])["first", "second"])
        {
            popup.Show(ChestClaimType.Star, Rows(new ItemPack("vg3", 1)), source, (_, _) => story.Add(name), () => story.Add($"{name} hidden"), "", "");
        }

        // Both claims have run after two frames, although the second popup is still waiting for
        // its turn.
        Host.Frames(2);
        Assert.Equal(["first", "second"], story);
        Host.Wait(7);
        Assert.Equal(["first", "second", "first hidden"], story);
        Assert.True(popup.IsShown);
        Host.Wait(7);
        Assert.Equal("second hidden", story[^1]);
        Assert.False(popup.IsShown || OpenedPopupTracker.anyPopupsOpened);
        Assert.Empty(Errors);
    }

    /// <summary>Rewards of other features are passed on to them: photos are rolled at once and shown later.</summary>
    [Fact]
    public void ChestsInTheChestAreOpenedByOthers()
    {
        ResourcesPack.randomChestsPoolConfig = new();
        Remote.Send(("random_chests_pool", """{"records":{"surprise":{"title":"t"}}}"""));
        // The two album chests of 1 and 2 are added up into a single roll of 3, and "surprise"
        // goes to processRandomChest with its amount and the name "pack".
        popup.Show([new("album_chest_basic", 1), new("album_chest_basic", 2), new("surprise", 3)], source, Ignore, "pack");
        Host.Wait(UntilOpen);
        Assert.Equal(["roll 3", "3 surprise of pack"], story);
        Host.Tap(popup.Node.Find("Buttons")!.Find("Button")!);
        Host.Wait(1);
        Assert.Equal("photo bridge", story[^1]);

        // With a ConfigurableOffer source the random chest is not handed to processRandomChest, so
        // no line ending in "offer" appears.
        popup.Show([new("surprise", 1)], source with { sourceType = EnumCurrencySourceType.ConfigurableOffer }, Ignore, "offer");
        Host.Wait(1);
        Assert.DoesNotContain(story, static line => line.EndsWith("offer"));
    }

    static void Ignore(bool isSecond, string name)
    {
    }

    static List<ChestClaimPopupReward> Rows(params ItemPack[] packs) => packs.ConvertItemPackListToChestsItems();
}
