namespace Kestova.Ads;

/// <summary>What a player gets for watching an ad. Reports and limits know these by name.</summary>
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
