using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>The levels that a player rises through by experience.</summary>
/// <param name="startLevel">The number that players see for the first of them.</param>
public sealed record PlayerLevelsConfig(int startLevel, IReadOnlyList<PlayerLevelReward> rewards);

/// <param name="targetExp">The experience that it takes to leave the level.</param>
/// <param name="rewardItems">What the player gets for it, each item by itself.</param>
public sealed record PlayerLevelReward(int targetExp, IReadOnlyList<ItemObject> rewardItems)
{
    /// <summary>The items as they are described now.</summary>
    public List<ItemData> rewardsData => [.. rewardItems.Select(static item => item.currentItemData)];

    public int GetRewardsCount() => rewardItems.Count;
}
