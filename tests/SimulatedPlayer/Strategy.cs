using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.SimulatedPlayer;

/// <summary>
/// Chooses moves like an experienced player: merges towards the orders, keeps cells free, and waits when there is nothing to do. It only
/// reads the board; the caller performs the moves.
/// </summary>
public sealed class Strategy(GameplayScene scene)
{
    /// <summary>Cells that should stay free for what merges and containers bring.</summary>
    const int Room = 3;

    /// <summary>With fewer free cells than this, items are moved to the inventory.</summary>
    const int Comfort = 10;

    /// <summary>The chain position from which an item is stored instead of sold.</summary>
    const int WorthKeeping = 2;

    /// <summary>With less than this, energy from the board is used, and no gems are spent for a container.</summary>
    const int LittleEnergy = 10;

    /// <summary>The energy for which it is worth coming back.</summary>
    const int WorthComingBack = 5;

    readonly List<Item> free = [];
    readonly List<UIInventoryItem> stored = [];
    readonly HashSet<string> wanted = [];

    /// <summary>Leaves out the moves that a newcomer hasn't been shown yet.</summary>
    public Predicate<Move> Knows { get; init; } = static _ => true;

    public bool IsLevelDone => Orders.TrueForAll(static order => order.Completed);

    /// <summary>Describes the items that the orders still need.</summary>
    public string Missing => string.Join(", ", WantedItems
        .Where(static wish => wish.currentAmount < wish.targetAmount)
        .Select(static wish => $"{wish.targetAmount - wish.currentAmount} {wish.item!.GetItemCode()}"));

    GameState Rules => scene.gameState;

    List<Goal> Orders => scene.goalsController.CurrentGoals;

    IEnumerable<GoalTarget> WantedItems => Orders.Where(static order => !order.Completed).SelectMany(static order => order.goalTarget);

    /// <summary>All usable items that the player owns.</summary>
    IEnumerable<ItemData> Owned => free.Select(static item => item.itemData).Concat(stored.Select(static item => item.ItemData!));

    /// <summary>The inventory items that can be used on this field.</summary>
    IEnumerable<UIInventoryItem> Stored => scene.inventorySmall.Items.Select(static tile => tile.InventoryItem)
        .Where(static item => item.ItemData!.fieldGroup is var group
            && (group.Type == FieldGroup.FIELD_TYPE_COMMON || group == GameplayInterfaceManager.currentFieldGroup));

    bool HasRoom => Rules.gameStateSave.Inventory.Count < InventorySlots.Capacity;

    bool CanBuySlot => scene.inventoryPopup.slots is { IsSlotForSale: true } slots && slots.SlotPrice <= ProfileStorage.numCoins;

    int FreeCells => Rules.cells.Cast<Cell?>().Count(static cell => cell is { isEmpty: true });

    /// <summary>How long to wait when there is no move: until a container or a chest is ready, or some energy has regenerated.</summary>
    public TimeSpan Patience
    {
        get
        {
            var seconds = free.Select(static item => item switch
            {
                ItemContainer { hasCapacity: false, rechargeTime: > 0 } container => container.rechargeTime,
                ItemFiniteContainer { openInProgress: true } chest => chest.currentTimeToOpen,
                _ => float.MaxValue,
            }).Append(WorthComingBack * EnergySystem.TARGET_TIME_SEC).Min();
            return TimeSpan.FromSeconds(seconds + 1);
        }
    }

    /// <summary>Returns the best move, or null when the player can only wait.</summary>
    public Move? Next()
    {
        free.Clear();
        free.AddRange(Rules.fieldItems.Where(static item => item is { interactable: true, isItBubble: false }));
        stored.Clear();
        stored.AddRange(Stored);
        if (First(HandOver, Rise, Merge, Collect) is { } move) return move;
        FindWanted();
        if (First(Feed, TakeReward, Fetch, OpenChest, Store, Sell, TakeOut, Recharge) is { } other) return other;
        if (FreeCells == 0 && !Rules.fieldItems.Exists(static item => item.isItBubble))
        {
            throw new StuckException("The board is full, and nothing on it can be merged, used or sold");
        }

        return null;
    }

    Move? First(params ReadOnlySpan<Func<Move?>> ideas)
    {
        foreach (var idea in ideas)
        {
            if (idea() is { } move && Knows(move)) return move;
        }

        return null;
    }

    Move.HandOver? HandOver() => Orders.Find(static order => order is { Completed: false, Ready: true }) is { } order ? new Move.HandOver(order) : null;

