/*
 * Checks how the coin and gem wallets add, spend, save and announce currency. Each wallet keeps
 * free and bought amounts apart, together with what was spent of each, and ProfileStorage holds
 * their sum. Coins answer a purchase with a return value, gems through a callback, so the tests
 * collect both kinds of answer in lists. Data is kept between restarts, which lets a test compare
 * the same wallet before and after one.
 */
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

public sealed class CoinsAndGemsTests() : ContentFixture(keepsData: true)
{
    static readonly CurrencySinkDataContainer sink = new(EnumNotEnoughTrigger.unknown, EnumCurrencySink.Custom, EnumCurrencySinkType.Shop);

    static CoinsSystem Coins => CurrencyManager.instance.coinsSystem;

    static GemsSystem Gems => CurrencyManager.instance.gemsSystem;

    /// <summary>A new player has 100 free coins and 100 free gems.</summary>
    [Theory]
    [InlineData(20, 30, true, 90, 0, 10, 20)]
    [InlineData(50, 30, true, 100, 20, 0, 30)]
    [InlineData(20, 120, true, 0, 0, 100, 20)]
    [InlineData(20, 121, false, 100, 20, 0, 0)]
    [InlineData(0, 0, true, 100, 0, 0, 0)]
    [InlineData(20, -5, false, 100, 20, 0, 0)]
    public void WhatWasBoughtIsSpentFirst(int bought, int price, bool isPaid, int free, int paid, int freeSpent, int paidSpent)
    {
        AllowFaults("Negative coins spend", "Negative gems spend");
        Coins.AddCoins(bought, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "coins", isFromIap: true);
        Gems.AddGems(bought, EnumCurrencySourceType.Shop, EnumCurrencySource.Custom, "gems", isFromIap: true);

        var answers = new List<bool> { Coins.SpendCoins(price, EnumCurrencySinkType.Shop, EnumCurrencySink.Custom) };
        Gems.SpendGems(price, answers.Add, "", sink);
        Assert.Equal([isPaid, isPaid], answers);

        Check();
        // The split between free and bought has to survive a restart too, not just the sum.
        Restart(isKilled: false);
        Check();

        void Check()
        {
            foreach (var wallet in new Wallet[] { Coins, Gems })
            {
                Assert.Equal(
                    (free, paid, freeSpent, paidSpent),
                    (wallet.currencyFree, wallet.currencyPaid, wallet.currencyFreeSpent, wallet.currencyPaidSpent));
            }

            Assert.Equal((free + paid, free + paid), (ProfileStorage.numCoins, ProfileStorage.numGems));
        }
    }

    [Theory]
    [InlineData(true, "paid: False, bought")]
    [InlineData(false, "paid: False")]
    [InlineData(null, "paid: False")]
    public void WhoeverLacksGemsIsOfferedSomeAndAlwaysAnswered(bool? hasBought, string heard)
    {
        var calls = new List<string>();
        var missing = 0;
        if (hasBought is { } answer)
        {
            // The price of 106 exceeds the 100 gems by 6, and that difference is what the handler
            // receives. Its answer decides whether the last callback, "bought", runs.
            Gems.onNotEnoughGems += (amount, complete, _, _) =>
            {
                missing = amount;
                complete(answer);
            };
        }

        // The payer hears "paid: False" in all three cases, even without a handler. Answering true
        // does not retry the payment, so the balance stays at 100.
        Gems.SpendGems(106, isPaid => calls.Add($"paid: {isPaid}"), "", sink, () => calls.Add("bought"));
        Assert.Equal(heard, string.Join(", ", calls));
        Assert.Equal((hasBought is null ? 0 : 6, 100), (missing, Gems.balance));
    }

    /// <summary>The starting gems are a remote value, which may arrive after the first gift.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGiftNeverCostsTheFirstGems(bool isGiftFirst)
    {
        DataStorage.DeleteAll();
        CurrencyManager.ResetAll();
        CurrencyManager.Init();
        // Before remote values arrive the starting gems are not granted, hence 0 and not 100.
        Assert.Equal(0, Gems.balance);
        if (!isGiftFirst) Remote.Send(("gems_amount_initial", "70"));
        Gems.AddGems(5, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemConsumed);
        // This delivery completes the grant when the gift came first: 5 + 100 = 105. In the other
        // case 70 was already granted, and a second delivery must not add it again: 70 + 5 = 75.
        Remote.Send();
        Assert.Equal(isGiftFirst ? 105 : 75, Gems.balance);
    }

    [Fact]
    public void ASilentGiftIsShownWhenItLands()
    {
        ExpectFaults("A broken counter");
        var shown = new List<int>();
        Coins.onCoinsUpdated += shown.Add;
        // This handler fails on purpose, to show that a broken listener stops neither the
        // announcement nor the later spending.
        Coins.onCoinsUpdated += static _ => throw new InvalidOperationException("A broken counter");
        Coins.AddCoins(5, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold, silent: true);
        Assert.Empty(shown);
        // A silent addition changes the balance without raising onCoinsUpdated; this call raises
        // it afterwards with the full balance, 100 + 5.
        Coins.UpdateAfterSilentAddition();
        Assert.Equal([105], shown);
        Assert.True(Coins.SpendCoins(5, EnumCurrencySinkType.Shop, EnumCurrencySink.Custom));
    }
}
