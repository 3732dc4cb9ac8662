/*
 * Reads the shop's cards and the slots of the shortage offer for a test driver. Shop queries go
 * through Section to ShopView, which throws until the list is built, so a driver calls
 * SetShopItemsView first if the player hasn't opened the shop. Offer queries go through ShownOffer
 * and need the offer's popup to exist.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Shop;

namespace Kestova.Game.Qa;

/// <summary>An item that is on sale or in a reward.</summary>
/// <param name="order">Its place in its chain, from 0.</param>
public sealed record ShopItemData(string chainName, int order, ShopCurrencyType currencyType);

/// <summary>The shop and the shortage offers. A section of items has its cards once it has been on the screen.</summary>
public sealed partial class AutotestProxy
{
    public bool ShopViewScrollAnimationInProgress => ShopView.ScrollAnimationInProgress;

    public Node[] ShopViewGetGemsItems => PackButtons(ShopPlace.Gems);

    public Node[] ShopViewGetCoinsItems => PackButtons(ShopPlace.Coins);

    public Node[] DailyDealsIDs => ItemButtons(ShopPlace.DailyDeals);

    public Node[] FlashSalesIDs => ItemButtons(ShopPlace.FlashSale);

    public Node[] CratesIDs => ItemButtons(ShopPlace.Packages);

    public ShopItemData[] DailyDealItemsTypes => Items(ShopPlace.DailyDeals);

    public ShopItemData[] FlashSalesItemsTypes => Items(ShopPlace.FlashSale);

    public ShopItemData[] CratesItemsTypes => Items(ShopPlace.Packages);

    public Node UIFomoOfferPopupCloseButtonId => CloseButtonOf<UIFomoOfferPopup>();

    static ShopInstantiator Instantiator => Scene.Get<ShopFeature>().Instantiator;

    /// <summary>
    /// The flag is checked before ItemsView is read, because reading it builds the list, and a mere
    /// query mustn't change the game.
    /// </summary>
    static ShopItemsView ShopView => Instantiator.ShopItemsViewInstantiated ? Instantiator.ItemsView : throw Missing(nameof(ShopItemsView));

    static FomoOffer ShownOffer => Find<UIFomoOfferPopup>().offerData.offer;

    /// <summary>Builds the shop's list, if the player hasn't opened it yet.</summary>
    public void SetShopItemsView() => _ = Instantiator.ItemsView;

    public void ShopSwitchToSection(ShopSection shopSection) => ShopView.SwitchToSection(shopSection);

    /// <summary>
    /// A pack carries no price of its own here, so each entry is given the currency free. A pack
    /// whose item can't be resolved throws and ends the whole conversion.
    /// </summary>
    public ShopItemData[] ConvertItemPackToShopItemData(IEnumerable<ItemPack> itemPackList) =>
        [.. itemPackList.Select(static pack => Describe(pack.GetItemObject() ?? throw Missing($"item {pack.s}"), ShopCurrencyType.free))];

    /// <summary>
    /// Safe to poll: a popup that is absent or hidden gives false instead of an exception.
    /// </summary>
    public bool IsFomoOfferAppeared() => TryFind<UIFomoOfferPopup>() is { IsShown: true };

    public string GetCurrentFomoOfferId() => ShownOffer.id;

    public bool CheckCurrentFomoOfferId(string id) => ShownOffer.id == id;

    /// <summary>
    /// A slot without a product matches no tier, and an index outside the slots throws.
    /// </summary>
    public bool CheckFomoOfferSlotTier(int slotIndex, string tier) => ShownOffer.slotItems[slotIndex].product?.storeProductId == tier;

    /// <summary>
    /// Compares exactly, without a tolerance, so the driver must pass the very value that the
    /// config holds.
    /// </summary>
    public bool CheckFomoOfferSlotDiscountValue(int slotIndex, float discountValue) =>
        ShownOffer.slotItems[slotIndex].config.discount_value == discountValue;

    /// <summary>From the top.</summary>
    public Node[] GetFomoOfferPurchaseButtonsIds() =>
        [.. Find<UIFomoOfferPopup>().Node.AllBelow<StoreBuyButton>().Select(static button => button.Node)];

    /// <summary>
    /// Throws both when the place has no section and when its section is of another type.
    /// </summary>
    static T Section<T>(ShopPlace place) where T : ShopSectionView => ShopView.SectionAt(place) as T ?? throw Missing($"shop section {place}");

    static Node[] PackButtons(ShopPlace place) => [.. Section<CurrencySectionView>(place).Products.Select(static card => card.BuyButton)];

    static Node[] ItemButtons(ShopPlace place) => [.. Section<ItemSectionView>(place).Products.Select(static card => card.BuyButton)];

    /// <summary>
    /// Goes through the same cards in the same order as ItemButtons, so entry 2 of
    /// DailyDealItemsTypes describes the card behind entry 2 of DailyDealsIDs, as long as the
    /// section doesn't change between the calls.
    /// </summary>
    static ShopItemData[] Items(ShopPlace place) =>
        [.. from card in Section<ItemSectionView>(place).Products select Describe(card.data.GetItemObject(), card.data.paymentType.currencyType)];

    static ShopItemData Describe(ItemObject item, ShopCurrencyType currency) =>
        new(item.currentItemData.ChainName, item.currentItemData.Order, currency);
}
