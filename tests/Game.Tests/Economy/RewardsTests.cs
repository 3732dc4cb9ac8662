/*
 * Checks how rewards are grouped for display, paid, reported and limited. The payment test takes
 * the player's amounts with Count before and after a grant and compares the difference, the
 * analytics events and the rewards kept for later. The others cover the rows of a reward popup,
 * amounts in remote data that must not be accepted, and a letter with too many chests.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Purchasing;

namespace Kestova.Game.Tests;

public sealed class RewardsTests : ContentFixture
{
    static readonly EnumCurrencySourceDataContainer source = new(EnumCurrencySourceType.Collections, EnumCurrencySource.Collections);

    [Fact]
    public void RewardsOfOneKindShareARowAndTokensNeedAnEvent()
    {
        List<ItemPack> packs = [new("coins", 100), new("vg3", 1), new("event_tokens", 5), new("coins", 50), new("vg2", 1), new("vg3", 1)];
        // The tokens are dropped because no event is running. The rest is merged by item in the
        // order of first appearance: 100 + 50 coins make 150, the two vg3 make 2, and vg2 keeps a
        // row of its own.
        var rows = packs.TryRemoveTokensRewards().Select(static pack => pack.GetRewardObject())
            .ConvertToRewardsViewData((_, order) => Item($"vg{order + 1}").currentItemData);
        Assert.Equal([("ui_chest_item_coin", 150), ("item_vg3", 2), ("item_vg2", 1)], rows.Select(static row => (row.title, row.amount)));
    }

    [Theory]
    [InlineData("coins", "coins 50", "earned_currency_soft")]
    [InlineData("gems", "gems 50", "earned_currency_hard")]
    [InlineData("energy", "energy 50", "earned_currency_energy")]
    [InlineData("endless_energy", "endless 53", "endless_energy_start")]
    [InlineData("vg3", "items 50", "")]
    [InlineData("egen1", "items 50", "item_earn")]
    [InlineData("album_chest_basic", "", "")]
    [InlineData("event_tokens", "", "")]
    [InlineData("no_ads", "", "")]
    [InlineData("basket", "", "")]
    [InlineData("nonsense", "", "", "50 of 'nonsense' from Collections can't be paid now. The reward is kept.")]
    public void IsPaidOnceAndAccountedFor(string code, string gain, string report, params string[] errors)
    {
        ProfileStorage.SetupEpisodeGetter(static () => 0);
        ResourcesPack.randomChestsPoolConfig = new();
        // Makes basket a known chest, so that its case tests a chest that can't be opened here and
        // not an unknown code.
        Remote.Send(("random_chests_pool", """{"records":{"basket":{"title":"Basket"}}}"""));
        var analytics = new AnalyticsReader();
        AnalyticsHub.Connect(analytics);
        var before = Count();

        RewardDistributor.GrantSilently([new(code, 50)], source);
        // Pairs the two counts by position, which works because Count lists the amounts in a fixed
        // order. Amounts that didn't change are dropped, so an unexpected gain of another kind
        // also fails the test.
        var gains = Count().Zip(before, static (now, then) => (now.Name, Amount: now.Amount - then.Amount)).Where(static change => change.Amount != 0);
        Assert.Equal(gain, string.Join(", ", gains.Select(static change => $"{change.Name} {change.Amount}")));
        // A reward is either paid or kept: if no amount has changed, the code must be among the
        // kept ones, and otherwise nothing may be kept.
        Assert.Equal(gain.Length == 0 ? [code] : [], RewardDistributor.Kept.Select(static kept => kept.pack.s));
        // Repeated events are reduced to one, so the case names the kind of event and not how
        // often it was sent.
        Assert.Equal(report, string.Join(' ', analytics.Events.Distinct()));
        Assert.Equal(errors, Errors.Where(static error => !error.Contains("OBJECT NOT FOUND")));
        Assert.Empty(Warnings);
    }

    [Theory]
    [InlineData(typeof(ItemPack), """{"s":"coins","x":-1}""", false)]
    [InlineData(typeof(ItemPack), """{"s":"coins","x":2000000}""", false)]
    [InlineData(typeof(LotUnitData), """{"id":"gems","value":-200}""", false)]
    [InlineData(typeof(LotUnitData), """{"id":"gems","value":20,"max":-200}""", false)]
    [InlineData(typeof(LevelConfig), """{"exp":-1}""", false)]
    [InlineData(typeof(GoalConfig), """{"rewardsExp":-1}""", false)]
    [InlineData(typeof(ItemData.PricesConfig), """{"gems":-1,"coins":-1}""", true)]
    public void ARemoteAmountThatNobodyCanBeGivenIsRefused(Type type, string text, bool isTaken)
    {
        // Refusal means an exception while reading. The last case is the exception to the rule:
        // prices of -1 are read without complaint, while negative amounts of rewards aren't.
        var refusal = Record.Exception(() => JsonUtil.DeserializeChecked(text, type, out _));
        Assert.Equal(isTaken, refusal is null);
    }

    [Fact]
    public void ALetterWithFarTooManyChestsGivesAsManyAsTheGameCanOpen()
    {
        var given = 0;
        // The handler notes the amount it is given and reports success. The largest int must
        // arrive cut down to Amounts.MaxItems.
        RewardDistributor.Register(RewardType.AlbumChest, (pack, _) => (given = pack.x) > 0);
        RewardDistributor.GrantSilently([new("album_chest_basic", int.MaxValue)], source);
        Assert.Equal(Amounts.MaxItems, given);
    }

    (string Name, int Amount)[] Count() =>
    [
        ("coins", ProfileStorage.numCoins),
        ("gems", ProfileStorage.numGems),
        ("energy", ProfileStorage.numEnergy),
        ("endless", (int)((DataStorage.GetDateTime(EndlessEnergySystem.TIMER, true, null) ?? Stage.Clock.UtcNow) - Stage.Clock.UtcNow).TotalSeconds),
        ("items", RewardsBox.GetMainFieldRewards().items.Count),
        ("tokens", CurrencyManager.instance.eventTokenSystem.currentAmount),
    ];
}