    static Move.Rise? Rise() => CurrencyManager.instance.expSystem.levelUpReady ? new Move.Rise() : null;

    /// <summary>Prefers what frees a locked item or opens boxes, and then the higher item.</summary>
    Move.Merge? Merge()
    {
        (Item From, Item Into, int Worth)? best = null;
        foreach (var into in Rules.fieldItems)
        {
            if (!into.selectable || into.isItBubble || into.activeData is not { chain: { } chain } data || !chain.CanMerge(data.Order)) continue;
            var worth = 100 * CountBoxes(into.coordinates) + (into.isLocked ? 50 : 0) + data.Order;
            if (worth <= best?.Worth || !IsWhole(into)) continue;
            if (free.Find(item => item != into && item.itemData.CompareChainAndOrder(data) && IsWhole(item)) is not { } from) continue;
            if (CountSpare(from.itemData) >= (into.isLocked ? 1 : 2)) best = (from, into, worth);
        }

        return best is var (chosen, target, _) ? new Move.Merge(chosen, target) : null;
    }

    /// <summary>Energy is kept for later as long as there is room.</summary>
    Move.Collect? Collect()
    {
        var isNeeded = ProfileStorage.numEnergy < LittleEnergy || FreeCells < Room;
        return free.Find(item => item is ItemConsumable consumable && IsUseful(consumable)) is ItemConsumable item ? new Move.Collect(item) : null;

        bool IsUseful(ItemConsumable consumable) => consumable.consumableType switch
        {
            ConsumableType.energy => isNeeded,
            ConsumableType.rechargeBooster => consumable.IsRechargeNeeded?.Invoke() is true,
            _ => true,
        };
    }

    /// <summary>Charges generators whose output is needed, and speeds up a container on cooldown.</summary>
    Move.Feed? Feed()
    {
        foreach (var item in free)
        {
            if (CountSpare(item.itemData) <= 0) continue;
            var code = item.GetItemCode();
            var target = item is ItemTargetBooster booster
                ? free.Find(other => other is ItemContainer { hasCapacity: false } && booster.CanApply(other))
                : free.Find(other => other is ItemChargeableContainer container
                    && !container.IsFilled()
                    && IsOfUse(other)
                    && container.fillData.data!.Exists(wish => wish.item.s == code && !wish.IsFilled()));
            if (target is not null) return new Move.Feed(item, target);
        }

        return null;
    }

    Move.TakeReward? TakeReward() => scene.rewardsBox.hasRewardForCurrentField && FreeCells >= Room ? new Move.TakeReward() : null;

    /// <summary>Takes a needed item back from the inventory, if the board has room.</summary>
    Move.Fetch? Fetch() => FreeCells > Room && stored.Find(item => !CanWait(item.ItemData!)) is { } item ? new(item) : null;

    /// <summary>Stores the item that isn't needed yet and would take longest to remake. Buys more slots with coins.</summary>
    Move? Store()
    {
        if (FreeCells >= Comfort || (!HasRoom && !CanBuySlot)) return null;
        var item = free
            .Where(item => item.itemData.Order >= WorthKeeping
                && item is not ItemFiniteContainer { openInProgress: true }
                && CanWait(item.itemData))
            .MaxBy(static item => item.itemData.Order);
        if (item is null) return null;
        return HasRoom ? new Move.Store(item) : new Move.BuySlot();
    }

    Move.OpenChest? OpenChest() =>
        free.Find(static item => item is ItemFiniteContainer { openInProgress: false, currentTimeToOpen: > 0 }) is ItemFiniteContainer chest
            ? new Move.OpenChest(chest)
            : null;

    /// <summary>Frees a cell by selling the least useful item that is worth a coin.</summary>
    Move.Sell? Sell()
    {
        if (FreeCells >= Room) return null;
        var item = free
            .Where(item => (FreeCells == 0 || !wanted.Contains(item.chainName))
                && item.itemData.GetCostCoins() > 0
                && CountSpare(item.itemData) > 0
                && !Rules.ItIsHighestLevelContainerOrPart(item.itemData))
            .MinBy(item => (wanted.Contains(item.chainName), item.itemData.Order));
        return item is null ? null : new Move.Sell(item);
    }

    /// <summary>Uses the container that promises most for the orders, or waits for it. Chests are free, so they come first.</summary>
    Move.TakeOut? TakeOut()
    {
        if (FreeCells == 0) return null;
        var container = free.Where(IsReady).MaxBy(item => item.itemData.containerActivationEnergy == 0 ? double.MaxValue : CountPromise(item));
        if (container is null) return null;
        var isUseless = container.itemData.containerActivationEnergy > 0 && CountPromise(container) == 0;
        if (isUseless && free.Exists(item => CountPromise(item) > 0)) return null;
        return new Move.TakeOut(container);
    }

