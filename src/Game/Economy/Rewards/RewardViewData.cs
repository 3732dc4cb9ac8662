using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>A reward as a list shows it.</summary>
/// <param name="title">The key of its text.</param>
/// <param name="fieldGroup">Where an item belongs; common for everything else.</param>
public sealed record RewardViewData(Reward rewardData, Sprite? icon, string title, FieldGroup fieldGroup)
{
    public int amount { get; set; } = rewardData.count;
}
