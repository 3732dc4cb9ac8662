using Kestova.Game.Config;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Connects the random chests and the two chests of the village to the main scene.</summary>
public sealed class ChestsFeature : Feature
{
    public RandomChestRewardController RandomChests { get; private set; } = null!;

    public ChestManager Manager { get; private set; } = null!;

    /// <summary>It also pays the rewards that were kept in an earlier run and can be paid by now.</summary>
    public void InitRandomChests() => RandomChests = Node.With(new RandomChestRewardController(Scene.ChestScreen));

    /// <summary>Comes after the seasons, whose completed orders prove the stars.</summary>
    public void InitVillageChests()
    {
        var (config, stars) = (ChestsConfig.InitChests(ResourcesPack.instance), Scene.Gameplay.starsChest);
        var notReady = AddPopup(new PopupOpener<ChestNotReadyPopup>(static () => new()));
        stars.Init(config.StarChestsReward, Scene.ChestScreen, ResourcesPack.instance.seasonsConfig.config);
        var levels = new LevelChest(config.LevelChestsReward, Scene.ChestScreen);
        levels.Init();
        Manager = new(Scene.Menu.Home.Chests, stars, levels, chest => notReady.Show(popup => popup.Fill(chest)));

        stars.StarAdded += Manager.UpdateState;
        stars.StarAdded += RemindOfReadyChest;
        Scene.Get<LevelEndFeature>().Completed += _ => Manager.UpdateState();
        Scene.Screens.onShowMainMenu += Manager.UpdateState;
        Scene.Screens.onGameplayScreenStateChanged += isBoardComing =>
        {
            CTAController.ResetReminder(CTAType.BackButton);
            if (isBoardComing) RemindOfReadyChest();
        };
    }

    /// <summary>Calls back when the open chests and their photos are gone, or at once when there are none.</summary>
    public void AfterChests(Action then)
    {
        Run(Steps());

        IEnumerator<Wait> Steps()
        {
            while (Scene.ChestScreen.IsBusy) yield return Wait.NextFrame;
            then();
        }
    }

    /// <summary>Puts a dot on the way home.</summary>
    void RemindOfReadyChest()
    {
        if (Manager.AnyChestReady) CTAController.MarkReminder(CTAType.BackButton);
    }
}