    Move.Recharge? Recharge()
    {
        if (ProfileStorage.numEnergy < LittleEnergy) return null;
        var empty = free.Find(static item =>
            item is ItemContainer { hasCapacity: false } container && container.speedUpCost <= ProfileStorage.numGems);
        return empty is ItemContainer container ? new Move.Recharge(container) : null;
    }

    /// <summary>
    /// Whether merging is safe: a chest being opened would lose its contents, and a generator needs room to return its charge.
    /// </summary>
    bool IsWhole(Item item) => item switch
    {
        ItemFiniteContainer chest => chest is { openInProgress: false, currentTimeToOpen: > 0 },
        ItemChargeableContainer generator => !generator.IsFilled() && 2 * generator.fillData.GetNumberOfFilledItems() <= FreeCells,
        _ => true,
    };

    /// <summary>
    /// Whether an item can be stored: spare energy, items that orders take from the inventory, and items that no order needs.
    /// </summary>
    bool CanWait(ItemData item)
    {
        if (item.consumableType is ConsumableType.energy) return ProfileStorage.numEnergy >= LittleEnergy;
        if (WantedItems.Any(wish => wish.item!.currentItemData.CompareChainAndOrder(item))) return true;
        return !wanted.Contains(item.ChainName) && CountPromise(item) == 0 && (item.chain?.CanMerge(item.Order) is not true || CountSpare(item) < 2);
    }

    bool IsOfUse(Item generator) => generator.itemData.dropType is DropType.energy || CountPromise(generator) > 0;

    static bool IsReady(Item item) => item.itemData.containerActivationEnergy <= ProfileStorage.numEnergy && item switch
    {
        ItemContainer container => container.hasCapacity,
        ItemFiniteContainer chest => chest.currentTimeToOpen <= 0,
        ItemChargeableContainer generator => generator.hasCapacity && !generator.cooldownInProgress && generator.IsFilled(),
        _ => false,
    };

    int CountBoxes(Int2 coordinates) => new Int2[] { new(-1, 0), new(0, -1), new(0, 1), new(1, 0) }
        .Count(side => Rules.HasBoxedItemByCoordinates(coordinates + side) is not null);

    /// <summary>How many of an item no order wants.</summary>
    int CountSpare(ItemData item) => Owned.Count(item.CompareChainAndOrder)
        - WantedItems.Where(wish => wish.item!.currentItemData.CompareChainAndOrder(item)).Sum(static wish => wish.targetAmount);

    /// <summary>
    /// Finds the chains that the orders need more of than the board has, and the chains that produce them if there is no source yet.
    /// </summary>
    void FindWanted()
    {
        wanted.Clear();
        foreach (var wish in WantedItems)
        {
            var item = wish.item!.currentItemData;
            var need = WantedItems
                .Where(other => IsUpTo(item, other.item!.currentItemData))
                .Sum(static other => other.targetAmount << other.item!.currentItemData.Order);
            if (CountWorth(item) >= need) continue;
            AddWithSources(item);
        }
    }

    void AddWithSources(ItemData item)
    {
        if (!wanted.Add(item.ChainName)) return;
        var sources = Rules.GetSourceContainers(item);
        var owned = free.FindAll(other => sources.Exists(other.itemData.CompareChainAndOrder));
        if (owned.Count == 0) sources.ForEach(AddWithSources);
        foreach (var wish in owned.OfType<ItemChargeableContainer>().SelectMany(static generator => generator.fillData.data!))
        {
            if (!wish.IsFilled() && wish.item.GetItemObject() is { } food) AddWithSources(food.currentItemData);
        }
    }

    /// <summary>The value of the owned items that can still be merged into this one, in first-level items of its chain.</summary>
    int CountWorth(ItemData wanted) => Owned.Where(item => IsUpTo(wanted, item)).Sum(static item => 1 << item.Order);

    static bool IsUpTo(ItemData last, ItemData item) => item.ChainName == last.ChainName && item.Order <= last.Order;

    double CountPromise(Item container) => CountPromise(container.itemData);

    double CountPromise(ItemData container) => (container.containerItems ?? [])
        .Where(drop => drop.target is not null && wanted.Contains(drop.target.currentItemData.ChainName))
        .Sum(static drop => drop.chance * (1 << drop.target!.currentItemData.Order));
}
