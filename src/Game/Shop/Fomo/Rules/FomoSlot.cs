using Kestova.Game.Economy;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>One thing to buy in a shortage offer or in the energy popup. Several offers may share it.</summary>
public sealed partial class FomoSlot
{
    /// <summary>The group of a slot that is sold outside of any offer.</summary>
    public const string NoGroup = "none";

    public FomoSlot(Config config)
    {
        this.config = config;
        styleType = Parse<Style>(config.style, "Fomo.Slot style not found! ");
        discountBadgeType = Parse<Discount>(config.discount_badge_type, "Discount badge type not found! ");
        product = Purchaser.GetProducts().OfType<ConsumableObsolete>().FirstOrDefault(known => known.CheckId(config.tier));
        productDiscount = string.IsNullOrEmpty(config.discounted_tier) ? null : Purchaser.FindProduct(config.discounted_tier);
        if (product is null && FomoSlotLook.Of(styleType) is not { Shape: FomoSlotShape.Tip })
        {
            DebugEx.LogError(LogModule.Offers, $"Fomo Slot. Product not found: {config.tier}");
        }
    }

    public Config config { get; }

    public string id => config.slot_id;

    public Style styleType { get; }

    public Discount discountBadgeType { get; }

    /// <summary>Null for a tip, and for a slot whose tier isn't on sale.</summary>
    public ConsumableObsolete? product { get; }

    /// <summary>The product whose price is shown as the price before the discount.</summary>
    public IProduct? productDiscount { get; }

    public List<ItemPack> Goods => OfferGoods.Sellable(
        [new(ItemPack.GEMS, config.gems), new(ItemPack.COINS, config.coins), new(ItemPack.ENERGY, config.energy), .. config.items ?? []]);

    /// <param name="ended">Called when the store has answered, either way.</param>
    /// <param name="onBought">Called with the payment, so that what it saves goes to the disk together with the goods.</param>
    /// <param name="complete">Called when the player has seen the goods.</param>
    public void Purchase(string triggerGroupID, string offerId, Action ended, Action? onBought, Action complete)
    {
        if (product is null) return;
        product.SetAnalyticsData(id, triggerGroupID == NoGroup ? "out_of_energy" : "");
        OfferGoods.Buy(product, Goods, EnumCurrencySourceType.FomoOffer, PathIn(offerId), ended, _ =>
        {
            onBought?.Invoke();
            IAPDebtClaimManager.TryShow(complete);
        });
    }

    /// <summary>How debts and reports name a purchase of it.</summary>
    internal string PathIn(string offerId) => $"{offerId}/{id}";

    /// <summary>Logs a name that the enumeration doesn't have, and gives its first value then.</summary>
    internal static T Parse<T>(string? name, string complaint) where T : struct, Enum
    {
        if (Enum.TryParse<T>(name, out var value)) return value;
        DebugEx.LogError(LogModule.Offers, complaint + name);
        return default;
    }

    /// <param name="tier">The store id of the product that is bought.</param>
    /// <param name="slot_purchase_limit">How often it can be bought in one offer of a purchase chain.</param>
    public sealed record Config(
        string slot_id = "", string style = "", string tier = "", int gems = 0, int energy = 0, int coins = 0, ItemPack[]? items = null,
        string discount_badge_type = "", float discount_value = 0, string discounted_tier = "", int slot_purchase_limit = 0);
}
