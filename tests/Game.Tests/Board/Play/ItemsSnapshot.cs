using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

/// <summary>A snapshot of the player's items, by id.</summary>
sealed class ItemsSnapshot
{
    readonly Dictionary<int, Thing> things = [];

    /// <summary>The last item sold, which undo may bring back.</summary>
    Thing? sold;

    (int Coins, int Gems, int Energy, int Experience) Wealth { get; } = (
        CurrencyManager.instance.coinsSystem.balance,
        CurrencyManager.instance.gemsSystem.balance,
        ProfileStorage.numEnergy,
        CurrencyManager.instance.expSystem.curExp);

    public void Add(Item item)
    {
        var state = item.isBoxed ? State.Boxed : item.isLocked ? State.Locked : item.isItBubble ? State.Bubble : State.Free;
        Add(item.id, new(item.GetItemCode(), state, LeftIn(item), (item as ItemChargeableContainer)?.fillData.GetNumberOfFilledItems() ?? 0));
    }

    public void Add(int id, Thing thing)
    {
        if (!things.TryAdd(id, thing)) throw new InvalidOperationException($"{thing} and {things[id]} have the same number {id}.");
    }

    public Thing? Find(int id) => things.GetValueOrDefault(id);

    /// <summary>Describes any change since an earlier snapshot that the rules don't explain; null if there is none.</summary>
    /// <param name="reward">The code of what has left the rewards box meanwhile.</param>
    public string? CompareWith(ItemsSnapshot earlier, string? reward)
    {
        sold = earlier.sold;
        var change = new Change { IsRicher = Wealth != earlier.Wealth };
        foreach (var (id, before) in earlier.things)
        {
            var now = things.GetValueOrDefault(id);
            if (now == before) continue;

            // A new item may draw the id of one that has just gone.
            if (now is not null && (now.Code != before.Code || (now.State != before.State && before.State is not State.Bubble)))
            {
                change.Come.Add(now);
                now = null;
            }

            if (now is null) change.Gone.Add(before);
            if (now is null && id == ProfileStorage.undoID) sold = before;
            if (before.Left != now?.Left) change.Givers.Add(before with { Left = Math.Max(1, before.Left - (now?.Left ?? 0)) });
            if (now is not null && before.Fed != now.Fed) change.Eaters.Add(before);
        }

        foreach (var (id, thing) in things)
        {
            if (!earlier.things.ContainsKey(id)) change.Come.Add(thing);
        }

        return change.Gone.Count + change.Come.Count == 0 ? null : change.FindFault(reward, sold);
    }

    /// <summary>Whether an item is missing or has fewer drops left than in an earlier snapshot.</summary>
    public bool IsLessThan(ItemsSnapshot earlier) => earlier.things.Any(before =>
        things.GetValueOrDefault(before.Key) is not { } now || now.Left < before.Value.Left);

    static int LeftIn(Item item) => item switch
    {
        ItemContainer { currentChargeData: var left, baseChargeData: var full } => left.capacity + full.capacity * Math.Max(0, left.charges - 1),
        ItemFiniteContainer { currentChargeData: var left } => left.capacity,
        ItemChargeableContainer { currentChargeData: var left, baseChargeData: var full } => left.capacity + full.capacity * Math.Max(0, left.charges - 1),
        _ => 0,
    };

    public enum State
    {
        Free,
        Locked,
        Boxed,
        Bubble,
    }

    /// <param name="Left">The number of drops left.</param>
    /// <param name="Fed">The number of items it has been charged with.</param>
    public sealed record Thing(string Code, State State = State.Free, int Left = 0, int Fed = 0)
    {
        public ItemData Data => ResourcesPack.instance.GetItemObjectByCode(Code)!.currentItemData;

        /// <summary>The code of the item that merging two of these gives.</summary>
        public string? Next => Data.chain!.GetItemAt(Data.Order + 1)?.GetItemCode();

        public override string ToString() => State is State.Free ? Code : $"{State} {Code}";
    }

    /// <summary>The items that appeared and vanished, checked against an independent model of the rules.</summary>
    sealed class Change
    {
        public List<Thing> Gone { get; } = [];

        public List<Thing> Come { get; } = [];

        /// <summary>Containers whose contents changed, and how many items they can have dropped.</summary>
        public List<Thing> Givers { get; } = [];

        /// <summary>Containers that were charged, or need charging again.</summary>
        public List<Thing> Eaters { get; } = [];

