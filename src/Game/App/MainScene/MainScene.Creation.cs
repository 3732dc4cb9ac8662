/*
 * Carries out the steps that link the tutorials, seasons, shortages, mascot and windows before the
 * scene opens. The first tutorial is prepared before the seasons are set up, because it may reset
 * the first level and swap the field of the current season. Later steps mostly subscribe to
 * events, so each is meant to run once per scene. InitChallengesTimer differs: it is called at the
 * opening and after each completed level, and guards itself against a second start.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>What the steps of the creation do.</summary>
public sealed partial class MainScene
{
    /// <summary>
    /// Belongs to the scene: started by InitChallengesTimer, and disposed in Destroyed so that its
    /// callback doesn't outlive the board it updates.
    /// </summary>
    readonly IndividualTimer challengesTimer = new();

    protected override void Destroyed() => challengesTimer.Dispose();

    /// <summary>One that was left in the middle begins again, on a field that is as new.</summary>
    void PrepareFirstTutorial()
    {
        // The tutorials get the board and the lock callback first, since the checks and the
        // preparation below belong to the same tutorial.
        tutorials.SetupInstance(gameplay, LockUI);
        if (FTUEFirstController.CanStartForced()) ForgetFirstLevel();
        FTUEFirstController.PrepareForFTUEStart();
    }

    void ForgetFirstLevel()
    {
        // The saved board, the goals, the energy and the experience are reset together, so that
        // the level doesn't begin with half of its old progress. With no current level, the loop
        // over the goals does nothing.
        gameplay.gameState.gameStateSave.ResetSave();
        foreach (var goal in GameState.CurrentLevel?.goals ?? []) goal.Completed = false;
        ProfileStorage.ClearEnergy();
        // The line above changes the stored energy only, so listeners are told the new number
        // here.
        CurrencyManager.instance.energySystem.SendUpdateEvent(ProfileStorage.numEnergy);
        ProfileStorage.numExp = ProfileStorage.earnedExp = 0;
        gameplay.rewardsBox.ResetToDefaultRewards();
        DataStorage.Save(false);
        if (FTUEFirstController.FTUEFirstIsReady()) MakeRoomForRewards();
    }

    /// <summary>Unless the server has sent a field of its own.</summary>
    static void MakeRoomForRewards()
    {
        var (pack, season) = (ResourcesPack.instance, GameState.currentSeason);
        // Swaps the field only if the season still uses the one that the pack has for season 0 and
        // the pack also contains the tutorial's field. Otherwise the season keeps what it has.
        if (season.Field == pack.FindField(FieldGroup.CreateSeasons(0)) && pack.FindField(FTUEFirst.Field) is { } field) season.ImportFieldRemote(field);
    }

    void ChooseSeasons()
    {
        seasons.SetSeasonsConfig(ResourcesPack.instance.seasonsConfig);
        seasons.Init(ResourcesPack.instance);
        seasons.onSeasonSelected += ChooseSeason;
        menu.Background.SetupEpisodeArt(GameState.CurrentEpisode?.keyart);
        menu.Home.AddSign(seasons.mainMenuButton.Node);
        gameplay.gameState.CompleteSeasonEvent += UnlockSeasons;
        // The event reports only later changes, so the present state is applied once by hand.
        UnlockSeasons(GameState.seasonsUnlocked);
    }

    /// <summary>At the board there is only room for a button that leads somewhere.</summary>
    void UnlockSeasons(bool areUnlocked)
    {
        seasons.SetEnabledState(areUnlocked);
        // The parent check keeps the button from being added twice when the seasons are reported
        // as unlocked again.
        if (areUnlocked && seasons.gameplayButton.Node.Parent is null) gameplay.bottomRow.AddSign(seasons.gameplayButton.Node);
    }

    void CheerTheHedgehogUp()
    {
        EnergySystem.onRefillEnergy += gameplay.mascot.StartThumbsUp;
        CurrencyManager.instance.energySystem.onEnergyUpdated += gameplay.mascot.SetEnergyState;
    }

    /// <summary>There is nothing yet to buy gems and coins with.</summary>
    static void ExplainShortages()
    {
        CurrencyManager.instance.gemsSystem.onNotEnoughGems += static (_, complete, notes, _) =>
        {
            UIPoppingAlert.ShowText(Stage.Current.Pointer.Position, notes.Length > 0 ? notes : MergeLocalization.GetLocalization("ui_top_up_description_buy_item"));
            // Nothing can be bought here, so the request is answered with false at once and
            // whoever asked isn't left waiting.
            complete(false);
        };
        CurrencyManager.instance.coinsSystem.onNotEnoughCoins += static () => UIPoppingAlert.ShowMessage(Stage.Current.Pointer.Position, AlertType.notEnoughCoins);
    }

    /// <summary>Tutorials come before all other windows of the same moment.</summary>
    void RegisterWindows()
    {
        ModalWindowsPriorityManager.InitWindowsPriority();
        tutorials.SetupPriorityWindows();
        // Registered during the creation, because the opening triggers AppStart and the listener
        // has to be there by then.
        ModalWindowsPriorityManager.AddListener(newEpisode, ModalWindowsTriggerType.AppStart);
    }

    /// <summary>Seasons that are over get new orders each day.</summary>
    void InitChallengesTimer()
    {
        // Returns while the seasons are locked, so a level that unlocks them can start the timer
        // through its own call. Once the timer runs, further calls change nothing.
        if (!GameState.seasonsUnlocked || challengesTimer.IsInit) return;
        challengesTimer.Init("challenges_timer", gameplay.orders.ShowTimeLeft, () =>
        {
            seasons.RecalculateChallenges();
            // The challenges are recalculated in any state, but the goals shown are replaced only
            // while the board is in its main state.
            if (GameplayInterfaceManager.state is not GameplayInterfaceState.Main) return;
            gameplay.goalsController.SetCurrentGoals(gameplay.gameState.GetGoals());
            gameplay.goalsController.UpdateGoals(false);
        });
    }
}
