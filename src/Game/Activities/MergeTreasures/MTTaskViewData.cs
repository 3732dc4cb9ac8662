using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>One task of the treasure hunt as its views show it.</summary>
/// <param name="CurrentScore">Never more than <paramref name="MaxScore"/>.</param>
/// <param name="InProgressTime">When the hunt ends, in universal time.</param>
/// <param name="LastReward">What the task pays; for the last one that is the grand prize.</param>
public sealed record MTTaskViewData(
    int LastShownScore,
    int CurrentScore,
    int MaxScore,
    int TaskIdx,
    int TasksTotalAmount,
    DateTime InProgressTime,
    ItemPack LastReward,
    RandomChestConfig? grandPrizeConfig)
{
    public bool inGrandPrizeState => TaskIdx == TasksTotalAmount - 1 && CurrentScore >= MaxScore;
    public bool IsOver => InProgressTime <= Stage.Current.Clock.UtcNow;
}
