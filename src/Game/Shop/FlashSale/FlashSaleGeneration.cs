using Kestova.Game.Board;
using Kestova.Game.Progress;

namespace Kestova.Game.Shop;

/// <summary>
/// One choice of the flash sale's goods. It prefers the orders that the player is furthest from, and no slot holds more than
/// they still need. An item's value is the number of first items that are merged into it.
/// </summary>
/// <param name="previousSlots">These items aren't offered again, unless nothing else can be.</param>
/// <param name="valueStored">The value of what the player holds of a chain.</param>
public sealed class FlashSaleGeneration(FlashSaleConfig config, IReadOnlyList<FlashSaleSlot> previousSlots, Func<string, int> valueStored)
{
    readonly List<FlashSaleSlot> slots = [];
    readonly Dictionary<string, int> chainsValueStored = [];
    readonly Dictionary<GoalTarget, int> goalTargetRemainingValue = [];

    /// <summary>The price ranges that are still free in each group, the dearest first.</summary>
    readonly List<SlotPriceConfig>[] priceSlots =
        [.. config.slotGroups.Select(static group => group.OrderByDescending(static range => range.gemPriceMax).ToList()), [], []];

    public List<FlashSaleSlot> Run(List<Goal> currentGoals, Func<List<Goal>?> getNextLevelGoals)
    {
        FillSlotsFromGoals(currentGoals, priceSlots.Sum(static group => group.Count));
        if (slots.Count < config.slotsCountThreshold) FillSlotsFromGoals(getNextLevelGoals() ?? [], config.slotsCountThreshold);
        if (slots.Count == 0) CreateFromCurrentLevelUnfiltered(currentGoals);
        slots.Shuffle();
        return slots;
    }

    static int GetItemValue(ItemData item) => item.locked || item.itemType is ItemType.boxed ? 0 : 1 << item.Order;

    static IEnumerable<ItemObject> ItemsOf(ChainObject? chain) => chain?.currentItems.OfType<ItemObject>() ?? [];

    void FillSlotsFromGoals(List<Goal> goals, int limit)
    {
        var open = goals.Where(static goal => !goal.Completed).Select(Measure).Where(static progress => progress.Total > 0)
            .OrderByDescending(static progress => progress.Total - progress.Stored)
            .ToLookup(progress => progress.Stored / progress.Total >= config.orderCompletionRatioThreshold, static progress => progress.Goal);
        foreach (var target in open[true].SelectMany(static goal => goal.goalTarget)) Offer(target, priceSlots[0], limit, config.useCoins);
        foreach (var target in open[false].SelectMany(static goal => goal.goalTarget)) Offer(target, priceSlots[1], limit, mayUseCoins: false);
    }

    /// <summary>What an order takes and what the player has for it, both weighted by the difficulty of the chains.</summary>
    (Goal Goal, float Total, float Stored) Measure(Goal goal)
    {
        var (total, stored) = (0f, 0f);
        foreach (var target in goal.goalTarget)
        {
            var item = target.item!.currentItemData;
            if (ItemsOf(item.chain).FirstOrDefault(static step => step.currentItemData.Order == 0) is not { } first)
            {
                Log.Error(new InfoException($"First item for chain {item.ChainName} not found"));
                continue;
            }

            if (!chainsValueStored.TryGetValue(item.ChainName, out var held)) chainsValueStored[item.ChainName] = held = valueStored(item.ChainName);
            var (difficulty, needed) = (first.currentItemData.difficultyPoints, GetItemValue(item) * target.targetAmount);
            total += difficulty * needed;
            stored += difficulty * Math.Min(held, needed);
            goalTargetRemainingValue[target] = Math.Max(0, needed - held);
        }

        return (goal, total, stored);
    }

    void Offer(GoalTarget target, List<SlotPriceConfig> ranges, int limit, bool mayUseCoins)
    {
        var (wanted, remaining) = (target.item!.activeData, goalTargetRemainingValue.GetValueOrDefault(target));
        if (wanted.startEpisode > GameState.currentEpisodeIndex + 1) return;
        foreach (var (item, count, value) in FindEligible(wanted, remaining))
        {
            if (slots.Count >= limit || remaining < 1 || !CanAddChainInstance(wanted.ChainName)) return;
            if (ranges.Find(range => range.IsPriceFitting(item.activeData.flashSalesPriceGems)) is not { } priceSlot) continue;
            slots.Add(new(item, count, mayUseCoins && CanUseCoinsForSlot(priceSlot) ? ShopCurrencyType.coins : ShopCurrencyType.gems));
            remaining -= value;
            ranges.Remove(priceSlot);
        }
    }

    /// <summary>The items up to the wanted one, each with its stock and the value of that; the most helpful first.</summary>
    List<(ItemObject Item, int Count, int Value)> FindEligible(ItemData wanted, int remaining) =>
    [
        .. from item in ItemsOf(wanted.chain)
           let value = GetItemValue(item.activeData)
           where item.activeData.Order <= wanted.Order && value <= remaining && !IsTaken(item.GetItemCode())
           let count = value == 0 ? 0 : Math.Min(config.slotPurchaseLimitMax, remaining / value)
           orderby count * value descending, item.activeData.Order descending
           select (item, count, count * value),
    ];

    bool IsTaken(string itemCode) => previousSlots.Concat(slots).Any(slot => slot.GetItemCode() == itemCode);

    bool CanAddChainInstance(string chainName) =>
        slots.Count(slot => slot.GetItemObject().activeData.ChainName == chainName) < config.slotsPerChainMax;

    /// <summary>The first slot that is cheap enough is always sold for coins, each further one half of the time.</summary>
    bool CanUseCoinsForSlot(SlotPriceConfig priceSlot) =>
        priceSlot.IsEligibleForCoinUsage(config.coinsSlotThreshold)
        && (!slots.Exists(static slot => slot.paymentType.currencyType is ShopCurrencyType.coins) || Stage.Current.RandomSource.Value < 0.5f);

    /// <summary>The last resort: the first items of the orders' chains, needed or not.</summary>
    void CreateFromCurrentLevelUnfiltered(List<Goal> goals)
    {
        var firstItems = goals.SelectMany(static goal => goal.goalTarget)
            .Select(static target => ItemsOf(target.item!.activeData.chain).MinBy(static item => item.activeData.Order))
            .OfType<ItemObject>().Distinct().ToList();
        firstItems.Shuffle();
        foreach (var item in firstItems.Take(Math.Max(1, config.slotsCountThreshold)))
        {
            slots.Add(new(item, config.slotPurchaseLimitMax, ShopCurrencyType.gems));
        }
    }
}
