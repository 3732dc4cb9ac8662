/*
 * Checks how random chests draw their content, which pools are refused, and that their rewards are
 * paid once even if the game is killed in between. The first two tests call the calculation and
 * the pool check directly, while the others run the game through Start, which adds a chest with a
 * fixed content to the game's own pool. Tests that restart have to call Start again, so that the
 * new run knows the same chest.
 */
using System.Text.Json.Nodes;
using Kestova.Game.App;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests.Events;

public sealed class RandomChestTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// The only line has a single amount with a weight, so a purse always gives 7 coins and the
    /// tests can calculate exact sums.
    /// </summary>
    const string Purse = """
        {"title": "ui_random_chest_picnic", "content": [{"item": {"s": "coins"}, "dropChance": [{"amount": 7, "weight": 1}]}]}
        """;

    ChestClaimPopup Screen => Stage.Root.GetBelow<MainScene>()!.parts.ChestScreen;

    [Theory]
    [InlineData(0, 10)]
    [InlineData(0.25f, 10)]
    [InlineData(0.26f, 20)]
    [InlineData(0.51f, 30)]
    [InlineData(1, 30)]
    public void An_amount_is_drawn_by_its_weight(float roll, int amount) =>
        Assert.Equal(amount, RandomChestRewardsCalculator.CalculateItemAmount(
        [new() { amount = 99 }, new() { amount = 10, weight = 1 }, new() { amount = 20, weight = 1 }, new() { amount = 30, weight = 2 }],
            roll));

    [Theory]
    [InlineData("purse", 1, true)]
    [InlineData("purse", 0, false)]
    [InlineData("coins", 1, false)]
    public void A_pool_is_refused_if_a_chest_always_comes_out_of_itself(string inBasket, int least, bool isRefused)
    {
        // A purse always holds a basket. If the basket gives at least one purse, opening would
        // never end and the pool is refused. With a least amount of 0 the chain can stop, so that
        // pool is accepted.
        RandomChestsPoolData pool = new()
        {
            records = { ["purse"] = new() { content = [Line("basket", 1)] }, ["basket"] = new() { content = [Line(inBasket, least), Line("lost", 1)] } },
        };
        Assert.Equal(isRefused, pool.FindFault() is not null);

        static RandomChestConfig.Line Line(string code, int least) =>
            new() { item = new(code, 1), dropChance = [new() { amount = least, weight = 9 }, new() { amount = 2, weight = 1 }] };
    }

    [Fact]
    public void Chests_open_one_after_the_other_and_an_unknown_one_is_kept()
    {
        Start();
        ExpectFaults("lost not found", "1 of 'lost'");
        var (coins, signals) = (ProfileStorage.numCoins, 0);
        Dispatcher.Subscribe(RandomChestRewardController.SIGNAL_ALL_CHESTS_OPENED, _ => signals++);
        // The unknown chest comes first, to show that it is reported and kept without holding up
        // the chests granted after it.
        RandomChestRewardController.ProcessRandomChest("lost", 1, RewardOrigin.Unknown);

        var reports = new AnalyticsReader();
        AnalyticsHub.Connect(reports);
        RewardDistributor.Grant([new("purse", 2)], new(EnumCurrencySourceType.DailyChallenge, EnumCurrencySource.DCTask) { activityVariant = "first steps" });
        Assert.Equal("first steps", reports.Details[reports.Events.IndexOf("earned_currency_soft")]["activity_variant"]);
        // The first of the two purses is paid as soon as the screen shows, hence 7 coins. The
        // second follows while time runs on, which makes 14, and the signal comes once for both,
        // not once per chest.
        Assert.Equal((true, coins + 7), (Screen.IsShown, ProfileStorage.numCoins));
        Host.FastForward(TimeSpan.FromSeconds(20));
        Assert.Equal((false, coins + 14, 1), (Screen.IsShown, ProfileStorage.numCoins, signals));
        Assert.Equal("lost", Assert.Single(RewardDistributor.Kept).pack.s);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(9)]
    public void A_chest_with_chests_in_it_pays_once_whenever_the_game_is_killed(int seconds)
    {
        Start();
        var coins = ProfileStorage.numCoins;
        // Expected are 100 coins and twice 7 from the purses, 114 in all, wherever the kill falls:
        // right after the start, or 5 or 9 seconds into the opening. The callback's flag must be
        // saved too.
        Screen.Give(ChestClaimType.Workshop, [new("coins", 100), new("purse", 2)], RewardOrigin.Unknown,
            () => DataStorage.SetBool("claimed", true, false));
        Host.Frames();
        if (seconds > 0) Host.FastForward(TimeSpan.FromSeconds(seconds));

        Restart(isKilled: true);
        Start();
        Assert.Equal((true, coins + 114), (DataStorage.GetBool("claimed", false, false), ProfileStorage.numCoins));
    }

    [Fact]
    public void A_kept_reward_outlives_the_run_and_is_paid_once_when_its_kind_can_be()
    {
        Start();
        RewardDistributor.Grant([new(ItemPack.GRAND_PRIZE, 2)], RewardOrigin.Unknown with { pathCustom = "fair" });
        Host.Frames();
        Restart(isKilled: true);
        Start();

        var paid = new List<string>();
        // No handler could pay the prize in the first run. The list collects each call made by
        // Register or PayKept, so a second payment would show as a second entry, and the text
        // proves that the amount and the origin were saved.
        RewardDistributor.Register(RewardType.GrandPrize, (pack, origin) =>
        {
            paid.Add($"{pack.x} from {origin.pathCustom}");
            return true;
        });
        RewardDistributor.PayKept();
        Assert.Equal(["2 from fair"], paid);
    }

    /// <summary>The game's own chests stay in the pool, since other features name them.</summary>
    void Start()
    {
        const string Key = "random_chests_pool";
        var values = JsonNode.Parse(File.ReadAllText(Path.Combine(Stage.Folders.Content, "values", "chests.json")))!;
        // Single throws unless exactly one entry has this key, so a change in the content file
        // shows up here and not as a puzzling result in a test.
        var pool = values["entries"]!.AsArray().Single(static entry => (string?)entry!["key"] == Key)!["textAssetValue"]!;
        pool["records"]!["purse"] = JsonNode.Parse(Purse);
        StartGame(new() { Level = 2, Values = { [Key] = pool.ToJsonString() } });
    }
}
