using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.Board;

/// <summary>Connects the information panel to the board: shows the selected item and performs the panel's actions.</summary>
public sealed class BoardInformation(GameplayScene scene) : Component
{
    const string WhatGemsAreFor = "ui_top_up_description_unlock_item";

    readonly InfoWindow panel = new();
    readonly InfoPopupInit popup = new();

    static GemsSystem Gems => CurrencyManager.instance.gemsSystem;

    protected override void Created()
    {
        Node.Add(popup);
        scene.Information.Add(new Node("Panel", InfoWindow.Place) { panel });
    }

    /// <summary>Runs once the rest of the scene has been created.</summary>
    protected override void Started()
    {
        popup.Init(scene.receivedItemsController.WasItemReceived, scene.gameState.GetSourceContainers, static (_, _, _) => false);
        panel.Init(
            scene.Undo,
            scene.gameState.bubblesConfig.NeedToShowBubbledDropsForRV,
            scene.gameState,
            scene.Sell,
            panel.SetItem,
            UnlockItem,
            OnBubbleTimerEnd,
            BubbleUnlockItem,
            popup);
        panel.onReset += scene.undoManager.ReleaseSavedID;
        scene.undoManager.OnItemChanged += panel.OnUndoItemDataChanged;
        scene.board.onCellSelected += panel.SetItem;
        panel.Show();
    }

    void UnlockItem(Item item) => Gems.SpendGems(
        item.activeData.GetCostGems(),
        isPaid =>
        {
            if (!isPaid) return;
            Haptic.Play(Haptic.HapticType.Success);
            var unlocked = scene.board.UnlockItem(item);
            panel.SetItem(unlocked);
            unlocked?.Select(false, default);
            scene.board.UpdateMergeHelper();
        },
        MergeLocalization.GetLocalization(WhatGemsAreFor),
        new(EnumNotEnoughTrigger.not_enough_gems_unlock_item, EnumCurrencySink.GF_UnlockItem, EnumCurrencySink.Q_UnlockItem, EnumCurrencySink.W_UnlockItem));

    void BubbleUnlockItem(Item item, bool forRv)
    {
        if (item.id == -1) return;
        if (forRv)
        {
            Free(item, 0, "rv");
            return;
        }

        var cost = scene.gameState.GetBubbleConfig(item.GetItemCode())?.DCost ?? default;
        item.BubblePaused();
        Gems.SpendGems(
            cost,
            isPaid =>
            {
                if (isPaid) Free(item, cost.cost, "hard");
                else item.BubbleUnpaused();
            },
            MergeLocalization.GetLocalization(WhatGemsAreFor),
            new(EnumNotEnoughTrigger.not_enough_gems_unbubble_item, EnumCurrencySink.GF_UnbubbleItem, EnumCurrencySink.Q_UnbubbleItem, EnumCurrencySink.W_UnbubbleItem));
    }

    void Free(Item item, int gems, string currency)
    {
        MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(MTPlayerActionType.BubbleBreak, 0, gems, 0, Stage.Screen.FromWorld(item.Node.WorldPosition), 0.45f));
        Haptic.Play(Haptic.HapticType.Success);
        item.SetActiveBubble(false, 0, null);
        scene.gameState.RemoveBubbleByID(item.id);
        scene.board.FakeSelect(item.Cell);
        scene.goalsController.UpdateGoals(false);
        MergeAnalytics.BubbleDropDisappear(item.itemData, currency);
    }

    /// <summary>What the bubble has left behind takes its place.</summary>
    void OnBubbleTimerEnd(Cell? cell)
    {
        if (cell?.item is { } left)
        {
            left.Select(false, default);
            scene.board.FakeSelect(cell);
        }
        else
        {
            scene.board.HideSelection(resetItem: false);
        }
    }
}
