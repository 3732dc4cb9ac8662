/*
 * Checks that an ItemPack, a code with an amount, keeps its meaning wherever it is turned into
 * something else: a reward, a popup entry, a config item, a shop slot or saved text. Each test
 * builds a pack from its code and compares the results with a table of cases. The codes are
 * resolved against the content the fixture loads, and a random chest needs its pool to be sent
 * first.
 */
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class ItemPackTests : ContentFixture
{
    [Theory]
    [InlineData("coins", RewardType.Coins, true)]
    [InlineData("gems", RewardType.Gems, true)]
    [InlineData("energy", RewardType.Energy, true)]
    [InlineData("endless_energy", RewardType.EndlessEnergy, true)]
    [InlineData("event_tokens", RewardType.EventToken, true)]
    [InlineData("album_chest_basic", RewardType.AlbumChest, false)]
    [InlineData("no_ads", RewardType.NoAds, false)]
    [InlineData("vg3", RewardType.Item, false)]
    [InlineData("basket", RewardType.RandomChest, false)]
    public void ComesBackFromItsRewardAsItWas(string code, RewardType type, bool isCurrency)
    {
        // The code basket is only known as a random chest once a pool names it, so the pool is
        // replaced and sent before the pack is made.
        ResourcesPack.randomChestsPoolConfig = new();
        Remote.Send(("random_chests_pool", """{"records":{"basket":{"title":"Basket"}}}"""));
        var pack = new ItemPack(code, 4);

        var reward = pack.GetRewardObject();
        Assert.Equal((type, 4), (reward.type, reward.count));
        // The way back is tried twice: from the finished reward together with the content, and
        // from the bare type, amount and code. Both must equal the first pack.
        Assert.True(pack.IsTheSame(new(reward, Pack)));
        Assert.True(pack.IsTheSame(new(type, 4, code)));
        Assert.True(pack.TryGetRewardType(out var found));
        Assert.Equal((type, isCurrency, true), (found, pack.IsItCurrency(), pack.CheckIfEligible()));
        // An amount of zero makes a pack ineligible even if its code is known.
        Assert.False(new ItemPack(code, 0).CheckIfEligible());
        Assert.Equal(type, pack.GetChestClaimPopupReward()?.kind);
        var view = CommonRewardConverter.ItemPackToRewardViewData(pack);
        Assert.Equal((type, 4), (view?.rewardData.type, view?.amount));
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatNobodyKnowsBecomesEnergyAndIsReported()
    {
        var pack = new ItemPack("nothing", 3);
        Assert.False(pack.CheckIfEligible());
        Assert.False(pack.TryGetRewardType(out var type));
        // The two answers differ on purpose: the type is reported as Unknown, while the reward
        // object falls back to Energy and keeps the amount of 3.
        Assert.Equal((RewardType.Unknown, RewardType.Energy, 3), (type, pack.GetRewardObject().type, pack.GetRewardObject().count));
        // The reward object is asked for twice above, so the same error may come more than once.
        // The text of each is checked, not their number.
        Assert.All(Errors, static error => Assert.Contains("Can't find suitable item for: nothing", error));
    }

    [Theory]
    [InlineData("CSTEP", "stimulusChest", 1)]
    [InlineData("coins", "coins", 1)]
    [InlineData("vg3", "vegetable", 3)]
    public void StandsForAnItem(string code, string chain, int level)
    {
        var item = new ItemPack(code, 2).ConvertToConfigItemID();
        // Levels count from 1 and orders from 0, so vg3 is level 3 and order 2 of its chain. The
        // pack's amount of 2 is carried over separately.
        Assert.Equal((chain, level, level - 1, 2), (item.GetChainName(), item.level, item.order, item.amount));
    }

    [Theory]
    [InlineData("bs1", ItemPack.ShopOfferSlotType.boosterspeed)]
    [InlineData("vg1", ItemPack.ShopOfferSlotType.commonItems)]
    [InlineData("gems", ItemPack.ShopOfferSlotType.gems)]
    [InlineData("no_ads", ItemPack.ShopOfferSlotType.None)]
    public void ShopsKnowItsShelf(string code, ItemPack.ShopOfferSlotType slot) => Assert.Equal(slot, new ItemPack(code, 1).GetShopOfferSlot());

    [Theory]
    [InlineData(JsonUtil.SerializerMode.Default)]
    [InlineData(JsonUtil.SerializerMode.Fast)]
    public void IsWrittenAsACodeAndAnAmount(JsonUtil.SerializerMode mode)
    {
        var pack = new ItemPack("gems", 5);
        // The slot is asked for before writing, so anything the pack may remember from that call
        // must not turn up in the saved text.
        pack.GetShopOfferSlot();
        Assert.Equal("""{"s":"gems","x":5}""", JsonUtil.Serialize(pack, mode));
        Assert.True(pack.IsTheSame(JsonUtil.Deserialize<ItemPack>("""{"s":"gems","x":5}""", mode)!));
        // This short form differs from the JSON above: it has no field names and no quotes.
        Assert.Equal("{gems,5}", pack.GetJsonObject());
    }
}
