using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;

namespace Kestova.Newcomer;

/// <summary>
/// Plays like somebody who sees the game for the first time: does what the hand of a tutorial shows, presses what is
/// green, and otherwise fills the orders. It may look at the scene, but touches it only with the mouse.
/// </summary>
public sealed class Newcomer(Stage stage, Mouse mouse)
{
    GameplayScene scene = null!;
    Strategy strategy = null!;

    public GameplayScene Scene => scene;

    /// <summary>The seconds between two moves.</summary>
    public double Hesitation { get; init; } = 0.05;

    /// <summary>Called with the time to skip when there is nothing to do on the board.</summary>
    public Action<TimeSpan>? Bored { get; init; }

    /// <summary>Whether it stands in the middle of a level, with something won that still waits in the box.</summary>
    public bool IsInTheMiddle => ProfileStorage.numLevels > 1 && scene.goalsController.CurrentGoals.Exists(static order => order.Completed) && scene.rewardsBox.hasRewardForCurrentField;

    static bool IsAtBoard => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && !OpenedPopupTracker.anyPopupsOpened && !FTUEManager.hasActiveFtue;

    /// <summary>Goes on until it stands at the board and has had enough.</summary>
    public IEnumerator<Wait> Play(Func<bool> isEnough)
    {
        while (stage.Root.GetBelow<GameplayScene>() is null)
        {
            var agree = stage.Root.GetBelow<UIConsentPopup>() is { } question ? FindButton(question.Node, Surfaces.Go) : null;
            yield return agree is null ? Wait.NextFrame : Wait.For(mouse.Click(agree));
        }

        scene = stage.Root.GetBelow<GameplayScene>()!;
        strategy = new(scene);
        while (!IsAtBoard || !isEnough())
        {
            if (Next() is { } action) yield return Wait.For(action);
            yield return Wait.RealSeconds(Hesitation);
        }
    }

    /// <summary>Puts something from the board into the inventory.</summary>
    public IEnumerator<Wait> Store()
    {
        var item = scene.gameState.fieldItems.First(static item => item is { interactable: true, isItBubble: false } and not ItemContainer);
        yield return Wait.For(mouse.Drag(item.Cell!.Node, scene.inventorySmall.Node));
        yield return Wait.Until(() => scene.inventorySmall.Items.Count > 0);
    }

    /// <summary>Goes back to the village and answers there that it really wants to leave.</summary>
    public IEnumerator<Wait> Leave()
    {
        yield return Wait.For(mouse.Click(scene.backButton.Node));
        yield return Wait.Until(static () => GameScreensTranslator.CurrentGameScreen is GameScreen.mainMenu);
        mouse.Strike("Escape");
        UIPopupApplicationQuit? question = null;
        yield return Wait.Until(() => (question ??= stage.Root.GetBelow<UIPopupApplicationQuit>()) is { IsShown: true, AnimationInProgress: false });
        yield return Wait.For(mouse.Click(FindButton(question!.Node, Surfaces.Other)!));
    }

    /// <summary>Nothing while the game is busy with itself.</summary>
    IEnumerator<Wait>? Next()
    {
        if (FTUEManager.instance?.Hand is { Start: { } from, End: var to }) return to is null ? mouse.Click(from) : mouse.Drag(from, to);
        if (OpenedPopupTracker.anyPopupsOpened) return GoOn();
        if (IsAtBoard) return strategy.IsLevelDone ? mouse.Click(scene.orders.Bar) : FillOrders();
        return stage.Root.GetBelow<HomeTab>() is { } village && FindButton(village.Node, Surfaces.Go) is { } play ? mouse.Click(play) : null;
    }

    IEnumerator<Wait>? FillOrders()
    {
        if (strategy.Next() is { } move) return Do(move);
        Bored?.Invoke(strategy.Patience);
        return null;
    }

    /// <summary>In the uppermost popup, green leads on and the cross leads out; where there is neither, a touch anywhere does.</summary>
    IEnumerator<Wait>? GoOn()
    {
        if (stage.Root.AllBelow<UIPopup>().LastOrDefault(static popup => FindButton(popup.Node) is not null) is not { Node: var popup }) return null;
        return mouse.Click(FindButton(popup, Surfaces.Go) ?? FindButton(popup, Surfaces.Close) ?? FindButton(popup)!);
    }

    IEnumerator<Wait> Do(Move move) => move switch
    {
        Move.Merge(var from, var into) => mouse.Drag(from.Cell!.Node, into.Cell!.Node),
        Move.Feed(var from, var into) => mouse.Drag(from.Cell!.Node, into.Cell!.Node),
        Move.TakeOut(var container) => Use(container),
        Move.OpenChest(var chest) => Use(chest),
        Move.Collect(var item) => Use(item),
        Move.Sell(var item) => Use(item, Surfaces.Go),
        Move.Recharge(var container) => Use(container, Surfaces.Paid),
        Move.Store(var item) => mouse.Drag(item.Cell!.Node, scene.inventorySmall.Node),
        Move.Fetch(var item) => mouse.Click(scene.inventorySmall.Items.First(tile => tile.InventoryItem == item).Node, scene.inventorySmall.Node),
        Move.TakeReward => mouse.Click(scene.rewardsBox.Node),
        Move.HandOver => mouse.Click(FindButton(scene.Orders, Surfaces.Go) ?? scene.Orders.GetBelow<GoalsBar>()!.FtuePointer!),
        Move.Rise => mouse.Click(stage.Root.GetBelow<BuyExperiencesBar>()!.Node),
        _ => throw new ArgumentException($"Nobody has shown the newcomer how to {move}."),
    };

    /// <summary>The first touch selects an item, and the next one uses it.</summary>
    IEnumerator<Wait> Use(Item item)
    {
        var cell = item.Cell!.Node;
        if (!item.selected) yield return Wait.For(mouse.Click(cell));
        yield return Wait.For(mouse.Click(cell));
    }

    /// <summary>Selects an item and presses a button below the board, where it is described.</summary>
    IEnumerator<Wait> Use(Item item, PanelStyle kind)
    {
        yield return Wait.For(mouse.Click(item.Cell!.Node));
        if (FindButton(scene.Information, kind) is { } button) yield return Wait.For(mouse.Click(button));
    }

    /// <summary>The uppermost button that can be pressed now.</summary>
    /// <param name="kind">What it is made of, which tells what it is for.</param>
    static Node? FindButton(Node place, PanelStyle? kind = null) =>
        place.AllBelow<Button>().LastOrDefault(button => button.IsReady && (kind is null || button.Node.Get<Panel>()?.Style == kind))?.Node;
}
