using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Economy;

/// <summary>The levels that a player rises through by experience.</summary>
/// <param name="startLevel">The number that players see for the first of them.</param>
public sealed record PlayerLevelsConfig(int startLevel, IReadOnlyList<PlayerLevelReward> rewards)
{
    const int FirstLevel = 1;

    /// <summary>Builds the levels from their file format. One invalid level rejects them all.</summary>
    public static PlayerLevelsConfig From(BalanceDocuments.RemoteReputationReward[] levels) => levels.Length == 0 ? throw new ParsingException("empty config")
        : new(FirstLevel, [.. levels.Select(static (level, index) => new PlayerLevelReward(level.targetExp, ItemsOf(level.rewardItems, index + 1)))]);

    static List<ItemObject> ItemsOf(ItemPack[] packs, int level)
    {
        var items = new List<ItemObject>();
        foreach (var pack in packs)
        {
            if (!pack.CheckIfEligible() || pack.GetItemObject() is not { } item) throw new ParsingException($"Item {pack.s} at level {level} is not valid");
            items.AddRange(Enumerable.Repeat(item, pack.x));
        }

        return items;
    }
}

/// <param name="targetExp">The experience that it takes to leave the level.</param>
/// <param name="rewardItems">What the player gets for it, each item by itself.</param>
public sealed record PlayerLevelReward(int targetExp, IReadOnlyList<ItemObject> rewardItems)
{
    /// <summary>The current data of the reward items.</summary>
    public List<ItemData> rewardsData => [.. rewardItems.Select(static item => item.currentItemData)];

    public int GetRewardsCount() => rewardItems.Count;
}