        public bool IsRicher { get; init; }

        public string? FindFault(string? reward, Thing? sold)
        {
            var all = $"Gone: {string.Join(", ", Gone)}. Come: {string.Join(", ", Come)}. Used: {string.Join(", ", Givers.Concat(Eaters))}.";
            var isMerge = false;
            while (Merge() || Halve() || Feed()) isMerge = true;
            if (isMerge) Take("xp1");
            Gone.RemoveAll(thing => thing.State switch
            {
                State.Boxed => Take(thing.Code, State.Locked),
                State.Locked => Take(thing.Code),
                State.Bubble => Take("co1") || Take("co2"),
                _ => false,
            });
            Gone.Remove(sold!);
            if (reward is not null) Take(reward);
            if (sold is not null) Take(sold.Code);
            foreach (var giver in Givers)
            {
                for (var left = giver.Left + (giver.Data.destrucionDrop ? 1 : 0); left > 0 && ContentsOf(giver.Data).Any(code => Take(code)); left--) { }
            }

            Gone.RemoveAll(IsUsedUp);
            return Gone.Count + Come.Count == 0 ? null : $"The rules don't explain what is left of this: {string.Join(", ", Gone.Concat(Come))}. {all}";
        }

        /// <summary>
        /// A merge turns two equal items into the next one, perhaps with a copy in a bubble. Items they were charged with are returned.
        /// </summary>
        bool Merge()
        {
            foreach (var result in Come.FindAll(static thing => thing.State is State.Free))
            {
                var parts = Gone.FindAll(part => part.State is State.Free or State.Locked && part.Next == result.Code);
                var other = parts.Count > 1 ? parts[1] : Gone.Find(static part => part.Data.boosterType is BoosterType.wildcard);
                if (parts.Count == 0 || other is null || (parts[0].State, other.State) is (State.Locked, State.Locked)) continue;
                Gone.Remove(parts[0]);
                Gone.Remove(other);
                Come.Remove(result);
                Take(result.Code, State.Bubble);
                TakeFood(parts[0], parts[0].Fed + other.Fed);
                return true;
            }

            return false;
        }

        /// <summary>A divider splits an item into two of the previous level. Items it was charged with are returned.</summary>
        bool Halve()
        {
            var divider = Gone.Find(static thing => thing.Data.boosterType is BoosterType.divider);
            var whole = Gone.Find(thing => thing != divider && thing.State is not State.Boxed && Come.Count(half => half.Next == thing.Code) > 1);
            if (divider is null || whole is null) return false;
            Gone.Remove(divider);
            Gone.Remove(whole);
            TakeFood(whole, whole.Fed);
            return Take(Come.Find(half => half.Next == whole.Code)!.Code) && Take(Come.Find(half => half.Next == whole.Code)!.Code);
        }

        bool Feed()
        {
            var food = Gone.Find(thing => thing.State is State.Free && Eaters.Exists(eater => eater.Data.fillParameters.Exists(wish => wish.s == thing.Code)));
            return food is not null && Gone.Remove(food);
        }

        bool IsUsedUp(Thing thing) => thing.State is State.Free && thing.Data.itemType switch
        {
            ItemType.consumable => IsRicher || thing.Data.consumableType is ConsumableType.rechargeBooster,
            ItemType.targetBooster => thing.Data.boosterType is BoosterType.speedup,
            ItemType.finiteContainer or ItemType.finiteContainerPredictable or ItemType.stimulusChest or ItemType.chargeContainer => thing.Left == 1,
            _ => false,
        };

        void TakeFood(Thing container, int count)
        {
            for (; count > 0 && container.Data.fillParameters.Exists(wish => Take(wish.s)); count--) { }
        }

        bool Take(string code, State state = State.Free)
        {
            var index = Come.FindIndex(thing => thing.Code == code && thing.State == state);
            if (index >= 0) Come.RemoveAt(index);
            return index >= 0;
        }

        /// <summary>With double energy, a container gives the next item instead.</summary>
        static IEnumerable<string> ContentsOf(ItemData giver) =>
            (giver.containerItems ?? []).Concat((giver.stimulusItems ?? []).SelectMany(static list => list.itemsList)).Select(static drop => drop.target)
                .Concat(giver.destructionItems ?? []).OfType<ItemObject>()
                .SelectMany(static drop => (string?[])[drop.GetItemCode(), new Thing(drop.GetItemCode()).Next]).OfType<string>();
    }
}
