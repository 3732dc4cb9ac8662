/*
 * Works on one pool in two separate steps. SelectItems fills the eight slots, choosing each reward
 * by quality and player level, and copies the quality's weight into the slot. GetItemIdx later
 * draws a winner from such slots by weight, leaving out those that CanWin bars for now.
 */
using Kestova.Game.Economy;
using static Kestova.Game.Events.LuckyWheelPoolsConfig;

namespace Kestova.Game.Events;

/// <summary>Fills the wheel's slots from a pool, and draws the slot that wins.</summary>
public sealed class LuckyWheelRewardsDistribution(Pool pool)
{
    public const int Slots = 8;
    const string FallbackItem = "en1";

    /// <summary>The best rewards come first, and so are spread around the wheel.</summary>
    static readonly int[] fillOrder = [0, 2, 6, 4, 1, 3, 5, 7];

    static RandomSource RandomSource => Stage.Current.RandomSource;

    public List<RewardItem> SelectItems()
    {
        var slots = new RewardItem[Slots];
        // With 1 legend and 2 rare, slot 0 becomes legend, 2 and 6 rare, and 4, 1, 3, 5 and 7
        // common.
        var (legend, rare) = (pool.legend.pickAmount, pool.rare.pickAmount);
        foreach (var slot in fillOrder)
        {
            slots[slot] = GetItem(legend-- > 0 ? QualityType.Legend : rare-- > 0 ? QualityType.Rare : QualityType.Common, slots);
        }

        return [.. slots];
    }

    public int GetItemIdx(IReadOnlyList<RewardItem> items, WinLimitations counted)
    {
        float[] chances = [.. items.Select((item, slot) => CanWin(item, slot, counted) ? Math.Max(0, item.dropChance) : 0)];
        // The last slot with a chance takes whatever the loop leaves over, so rounding can't lead
        // to a barred slot.
        var last = Array.FindLastIndex(chances, static chance => chance > 0);
        if (last < 0)
        {
            Log.Error(new InfoException("Something went wrong with LW rewards chances"));
            return 0;
        }

        // With chances 5, 0, 3, 2 and a value of 0.6, 6 is drawn. It falls to 1, stays 1, then
        // drops to -2, so slot 2 wins.
        var drawn = RandomSource.Value * chances.Sum();
        for (var slot = 0; slot < last; slot++)
        {
            drawn -= chances[slot];
            if (drawn < 0) return slot;
        }

        return last;
    }

    /// <summary>A reward repeats only when its quality has no other left.</summary>
    RewardItem GetItem(QualityType quality, RewardItem?[] filled)
    {
        var block = pool.Of(quality)!;
        var suitable = block.rewards.FindAll(static element => element.Suits(ProfileStorage.numLevels));
        if (suitable.Count == 0)
        {
            Log.Error(new InfoException(block.rewards is [_, ..] ? "No suitable items in pool" : "No have items in pool"));
            return new() { quality = quality, itemPack = new(FallbackItem, 1), dropChance = 1 };
        }

        // Slots not yet filled are null and match nothing.
        var unused = suitable.FindAll(element => !filled.Any(slot => slot?.itemPack.IsTheSame(element.item) is true));
        var candidates = unused.Count > 0 ? unused : suitable;
        return new() { quality = quality, itemPack = candidates[RandomSource.Range(0, candidates.Count)].item, dropChance = block.weight };
    }

    bool CanWin(RewardItem item, int slot, WinLimitations counted)
    {
        if (pool.Of(item.quality) is not { } block)
        {
            Log.Error(new InfoException($"Unexpected Quality Type for item: {item.quality}"));
            return true;
        }

        // A startSpin of 3 bars the slot at counts 0 to 2 and admits it from 3. Wins are counted
        // for each slot, not for the whole quality.
        return counted.milestoneSpinAmount >= block.startSpin && (block.maxWins == Quality.Unlimited || counted.WinsOf(slot) < block.maxWins);
    }

    /// <summary>One slot of the wheel.</summary>
    public sealed class RewardItem
    {
        public QualityType quality;
        public ItemPack itemPack = new();
        public float dropChance;
    }
}
