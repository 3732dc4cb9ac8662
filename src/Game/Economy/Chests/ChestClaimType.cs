namespace Kestova.Game.Economy;

/// <summary>What kind of chest the player opens. Remote values hold the names.</summary>
public enum ChestClaimType
{
    Unknown,
    Star,
    Level,
    Workshop,
    TowerOfFortune,
    Sidejob,
    IAP,
    PiggyBank,
    RandomChestDailyChallenge,
    GrandPrize,
    WorkshopLeaderboard,
    RandomChest,
}
