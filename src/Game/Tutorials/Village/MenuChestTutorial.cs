using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains one of the chests in the village.</summary>
public abstract class MenuChestTutorial(EnumFtue type, ModalWindows window, string stepPrefix) : ScriptedTutorial(type, window, stepPrefix)
{
    protected ChestManager Chests => Scene.Get<ChestsFeature>().Manager;

    protected static bool AreChestsInSight => IsAtHome && ChestManager.IsUnlocked;

    /// <summary>It lasts until the chest screen has closed, so that the windows behind it in the queue keep their turn.</summary>
    protected IEnumerator<Wait> Open(UIChest chest, string text)
    {
        yield return Press(chest.Node, text, LockUIFlags.MainMenuScreens | LockUIFlags.MainMenuChests, () => Scene.ChestScreen.IsShown);
        yield return Until(static () => !OpenedPopupTracker.anyPopupsOpened);
    }
}

/// <summary>Tells what the stars are for, when their chest first stands in the village.</summary>
public sealed class FTUEMenuChestFirst() : MenuChestTutorial(EnumFtue.MenuChestFirst, ModalWindows.FTUEMenuChestFirst, "starchest_step_")
{
    protected override bool IsDone
    {
        get => ProfileStorage.ftueStarsChestFirstCompleted;
        set => ProfileStorage.ftueStarsChestFirstCompleted = value;
    }

    protected override bool IsDue =>
        AreChestsInSight && ProfileStorage.numLevels > 1 && Chests.IsLevelChestActivityEnabled() && Chests.starsChest.IsOn;

    protected override LocalizedText Localize(string key) => MergeLocalization.Localized(key, Chests.starsChest.Target);

    protected override IEnumerator<Wait> Script()
    {
        yield return Tell(Chests.starsChest.Node, "ftue_star_chest_step_1");
    }
}

/// <summary>Has the player open the first stars chest.</summary>
public sealed class FTUEMenuChestStar() : MenuChestTutorial(EnumFtue.MenuChestStar, ModalWindows.FTUEMenuChestStar, "starchest_step_")
{
    protected override bool IsDone { get => ProfileStorage.ftueStarsChestCompleted; set => ProfileStorage.ftueStarsChestCompleted = value; }

    protected override bool IsDue => AreChestsInSight && Chests.starsChest.IsReady;

    /// <summary>Its step is counted on from that of <see cref="FTUEMenuChestFirst"/>.</summary>
    protected override void Report(int step) => base.Report(step + 1);

    protected override IEnumerator<Wait> Script() => Open(Chests.starsChest, "ftue_text_stars_chest_0");
}

/// <summary>Has the player open the first level chest.</summary>
public sealed class FTUEMenuChestLevel() : MenuChestTutorial(EnumFtue.MenuChestLevel, ModalWindows.FTUEMenuChestLevel, "levelchest_step_")
{
    protected override bool IsDone { get => ProfileStorage.ftueLevelChestCompleted; set => ProfileStorage.ftueLevelChestCompleted = value; }

    protected override bool IsDue => AreChestsInSight && Chests.levelChest.IsReady;

    protected override IEnumerator<Wait> Script() => Open(Chests.levelChest, "ftue_text_level_chest_0");
}
