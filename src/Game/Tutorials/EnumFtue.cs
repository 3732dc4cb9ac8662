/*
 * Gives each tutorial its own bit, so one value can hold several: First and Storage together are 1
 * + 524288 = 524289. FTUERegistry compares remote names with these members exactly, so a renamed
 * member no longer matches its old remote name.
 */
namespace Kestova.Game.Tutorials;

/// <summary>The tutorials by the names that remote values switch them on with.</summary>
[Flags]
public enum EnumFtue
{
    /// <summary>
    /// No bit at all; FTUEManager uses it for "nothing is active".
    /// </summary>
    None = 0,
    First = 1 << 0,
    CompleteLevel = 1 << 1,
    ChestUnlock = 1 << 2,
    Sidejob = 1 << 3,
    EnergyConsumption = 1 << 4,
    FirstWorkshop = 1 << 5,
    MenuChestFirst = 1 << 6,
    MenuChestLevel = 1 << 7,
    MenuChestStar = 1 << 8,
    MergeFridges = 1 << 9,
    NewSeason = 1 << 10,
    OrderReadySoftReminder = 1 << 11,
    PlayerLevelUp = 1 << 12,
    RewardsBox = 1 << 13,
    SpeedUp = 1 << 14,
    TeamsReady = 1 << 15,
    DailyChallenge = 1 << 16,
    LuckyWheel = 1 << 17,
    FirstV2 = 1 << 18,
    Storage = 1 << 19,
    NewItem = 1 << 20,
    Bubbles = 1 << 21,
    EnergyContainer = 1 << 22,
    CompleteLevelV2 = 1 << 23,
    RewardsBoxV2 = 1 << 24,
    MergeFridgesV2 = 1 << 25,
    OutOfEnergy = 1 << 26,
    Lvl1SecondOrder = 1 << 27,
    FlashSale = 1 << 28,
}
