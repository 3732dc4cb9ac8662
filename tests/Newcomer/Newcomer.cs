using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Platform;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.SimulatedPlayer;

namespace Kestova.Newcomer;

/// <summary>
/// A bot that plays like a new player: it follows the tutorial hand, presses green buttons and otherwise fills orders. It may read the
/// scene, but acts only through the mouse.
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

    /// <summary>
    /// Whether the bot is in the middle of a level, with a reward still in the rewards box. A new player level would begin a tutorial in
    /// the village.
    /// </summary>
    public bool IsInTheMiddle =>
        ProfileStorage.numLevels > 1
        && !CurrencyManager.instance.expSystem.levelUpReady
        && scene.goalsController.CurrentGoals.Exists(static order => order.Completed)
        && scene.rewardsBox.hasRewardForCurrentField;

    static bool IsAtBoard =>
        GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay
        && !OpenedPopupTracker.anyPopupsOpened
        && !FTUEManager.hasActiveFtue;

    /// <summary>Plays until the board is shown and the condition is true.</summary>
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

    /// <summary>Returns to the village and confirms the quit dialog there.</summary>
    public IEnumerator<Wait> Leave()
    {
        yield return Wait.For(mouse.Click(scene.backButton.Node));
        yield return Wait.Until(static () => GameScreensTranslator.IsInVillage);
        mouse.PressKey("Escape");
        UIPopupApplicationQuit? question = null;
        yield return Wait.Until(() => (question ??= stage.Root.GetBelow<UIPopupApplicationQuit>()) is { IsShown: true, AnimationInProgress: false });
        yield return Wait.For(mouse.Click(FindButton(question!.Node, Surfaces.Other)!));
    }

    /// <summary>Returns the next action, or null while the game is busy.</summary>
    IEnumerator<Wait>? Next()
    {
        if (FTUEManager.instance?.Hand is { Start: { } from, End: var to }) return to is null ? mouse.Click(from) : mouse.Drag(from, to);
        if (OpenedPopupTracker.anyPopupsOpened) return Continue();
        if (IsAtBoard) return strategy.IsLevelDone ? mouse.Click(scene.orders.Bar) : FillOrders();
        if (!GameScreensTranslator.IsMainTab) return GoBack();
        return stage.Root.GetBelow<HomeTab>() is { } village && FindButton(village.Node, Surfaces.Go) is { } play ? mouse.Click(play) : null;
    }

    /// <summary>A popup has led to another tab.</summary>
    IEnumerator<Wait> GoBack()
    {
        mouse.PressKey("Escape");
        yield return Wait.RealSeconds(1);
    }

    IEnumerator<Wait>? FillOrders()
    {
        if (strategy.Next() is { } move) return Do(move);
        Bored?.Invoke(strategy.Patience);
        return null;
    }

    /// <summary>Advances the topmost popup by its green button or its close button, or else by a tap anywhere.</summary>
    IEnumerator<Wait>? Continue()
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
    /// <param name="kind">The button's panel style, which identifies its purpose.</param>
    static Node? FindButton(Node root, PanelStyle? kind = null) =>
        root.AllBelow<Button>().LastOrDefault(button => button.IsReady && (kind is null || button.Node.Get<Panel>()?.Style == kind))?.Node;
}
