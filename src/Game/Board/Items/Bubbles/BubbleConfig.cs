using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Board;

/// <summary>The rule for the bubbles of one item. Remote values tune all such rules together.</summary>
/// <param name="price">In gems.</param>
/// <param name="chance">From 0 to 1.</param>
/// <param name="bubbleDropLimitException">Whether a field may always hold one more of these.</param>
public sealed class BubbleConfig(ItemObject item, int price, float chance, bool bubbleDropLimitException = false) : BaseBubbleConfig
{
    const string FrequencyKey = "bubbled_drops_frequency_multiplier";
    const string ExceptionsKey = "bubbled_drops_limit_exceptions";
    const string PriceKey = "bubbled_drops_price_multiplier";
    const string DiscountPlacement = "unbubble_item";

    static float multiplier = 1;
    static float frequencyMultiplier = 1;
    static HashSet<string> exceptionsList = [];

    public BubbleConfig(ItemObject item, ItemData.BubbleConfigData data) : this(item, data.costToUnlock, data.chance, data.bubbleDropLimitException) { }

    public ItemObject item { get; } = item;

    public override bool limitApplies => !bubbleDropLimitException && !exceptionsList.Contains(item.GetItemCode());

    public override DiscountCost DCost => GetPrice();

    public override float Chance => chance * frequencyMultiplier;

    public DiscountCost GetPrice()
    {
        var cost = Math.Max(0, price * multiplier);
        var discount = DiscountManager.GetDiscountForPlace(DiscountPlacement);
        if (discount.hasDiscount) cost = Math.Max(1, cost * discount.priceMultiplier);
        return new(discount.hasDiscount, ExtensionMethods.RoundToInt(cost));
    }

    internal static void ResetAll() => (multiplier, frequencyMultiplier, exceptionsList) = (1, 1, []);

    internal static void ReadValues()
    {
        multiplier = (float)FlexValues.GetDouble(PriceKey) / 100;
        frequencyMultiplier = (float)FlexValues.GetDouble(FrequencyKey) / 100;
        exceptionsList = [.. FlexValues.GetObject<List<string>>(ExceptionsKey, JsonUtil.SerializerMode.FastWithWrapper) ?? []];
    }
}

/// <summary>A balance set's bubble settings for one item.</summary>
public sealed class RemoteBubbleConfig
{
    public float chance;
    public int price;
}
