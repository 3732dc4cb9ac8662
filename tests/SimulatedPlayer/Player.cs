using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using SkiaSharp;

namespace Kestova.SimulatedPlayer;

/// <summary>
/// Plays like somebody who knows the game but not its future: merges towards the orders, keeps the board free, and comes
/// back when there is something to do again.
/// </summary>
public sealed class Player : IDisposable
{
    /// <summary>Cells that should stay free for what merges and containers bring.</summary>
    const int Room = 3;

    /// <summary>With fewer free cells, items are put aside.</summary>
    const int Comfort = 10;

    /// <summary>The place in its chain from which on an item is stored and not sold.</summary>
    const int WorthKeeping = 2;

    /// <summary>With less than this, energy from the board is used, and no gems are spent for a container.</summary>
    const int LittleEnergy = 10;

    /// <summary>The energy for which it is worth coming back.</summary>
    const int WorthComingBack = 5;

    /// <summary>Who comes back so often without a move to make is stuck.</summary>
    const int MostReturns = 100;

    /// <summary>No level is meant to take so many, so it wants something that the game doesn't give.</summary>
    const int MostMoves = 5000;

    readonly FreshGame game;
    readonly Hand hand;
    readonly List<Item> free = [];
    readonly List<UIInventoryItem> stored = [];
    readonly HashSet<string> wanted = [];

    /// <param name="seed">Decides everything that is left to chance.</param>
    /// <param name="spectator">Who watches; nobody to play faster.</param>
    public Player(ulong seed, Action<Action<SKCanvas>>? spectator = null)
    {
        game = new(spectator: spectator);
        game.Host.Stage.Chance = new(seed);
        hand = new(game);
    }

    public List<LevelReport> Levels { get; } = [];

    IEnumerable<GoalTarget> WantedItems => hand.Orders.CurrentGoals.Where(static order => !order.Completed).SelectMany(static order => order.goalTarget);

    /// <summary>What can be used of all that the player has.</summary>
    IEnumerable<ItemData> Owned => free.Select(static item => item.itemData).Concat(stored.Select(static item => item.ItemData!));

    /// <summary>Plays all levels of the seasons, and compares the books with the game after each.</summary>
    /// <returns>What went wrong, each in a line; nothing if all is well.</returns>
    public List<string> Play(int seasons = int.MaxValue)
    {
        while (GameState.CurrentLevel is { goals.Count: > 0 } level && GameState.currentSeason.order <= seasons)
        {
            var problems = new List<string>();
            try
            {
                Play(level);
            }
            catch (StuckException exception)
            {
                problems.Add(exception.Message);
            }

            problems.AddRange(hand.CheckBooks().Select(mistake => $"Books after level {level.id}: {mistake}"));
            if (problems.Count > 0) return problems;
        }

        return [];
    }

    public void Dispose() => game.Dispose();

    void Play(Level level)
    {
        if (hand.Rules.selectedSeason != GameState.currentSeason) hand.Travel();
        hand.Begin(level);
        Levels.Add(hand.Report);
        for (int moves = 0, returns = 0; !hand.Orders.CurrentGoals.TrueForAll(static order => order.Completed);)
        {
            if (moves == MostMoves) throw Stuck($"{MostMoves} moves were not enough");
            if (returns == MostReturns) throw Stuck("There is nothing left to do");
            if (Move())
            {
                moves++;
                returns = 0;
            }
            else
            {
                returns++;
                Wait();
            }
        }

        hand.Finish(level);
    }

    bool Move()
    {
        free.Clear();
        free.AddRange(hand.Rules.fieldItems.Where(static item => item is { interactable: true, isItBubble: false }));
        stored.Clear();
        stored.AddRange(hand.Stored);
        if (HandOver() || hand.Rise() || Merge() || Collect()) return true;
        FindWanted();
        return Feed() || TakeReward() || Fetch() || OpenChest() || Store() || Sell() || TakeOut() || Recharge();
    }

    bool HandOver()
    {
        if (hand.Orders.CurrentGoals.Find(static order => order is { Completed: false, Ready: true }) is not { } order) return false;
        hand.HandOver(order);
        return true;
    }

