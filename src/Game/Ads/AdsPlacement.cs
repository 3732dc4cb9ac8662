namespace Kestova.Ads;

/// <summary>The placements of rewarded ads. Analytics and limits use these names.</summary>
public enum AdsPlacement
{
    OutOfEnergy,
    RefreshFlashSale,
    RefreshPackages,
    ContainerSpeedUp,
    GetBubbledItem,
    LevelReward,
    ChestSpeedUp,
    DailyGift,
    ToFFailPlayOn,
    ChestReward,
}
