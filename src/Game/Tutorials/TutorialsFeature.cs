/*
 * Connects the tutorials to the scene and to the game's events. Init puts the manager into the
 * overlay, starts an interrupted first tutorial afresh where that is due, and only then subscribes
 * to popup and screen changes. RegisterWindows gives the tutorials their triggers, and has to run
 * before OpenFirstField calls the one for the first tutorial. OfferHelp and HideHandsWithBoard
 * then react as popups close and the board comes and goes.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using static Kestova.Game.Ui.ModalWindowsTriggerType;

namespace Kestova.Game.Tutorials;

/// <summary>Connects the tutorials to the main scene.</summary>
public sealed class TutorialsFeature : Feature
{
    public FTUEManager Manager { get; } = new();

    /// <summary>A first tutorial that was interrupted begins again, on a fresh field.</summary>
    public void Init()
    {
        Scene.Overlay.Add(new Node("Tutorials", Layout.Fill()) { Manager });
        Manager.SetupInstance(Scene);
        // The reset throws away energy, experience and rewards and saves that at once, so the
        // condition must hold only for a player who really has to start over. None of the handlers
        // below is subscribed yet while it runs.
        if (FTUEFirstController.CanStartForced()) FirstFTUEProgressReset();
        FTUEFirstController.PrepareForFTUEStart();
        Scene.Screens.onGameplayScreenStateChanged += HideHandsWithBoard;
        OpenedPopupTracker.FirstOpened += FTUERewardsBox.HideFTUEHand;
        OpenedPopupTracker.LastClosed += FTUERewardsBox.Return;
        // Handlers run in the order in which they were added, so Return is done before OfferHelp
        // tries to activate the rewards box.
        OpenedPopupTracker.LastClosed += OfferHelp;
        GameScreensTranslator.onFieldShow += OfferHelp;
    }

    /// <summary>Tutorials are registered first, so that they come before the other windows of a trigger.</summary>
    public void RegisterWindows()
    {
        ModalWindowsPriorityManager.AddListener(Manager.First!, ReadyForFirstFtue);
        ModalWindowsPriorityManager.AddListener(Manager.CompleteLevel!, OrdersPopupOpened, OrdersPopupAllGoalsClear);
        // The trigger needs its enum's name in front, because the bare name is also that of the
        // tutorial class.
        Manager.Add(new FTUEEnergyContainer(), ModalWindowsTriggerType.FTUEEnergyContainer);
        Manager.Add(new FTUEBubbles(), ModalWindowsTriggerType.FTUEBubbles);
        Manager.Add(new FTUENewItem(), ModalWindowsTriggerType.FTUENewItem);
        Manager.Add(new FTUEStorage(), ModalWindowsTriggerType.FTUEStorage);
        Manager.Add(new FTUEPlayerLevelup(), FTUEManager.HomeTriggers);
        Manager.Add(new FTUEMenuChestFirst(), FTUEManager.HomeTriggers);
        Manager.Add(new FTUEMenuChestLevel(), FTUEManager.HomeTriggers);
        Manager.Add(new FTUEMenuChestStar(), FTUEManager.HomeTriggers);
        Manager.Add(new FTUEChestUnlock(), GotTimedChestOnField);
        Manager.Add(new FTUESpeedUp(), SpeedUpFtueFridgeEmptied);
        Manager.Add(new FTUENewSeason(), FTUEManager.HomeTriggers);
        Manager.Add(new FTUEMergeFridges(), GotTwoFridgesOnField);
        Manager.Add(new FTUEMergeFridgesV2(), GotTwoFridgesOnField);
        Manager.Add(new FTUERewardsBoxV2(), EnterOnGameField, AddedItemInRewardBox);
        Manager.Add(new FTUEOutOfEnergy(), ModalWindowsTriggerType.FTUEOutOfEnergy, EnterOnGameField);
        // From here on no trigger is given; FTUERewardsBox, for one, is started through
        // TryActivate in OfferHelp.
        Manager.Add(new FTUELvl1SecondOrder());
        Manager.Add(new FTUEEnergyConsumption());
        Manager.Add(new FTUEOrderReadySoftReminder());
        Manager.Add(new FTUERewardsBox());
    }

    /// <summary>A new player starts at the board.</summary>
    public void OpenFirstField()
    {
        if (!FTUEFirstController.CanOpenGamefield()) return;
        Scene.Navigation.Play(static () =>
        {
            // Checked inside the callback, so a player who has completed the first tutorial still
            // gets to the board, only without the trigger.
            if (!FTUEFirstController.FTUEIsCompleted) ModalWindowsPriorityManager.CallTrigger(ReadyForFirstFtue);
        });
    }

    protected override void Destroyed()
    {
        // These events are static and outlive the feature, so they would go on calling its
        // handlers.
        OpenedPopupTracker.FirstOpened -= FTUERewardsBox.HideFTUEHand;
        OpenedPopupTracker.LastClosed -= FTUERewardsBox.Return;
        OpenedPopupTracker.LastClosed -= OfferHelp;
        GameScreensTranslator.onFieldShow -= OfferHelp;
    }

    /// <summary>Rewards may have arrived while the board was out of sight.</summary>
    static void OfferHelp()
    {
        FTUEEnergyContainer.TryStart();
        FTUERewardsBox.TryActivate();
    }

    void FirstFTUEProgressReset()
    {
        Scene.GameState.gameStateSave.ResetSave();
        foreach (var goal in GameState.CurrentLevel?.goals ?? []) goal.Completed = false;
        ProfileStorage.ClearEnergy();
        CurrencyManager.instance.energySystem.RestoreTimerAndEnergy();
        // Comes after the clearing and restoring, so that the number sent is the one they leave
        // behind.
        CurrencyManager.instance.energySystem.SendUpdateEvent(ProfileStorage.numEnergy);
        CurrencyManager.instance.expSystem.ClearExp();
        Scene.Gameplay.starsChest.Reset();
        Scene.Gameplay.rewardsBox.ResetToDefaultRewards();
        DataStorage.Save(false);
        if (FTUEFirstController.FTUEFirstIsReady()) UseRoomyField();
    }

    /// <summary>The first version of the tutorial needs free cells for its rewards. A field from the server is left as it is.</summary>
    static void UseRoomyField()
    {
        var (pack, season) = (ResourcesPack.instance, GameState.currentSeason);
        // Any field but the one that the pack finds for CreateSeasons(0) stays, and so does that
        // one if the pack lacks FTUEFirst.Field.
        if (season.Field == pack.FindField(FieldGroup.CreateSeasons(0)) && pack.FindField(FTUEFirst.Field) is { } field) season.ImportFieldRemote(field);
    }

    void HideHandsWithBoard(bool isVisible)
    {
        // The event reports both directions, but only a vanishing board would leave the two hands
        // pointing at nothing.
        if (isVisible) return;
        FTUERewardsBox.HideFTUEHand();
        Manager.HideHand();
    }
}