    /// <summary>Prefers what frees a locked item or opens boxes, and then the higher item.</summary>
    bool Merge()
    {
        (Item From, Item Into, int Worth)? best = null;
        foreach (var into in hand.Rules.fieldItems)
        {
            if (!into.selectable || into.isItBubble || into.activeData is not { chain: { } chain } data || !chain.CanMerge(data.Order)) continue;
            var worth = 100 * CountBoxes(into.coordinates) + (into.isLocked ? 50 : 0) + data.Order;
            if (worth <= best?.Worth || !IsWhole(into)) continue;
            if (free.Find(item => item != into && item.itemData.CompareChainAndOrder(data) && IsWhole(item)) is not { } from) continue;
            if (CountSpare(from.itemData) >= (into.isLocked ? 1 : 2)) best = (from, into, worth);
        }

        if (best is not var (chosen, target, _)) return false;
        hand.Merge(chosen, target);
        return true;
    }

    /// <summary>Energy is kept for later as long as there is room.</summary>
    bool Collect()
    {
        var isNeeded = ProfileStorage.numEnergy < LittleEnergy || hand.FreeCells < Room;
        if (free.Find(item => item is ItemConsumable consumable && (isNeeded || consumable.consumableType is not ConsumableType.energy)) is not ItemConsumable item) return false;
        hand.Collect(item);
        return true;
    }

    /// <summary>Gives generators what they want, if their gifts are wanted in turn, and hastens a container that rests.</summary>
    bool Feed()
    {
        foreach (var item in free)
        {
            if (CountSpare(item.itemData) <= 0) continue;
            var code = item.GetItemCode();
            var target = item is ItemTargetBooster booster
                ? free.Find(other => other is ItemContainer { hasCapacity: false } && booster.CanApply(other))
                : free.Find(other => other is ItemChargeableContainer container && !container.IsFilled() && IsOfUse(other) && container.fillData.data!.Exists(wish => wish.item.s == code && !wish.IsFilled()));
            if (target is null) continue;
            hand.Feed(item, target);
            return true;
        }

        return false;
    }

    bool TakeReward()
    {
        if (!hand.HasRewards || hand.FreeCells < Room) return false;
        hand.TakeReward();
        return true;
    }

    /// <summary>Takes back what is of use again, as long as the board has room for it.</summary>
    bool Fetch()
    {
        if (hand.FreeCells <= Room || stored.Find(item => !CanWait(item.ItemData!)) is not { } item) return false;
        hand.Fetch(item);
        return true;
    }

    /// <summary>Puts aside what can wait and would take longest to make again. Coins buy more room for that.</summary>
    bool Store()
    {
        if (hand.FreeCells >= Comfort || (!hand.HasPlace && !hand.CanBuyPlace)) return false;
        var item = free.Where(item => item.itemData.Order >= WorthKeeping && item is not ItemFiniteContainer { openInProgress: true } && CanWait(item.itemData)).MaxBy(static item => item.itemData.Order);
        if (item is null) return false;
        if (hand.HasPlace) hand.Store(item);
        else hand.BuyPlace();
        return true;
    }

    bool OpenChest()
    {
        if (free.Find(static item => item is ItemFiniteContainer { openInProgress: false, currentTimeToOpen: > 0 }) is not ItemFiniteContainer chest) return false;
        hand.OpenChest(chest);
        return true;
    }

    /// <summary>Uses the container that promises most for the orders, or waits for it. Chests are free, so they come first.</summary>
    bool TakeOut()
    {
        if (hand.FreeCells == 0) return false;
        var container = free.Where(IsReady).MaxBy(item => item.itemData.containerActivationEnergy == 0 ? double.MaxValue : CountPromise(item));
        if (container is null || (container.itemData.containerActivationEnergy > 0 && CountPromise(container) == 0 && free.Exists(item => CountPromise(item) > 0))) return false;
        hand.TakeOut(container);
        return true;
    }

    /// <summary>Makes room by what is least useful and still worth a coin.</summary>
    bool Sell()
    {
        if (hand.FreeCells >= Room) return false;
        var item = free.Where(item => (hand.FreeCells == 0 || !wanted.Contains(item.chainName)) && item.itemData.GetCostCoins() > 0 && CountSpare(item.itemData) > 0 && !hand.Rules.ItIsHighestLevelContainerOrPart(item.itemData))
            .MinBy(item => (wanted.Contains(item.chainName), item.itemData.Order));
        if (item is null) return false;
        hand.Sell(item);
        return true;
    }

