using Kestova.Game.Offers;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>Offers the missing gems.</summary>
/// <param name="complete">To be called once, with whether an offer was shown and whether it was bought.</param>
public delegate void ShortageOffer(int missing, CurrencySinkDataContainer sinkData, Action<bool, bool> complete);

/// <summary>Decides what a player who is short of gems or coins gets to see: the offers have their turn first, then the shop.</summary>
/// <param name="onSwitchToCurrency">Opens the shop at a currency's packs.</param>
public sealed class Shortages(Action<ShopCurrencyType> onSwitchToCurrency)
{
    /// <summary>Asked first at every shortage of gems.</summary>
    public ShortageOffer FomoOffer { get; set; } = NoOffer;

    /// <summary>Asked second, unless the first one was bought.</summary>
    public ShortageOffer LiveOpsOffer { get; set; } =
        static (_, sinkData, complete) => LiveOpsOffersEntryPointManager.CallTriggerNotEnough(complete, sinkData.trigger);

    /// <summary>Takes the place of <see cref="LiveOpsOffer"/> when the gems are missing for an item of the shop.</summary>
    public ShortageOffer LiveOpsShopOffer { get; set; } =
        static (_, _, complete) => LiveOpsOffersEntryPointManager.CallEntryPoint(complete, EntryPoint.NotEnoughGemsSpendAttempt);

    /// <summary>A player who has seen an offer and declined it isn't sent to the shop as well.</summary>
    public void OnNotEnoughGems(int missing, Action<bool> complete, string notes, CurrencySinkDataContainer sinkData) =>
        FomoOffer(missing, sinkData, (wasShown, wasBought) =>
        {
            if (!wasBought)
            {
                LiveOpsOffer(missing, sinkData, (wasOtherShown, wasOtherBought) =>
                {
                    if (!wasShown && !wasOtherShown && !wasOtherBought) onSwitchToCurrency(ShopCurrencyType.gems);
                });
            }

            complete(wasBought);
        });

    public void OnNotEnoughGemsInShop(int missing, CurrencySinkDataContainer sinkData) =>
        FomoOffer(missing, sinkData, (wasShown, wasBought) =>
        {
            if (wasShown && wasBought) return;
            LiveOpsShopOffer(missing, sinkData, (_, wasOtherBought) =>
            {
                if (!wasOtherBought) onSwitchToCurrency(ShopCurrencyType.gems);
            });
        });

    public void OnNotEnoughCoins()
    {
        if (Shop.IsEarthquakeShop) UIPoppingAlert.ShowMessage(Stage.Current.Pointer.Position, AlertType.notEnoughCoins);
        else FomoOffersManager.TriggerCoins((_, wasBought) =>
        {
            if (!wasBought) onSwitchToCurrency(ShopCurrencyType.coins);
        });
    }

    static void NoOffer(int missing, CurrencySinkDataContainer sinkData, Action<bool, bool> complete) => complete(false, false);
}
