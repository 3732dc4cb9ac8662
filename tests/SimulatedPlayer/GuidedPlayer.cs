using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.SimulatedPlayer;

/// <summary>
/// Plays the whole game with its tutorials, as a newcomer who follows the hand and makes no move that a tutorial has yet to show.
/// </summary>
public sealed class GuidedPlayer
{
    /// <summary>So many turns in one level mean that the player is stuck.</summary>
    const int MaxTurns = 4000;

    static readonly TimeSpan pace = TimeSpan.FromSeconds(1 / 3d);

    readonly HeadlessHost host;
    readonly PlayerActions actions;
    readonly Strategy strategy;

    /// <summary>It counts as met with its first step, since it may step back before that.</summary>
    ScriptedTutorial? begun;

    public GuidedPlayer(HeadlessGame game)
    {
        host = game.Host;
        actions = new(game, new() { AsShipped = true }) { ClosesPopups = false };
        strategy = new(actions.Scene) { Knows = Knows };
        Tutorials.onFtueStarted += Note;
    }

    /// <summary>The tutorials in the order in which they began; hints are left out.</summary>
    public List<EnumFtue> Met { get; } = [];

    static FTUEManager Tutorials => FTUEManager.instance!;

    /// <summary>A tutorial or a window has led to an activity's field.</summary>
    static bool IsOnAnotherField =>
        GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && GameplayInterfaceManager.state is not GameplayInterfaceState.Main;

    public void PlayUntil(Func<bool> isEnough)
    {
        var (level, turns) = (ProfileStorage.numLevels, 0);
        while (!isEnough())
        {
            (level, turns) = (ProfileStorage.numLevels, level == ProfileStorage.numLevels ? turns + 1 : 0);
            if (turns > MaxTurns) throw new StuckException($"Level {level} doesn't end. {Describe()}");
            TakeTurn();
        }
    }

    string Describe() =>
        $"Tutorial: {Tutorials.activeFtue}; hand: {Tutorials.Hand.Start?.Path}; "
        + $"popup: {OpenedPopupTracker.lastOpenedPopup?.Path}; wanted: {strategy.Missing}; "
        + $"screen: {GameScreensTranslator.CurrentGameScreen}, {GameplayInterfaceManager.state}; energy: {ProfileStorage.numEnergy}";

    void Note(FTUEController tutorial)
    {
        // The first level's tutorials rest and begin again between their steps.
        if (tutorial is ScriptedTutorial scripted) begun = scripted;
        else if (tutorial is TutorialWindow && Met.LastOrDefault() != tutorial.ftueType) Met.Add(tutorial.ftueType);
    }

    bool Knows(Move move) => move switch
    {
        Move.Rise => Met.Contains(EnumFtue.PlayerLevelUp),
        Move.Store or Move.Sell => Met.Contains(EnumFtue.Storage) || actions.Scene.gameState.GetFreeCell() is null,
        Move.Recharge => Met.Contains(EnumFtue.SpeedUp),
        _ => true,
    };

    void TakeTurn()
    {
        if (begun is { CurrentStep: > 0 })
        {
            Met.Add(begun.ftueType);
            begun = null;
        }

        if (FTUEManager.hasActiveFtue && !host.IsLeftAloneInPopup()) host.FollowHand();
        else if (OpenedPopupTracker.anyPopupsOpened) host.Continue();
        else if (GameScreensTranslator.IsInVillage) LeaveVillage();
        else if (IsOnAnotherField) host.Tap(actions.Scene.backButton.Node);
        else if (GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && !actions.Scene.board.IsInputLocked && TryMove()) return;
        host.FastForward(pace);
    }

    /// <summary>A tutorial may have ended on another tab. Chests that the hand has shown before are opened on the way.</summary>
    void LeaveVillage()
    {
        var scene = host.Stage.Root.GetBelow<MainScene>()!.parts;
        var chests = scene.Get<ChestsFeature>().Manager;
        if (!GameScreensTranslator.IsMainTab) host.Tap(scene.Tabs.GetFtuePointer(TabIds.Home));
        else if (chests.starsChest.IsReady && Met.Contains(EnumFtue.MenuChestStar)) host.Tap(chests.starsChest.Node);
        else if (chests.levelChest.IsReady && Met.Contains(EnumFtue.MenuChestLevel)) host.Tap(chests.levelChest.Node);
        else host.Tap(scene.Menu.Home.PlayButton);
    }

    /// <summary>A careful player never fills the board, empties a container or runs out of energy. A newcomer does each of them.</summary>
    Move.TakeOut? Wander()
    {
        var (rules, level) = (actions.Scene.gameState, ProfileStorage.numLevels);
        if (level < 3 || rules.GetFreeCell() is null || ProfileStorage.numEnergy < 1) return null;
        var isCareless = !Met.Contains(EnumFtue.Storage) || FTUEOutOfEnergy.available;
        var container = rules.fieldItems.Find(item => item is ItemContainer { interactable: true, isItBubble: false, hasCapacity: true }
            and not ItemAutoSpawnContainer && (isCareless || (item.itemData.Order >= 5 && !Met.Contains(EnumFtue.SpeedUp))));
        return container is null ? null : new(container);
    }

    bool TryMove()
    {
        // The strategy plans with single energy, and a tutorial leaves it doubled.
        if (ContainerDataStorage.EnergyConsumptionMode is EnergyConsumptionMode.Double) EnergyConsumptionController.SwitchMode();
        if (strategy.IsLevelDone) actions.Scene.orders.ShowGoalsPopup();
        else if (FTUEOutOfEnergy.IsGiftDue) host.Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
        else if ((Wander() ?? strategy.Next()) is not { } move) actions.Wait(strategy.Patience);
        else
        {
            actions.Do(move);
            return true;
        }

        return false;
    }
}