    bool Recharge()
    {
        if (ProfileStorage.numEnergy < LittleEnergy) return false;
        if (free.Find(static item => item is ItemContainer { hasCapacity: false } container && container.speedUpCost <= ProfileStorage.numGems) is not ItemContainer container) return false;
        hand.Recharge(container);
        return true;
    }

    /// <summary>Comes back when a container or a chest is ready, or when there is some energy again.</summary>
    void Wait()
    {
        var hasBubbles = hand.Rules.fieldItems.Exists(static item => item.isItBubble);
        if (hand.FreeCells == 0 && !hasBubbles) throw Stuck("The board is full, and nothing on it can be merged, used or sold");
        var seconds = free.Select(static item => item switch
        {
            ItemContainer { hasCapacity: false, rechargeTime: > 0 } container => container.rechargeTime,
            ItemFiniteContainer { openInProgress: true } chest => chest.currentTimeToOpen,
            _ => float.MaxValue,
        }).Append(WorthComingBack * EnergySystem.TARGET_TIME_SEC).Min();
        hand.Wait(TimeSpan.FromSeconds(seconds + 1));
    }

    StuckException Stuck(string reason)
    {
        var missing = WantedItems.Where(static wish => wish.currentAmount < wish.targetAmount).Select(static wish => $"{wish.targetAmount - wish.currentAmount} {wish.item!.GetItemCode()}");
        return new($"Level {hand.Report.Name} can't be finished. {reason}; still wanted: {string.Join(", ", missing)}.");
    }

    /// <summary>A chest that is being opened loses what it holds in a merge, and a generator needs room for what it was fed.</summary>
    bool IsWhole(Item item) => item switch
    {
        ItemFiniteContainer chest => chest is { openInProgress: false, currentTimeToOpen: > 0 },
        ItemChargeableContainer generator => !generator.IsFilled() && 2 * generator.fillData.GetNumberOfFilledItems() <= hand.FreeCells,
        _ => true,
    };

    /// <summary>Energy for later, what an order will take from wherever it is, and what has nothing to do with the orders.</summary>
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

    int CountBoxes(Int2 place) => new Int2[] { new(-1, 0), new(0, -1), new(0, 1), new(1, 0) }.Count(side => hand.Rules.HasBoxedItemByCoordinates(place + side) is not null);

    /// <summary>How many of an item no order wants.</summary>
    int CountSpare(ItemData item) => Owned.Count(item.CompareChainAndOrder)
        - WantedItems.Where(wish => wish.item!.currentItemData.CompareChainAndOrder(item)).Sum(static wish => wish.targetAmount);

    /// <summary>The chains of which the orders want more than the board has. What leads to them is wanted, too, where nothing gives them yet.</summary>
    void FindWanted()
    {
        wanted.Clear();
        foreach (var wish in WantedItems)
        {
            var item = wish.item!.currentItemData;
            if (CountWorth(item) >= WantedItems.Where(other => IsUpTo(item, other.item!.currentItemData)).Sum(static other => other.targetAmount << other.item!.currentItemData.Order)) continue;
            AddWithSources(item);
        }
    }

    void AddWithSources(ItemData item)
    {
        if (!wanted.Add(item.ChainName)) return;
        var sources = hand.Rules.GetSourceContainers(item);
        var owned = free.FindAll(other => sources.Exists(other.itemData.CompareChainAndOrder));
        if (owned.Count == 0) sources.ForEach(AddWithSources);
        foreach (var wish in owned.OfType<ItemChargeableContainer>().SelectMany(static generator => generator.fillData.data!))
        {
            if (!wish.IsFilled() && wish.item.GetItemObject() is { } food) AddWithSources(food.currentItemData);
        }
    }

    /// <summary>What can still become the item, counted in first items of its chain.</summary>
    int CountWorth(ItemData wanted) => Owned.Where(item => IsUpTo(wanted, item)).Sum(static item => 1 << item.Order);

    static bool IsUpTo(ItemData last, ItemData item) => item.ChainName == last.ChainName && item.Order <= last.Order;

    double CountPromise(Item container) => CountPromise(container.itemData);

    double CountPromise(ItemData container) => (container.containerItems ?? [])
        .Where(drop => drop.target is not null && wanted.Contains(drop.target.currentItemData.ChainName))
        .Sum(static drop => drop.chance * (1 << drop.target!.currentItemData.Order));
}
