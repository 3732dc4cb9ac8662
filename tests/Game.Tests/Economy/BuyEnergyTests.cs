/*
 * Plays the purchase of energy for gems through the popup, and checks separately how EnergyPrice
 * climbs and falls back. The constructor starts a game for each test, which then drives the popup
 * with taps and waits or moves the wall clock around EnergyPrice.
 */
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class BuyEnergyTests : GameFixture
{
    public BuyEnergyTests()
    {
        StartGame();
    }

    static CurrencyManager Currencies => CurrencyManager.instance;

    Node Popup => Stage.Root.Find("Buy energy")!;

    [Fact]
    public void SomebodyWithoutEnergyBuysSomeUntilTheGemsAreGone()
    {
        Currencies.energySystem.SpendEnergy(100, default, default, default);
        // The gems left after each purchase show prices of 10, 20 and 40. Each purchase brings 100
        // energy, hence 300 in the end.
        foreach (var gems in (int[])[90, 70, 30])
        {
            Currencies.energySystem.EnergyRequest();
            Host.Wait(1);
            Host.Tap(Popup.Find("Buy")!);
            Host.Wait(2);
            Assert.Equal(gems, ProfileStorage.numGems);
            Assert.False(OpenedPopupTracker.anyPopupsOpened);
        }

        Assert.Equal(300, ProfileStorage.numEnergy);
        Host.Tap(Stage.Root.Find("Currency bar")!.Find("Energy")!.Find("Button")!);
        Host.Wait(1);
        Host.Tap(Popup.Find("Buy")!);
        Host.Wait(1);
        // The remaining 30 gems do not cover the next price, so nothing is exchanged and the shop
        // opens instead.
        Assert.Equal((30, 300), (ProfileStorage.numGems, ProfileStorage.numEnergy));
        Assert.NotNull(OpenedPopupTracker.lastOpenedPopup?.Get<Shop.ShopPopup>());
        Host.ClosePopups();
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
        Assert.Empty(Errors);
    }

    [Fact]
    public void AMistakenAmountGivesWayToTheBuiltInOne()
    {
        ExpectFaults("energy_for_gems_amount is -5");
        // The constructor has already started a game without this value, so a restart is needed
        // for it to take effect.
        Restart();
        StartGame(new() { Values = { ["energy_for_gems_amount"] = -5 } });
        Currencies.energySystem.SpendEnergy(100, default, default, default);
        Currencies.energySystem.EnergyRequest();
        Host.Wait(1);
        Host.Tap(Popup.Find("Buy")!);
        Host.Wait(2);
        Assert.Equal((90, 100), (ProfileStorage.numGems, ProfileStorage.numEnergy));
    }

    /// <summary>The new day begins at four.</summary>
    [Theory]
    [InlineData("2026-03-01 23:00", "2026-03-02 03:00", 20)]
    [InlineData("2026-03-01 23:00", "2026-03-02 04:00", 10)]
    [InlineData("2026-03-01 01:00", "2026-03-01 05:00", 20)]
    [InlineData("2026-03-01 03:00", "2026-03-02 03:00", 10)]
    public void PricesClimbForADay(string bought, string later, int expected)
    {
        // The expected 20 means the climbed price still holds, 10 that it has fallen back. From
        // 23:00 it holds at 03:00 and falls at 04:00. Passing four on the same date, from 01:00 to
        // 05:00, keeps it, while a full day from 03:00 to 03:00 resets it.
        GoTo(bought);
        EnergyPrice.StartDay();
        Assert.Equal(10, EnergyPrice.Current.cost);
        EnergyPrice.Climb();
        GoTo(later);
        EnergyPrice.StartDay();
        Assert.Equal(expected, EnergyPrice.Current.cost);
    }

    [Fact]
    public void ADamagedCountOfPurchasesStartsWithTheFirstPrice()
    {
        // A negative count must lead to the first price, not to an error.
        DataStorage.SetInt("BuyEnergyPopup.BOUGHT_PER_DAY", -3, false);
        Assert.Equal(10, EnergyPrice.Current.cost);
    }

    /// <summary>
    /// Times in the cases are local to the host's time zone.
    /// </summary>
    void GoTo(string time) => Host.Time.SetWallClock(new(
        DateTime.Parse(time, System.Globalization.CultureInfo.InvariantCulture),
        Host.Time.LocalTimeZone.BaseUtcOffset));
}
