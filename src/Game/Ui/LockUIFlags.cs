/*
 * Gives each lockable part of the interface its own bit, so that one value can hold several of
 * them.
 */
namespace Kestova.Game.Ui;

/// <summary>The parts of the interface that a tutorial can switch off, so that the player follows it.</summary>
[Flags]
public enum LockUIFlags
{
    None = 0,
    ExpBar = 1 << 0,
    EnergyBar = 1 << 1,
    CoinsBar = 1 << 2,
    GemsBar = 1 << 3,
    GoalsSmallWindow = 1 << 4,
    BackButton = 1 << 5,
    InventorySmall = 1 << 6,
    ShopButton = 1 << 7,
    /// <summary>
    /// Bit 8 has no name, as the values go from 1 &lt;&lt; 7 to 1 &lt;&lt; 9, yet All includes it.
    /// </summary>
    MainMenuScreens = 1 << 9,
    InfoWindow = 1 << 10,
    OrderReadyPopup = 1 << 11,
    SpeedUpPopup = 1 << 12,
    MainMenuBottomShop = 1 << 13,
    MainMenuBottomCollections = 1 << 14,
    MainMenuBottomHome = 1 << 15,
    MainMenuBottomQuests = 1 << 16,
    MainMenuBottomSocial = 1 << 17,
    /// <summary>
    /// Covers bits 13 to 17, so HasFlag with it is true only when all five are set.
    /// </summary>
    MainMenuBottom = MainMenuBottomShop | MainMenuBottomCollections | MainMenuBottomHome | MainMenuBottomQuests | MainMenuBottomSocial,
    GoalsPopup = 1 << 18,
    RewardBoxButton = 1 << 19,
    SwitchGameFieldsButton = 1 << 20,
    SeasonsButtons = 1 << 21,
    MainMenuPlayButton = 1 << 22,
    MainMenuBadges = 1 << 23,
    MainMenuChests = 1 << 24,
    MainMenuMailButton = 1 << 25,
    MainMenuSettingsButton = 1 << 26,
    MergeTreasuresBadge = 1 << 27,
    ShopItemsView = 1 << 28,
    ShopPopupClose = 1 << 29,
    /// <summary>
    /// All is computed from this value: (1 &lt;&lt; 30) - 1 sets bits 0 to 29.
    /// </summary>
    MainMenuScreensScroll = 1 << 30,

    /// <summary>Every flag except the last one.</summary>
    All = MainMenuScreensScroll - 1,
}
