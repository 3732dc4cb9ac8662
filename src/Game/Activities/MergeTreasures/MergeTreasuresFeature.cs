/*
 * Turns what the player does into tickets for the treasure hunt, and keeps the widget, badge and
 * reward window in step with it. Init wires this up by events; the rules lie in the Operator,
 * whose scoreUpdated leads to UpdateViews. Tickets take two steps: AddTickets saves them, then
 * CompleteTasks counts them towards the tasks when they are shown on a board. Those from the shop
 * wait between the two steps until a board appears or the shop closes.
 */
using System.Numerics;
using Kestova.Game.Albums;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Connects the treasure hunt to the main scene. Its views exist only while there is a hunt.</summary>
public sealed class MergeTreasuresFeature : Feature
{
    const float ShopTicketsDelay = 0.2f;

    readonly MTTicketVFXVisualizer tickets = new();
    MergeTreasuresScreens screens = null!;
    MergeTreasuresWidgetView? widget;
    MergeTreasuresBadge? badge;
    MergeTreasuresInterruptiveWindow? window;

    public MergeTreasuresOperator Operator { get; private set; } = null!;

    public void Init()
    {
        var activities = Scene.Get<ActivitiesFeature>().Operator;
        Operator = new(activities, (amount, fromMerge) =>
            Scene.Get<AlbumsInitializer>().GetChestRewardsAndPrepareScreen(amount, SenderAlbumsEvents.SourceOfRewards.MergeTreasures, fromMerge));
        activities.Register(Operator);
        activities.Initialized += UpdateViews;
        Operator.scoreUpdated += UpdateViews;
        Operator.reachedFinalGoal += tasks => Scene.Gameplay.orders.windows.ShowInterruptiveWindow(window = new(tasks));
        Scene.Screens.onShowMainMenu += Operator.MoveOn;

        screens = AddPopup(new MergeTreasuresScreens(Operator, () => Scene.Navigation.Play()));
        ModalWindowsPriorityManager.AddListener(
            screens, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.EnteredHomeTab, ModalWindowsTriggerType.LevelComplete);

        MergeTreasuresPlayerActionsManager.Init();
        MergeTreasuresPlayerActionsManager.gotTickets += OnPlayerAction;
        GameScreensTranslator.onFieldShow += GiveShopEarnedTickets;
        Scene.Get<ShopFeature>().Instantiator.onOnShopPopupClosed += GiveShopEarnedTickets;

        Scene.Overlay.Add(new Node("Tickets", Layout.Fill()) { tickets });
        Scene.Gameplay.introductions.Popup.onShow += () => tickets.SetGrayColor(true);
        Scene.Gameplay.introductions.Popup.onHide += () => tickets.SetGrayColor(false);
    }

    void OnPlayerAction(int amount, MTPlayerAction action)
    {
        // False means that no hunt runs or its grand prize is already won. Shop tickets are saved
        // by now, but stay unshown until GiveShopEarnedTickets.
        if (!Operator.AddTickets(amount, action.type) || action.type is MTPlayerActionType.ShopPurchase) return;

        var position = Stage.Screen.ToWorld(action.itemPosition);
        if (action.type is MTPlayerActionType.Merge) ShowAtItem(position, amount);
        else FlyToWidget(position, amount, action.delay);
    }

    void GiveShopEarnedTickets()
    {
        // The amount is the saved score less the one last shown: 12 saved and 5 shown let 7 fly.
        if (Operator.UnshownTickets is not (> 0 and var amount) || GameScreensTranslator.IsInVillage) return;
        var button = Scene.Get<ShopFeature>().FieldButton;
        FlyToWidget(button.IsLive ? button.WorldCenter : default, amount, ShopTicketsDelay);
    }

    /// <summary>
    /// Counts the tickets right after starting the effect, whereas a flight to the widget takes
    /// CompleteTasks along as a callback.
    /// </summary>
    void ShowAtItem(Vector2 position, int amount)
    {
        tickets.ShowMergeVFX(position, amount);
        Operator.CompleteTasks();
    }

    /// <summary>The fields of jobs and workshops have no widget to fly to.</summary>
    void FlyToWidget(Vector2 position, int amount, float delay)
    {
        if (widget is { isDisplayed: true }) tickets.ShowFlyVFX(position, widget.FlyInPoint, amount, Operator.CompleteTasks, delay);
        else ShowAtItem(position, amount);
    }

    void UpdateViews()
    {
        // A hunt that ends on a board keeps its widget there, since MoveOn clears it away only in
        // the village.
        var isLeftOnBoard = widget is not null && !GameScreensTranslator.IsInVillage;
        if (Operator.CurrentTask is not { } task || !(Operator.IsRunning || Operator.IsGrandPrizeWon || isLeftOnBoard))
        {
            RemoveViews();
            return;
        }

        if (widget is null) Scene.Gameplay.fieldWidgets.AddWidget(widget = new(task, OnWidgetClick));
        else widget.UpdateState(task);
        (badge ??= new(Scene.Badges, Scene.Locks, screens.ShowInProgressScreen)).SetTaskData(task);
        if (window is { Exists: true }) window.UpdateProgressBar(task);
    }

    void RemoveViews()
    {
        // The badge is only hidden, and UpdateViews uses it again. The widget is destroyed, and
        // its field must become null for a new one to be built.
        badge?.Hide();
        if (widget is null) return;
        Scene.Gameplay.fieldWidgets.RemoveWidget(widget);
        widget.Node.Destroy();
        widget = null;
    }

    void OnWidgetClick()
    {
        if (Operator.IsGrandPrizeWon) Operator.ClaimGrandPrize();
        else screens.ShowInProgressScreen();
    }
}
