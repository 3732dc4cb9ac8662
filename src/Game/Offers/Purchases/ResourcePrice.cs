/*
 * Checks, describes and takes a price made up of resource units. TrySpend goes over the whole
 * price twice, first to compare balances and then to spend, while Describe and IsSupported only
 * read it. All of them go through Payable, so the text, the check and the payment agree on which
 * units count. PictureOf, BalanceOf and Spend each choose by the unit's type, so a new kind of
 * resource needs a case in all three.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>A price in energy, gems, coins or event tokens.</summary>
static class ResourcePrice
{
    /// <summary>Spends all of it or nothing, and tells the player what is short.</summary>
    public static bool TrySpend(IReadOnlyList<LotUnit> price)
    {
        // Units with the same id are added up before the comparison: with 50 gems, a price of 30
        // and 40 gems is refused, though each part alone would fit.
        foreach (var kind in Payable(price).GroupBy(static unit => unit.id))
        {
            // Summing as long keeps several large int amounts from overflowing.
            if (BalanceOf(kind.First()) >= kind.Sum(static unit => (long)unit.value)) continue;
            var text = MergeLocalization.GetLocalization("ui_offer_not_enough", $"<sprite name=\"{PictureOf(kind.First())}\">");
            UIPoppingAlert.ShowText(Stage.Current.Pointer.Position, text);
            return false;
        }

        // Reached only when every group has passed, so a shortage in the last one leaves the
        // earlier balances untouched. A price with nothing payable skips both loops and succeeds.
        foreach (var unit in Payable(price)) Spend(unit);
        return true;
    }

    public static string Describe(IReadOnlyList<LotUnit> price) =>
        string.Join(" + ", Payable(price).Select(static unit => $"{unit.value} <sprite name=\"{PictureOf(unit)}\">"));

    /// <summary>Whether the player could ever pay it.</summary>
    public static bool IsSupported(IReadOnlyList<LotUnit> price) =>
        Payable(price).All(static unit => unit.value > 0 && PictureOf(unit) is not null);

    /// <summary>A video can only be the whole price, so one among resources is passed over.</summary>
    static IEnumerable<LotUnit> Payable(IReadOnlyList<LotUnit> price) => price.Where(static unit => unit is not LotUnitRewardedVideo);

    /// <summary>
    /// Null marks a unit that cannot be paid here, and IsSupported turns such a price down.
    /// </summary>
    static string? PictureOf(LotUnit unit) => unit switch
    {
        LotUnitEnergy => "energy",
        LotUnitGems => "💎",
        LotUnitCoins => "🪙",
        LotUnitEventToken => "event token",
        _ => null,
    };

    /// <summary>
    /// Event tokens count as 0 while their event is not available, so a positive token price is
    /// then refused in the first pass.
    /// </summary>
    static int BalanceOf(LotUnit unit) => unit switch
    {
        LotUnitEnergy => ProfileStorage.numEnergy,
        LotUnitGems => ProfileStorage.numGems,
        LotUnitCoins => ProfileStorage.numCoins,
        LotUnitEventToken when EventTokenDistributionController.isEventAvailable => CurrencyManager.instance.eventTokenSystem.currentAmount,
        _ => 0,
    };

    static void Spend(LotUnit unit)
    {
        var currencies = CurrencyManager.instance;
        var sink = new CurrencySinkDataContainer(
            EnumNotEnoughTrigger.buy_configurable_offer,
            EnumCurrencySink.GF_BuyConfigurableOffer,
            EnumCurrencySink.SJ_BuyConfigurableOffer,
            EnumCurrencySink.W_BuyConfigurableOffer);
        switch (unit)
        {
            case LotUnitEnergy:
                currencies.energySystem.SpendEnergy(
                    unit.value, GameplayInterfaceManager.state, GameplayInterfaceManager.currentFieldGroup, sink);
                break;
            case LotUnitGems:
                currencies.gemsSystem.SpendGems(unit.value, null, "", sink);
                break;
            case LotUnitCoins:
                currencies.coinsSystem.SpendCoins(unit.value, sink.sourceType, sink.source);
                break;
            case LotUnitEventToken:
                currencies.eventTokenSystem.SpendEventTokens(unit.value);
                break;
        }
    }
}
