using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The panel below the board that describes the selected item and offers its actions.</summary>
public sealed partial class InfoWindow : Component
{
    /// <summary>The room for a description beside one button, and beside two.</summary>
    public static readonly Vector2 DESCRIPTION_WIDTH_ONE_BUTTON = new(700, 100), DESCRIPTION_WIDTH_TWO_BUTTONS = new(495, 100);

    InfoPopupInit? infoPopup;
    ItemData? undoItemData;
    LockUIFlags currentLockUIState;
    bool shown;

    /// <summary>Raised when the player opens the information popup from the panel.</summary>
    public event Action? onInfoButtonPressed;

    /// <summary>Raised when the player has skipped or shortened a timer.</summary>
    public event Action? onSpeedUp;

    public event Action<IInfoWindowState>? onStateChanged;

    /// <summary>Called when the shown item is cleared, which makes a sale final.</summary>
    public Action? onReset { get; set; }

    public IInfoWindowState? currentState { get; private set; }

    public Item? currentItem { get; private set; }

    /// <param name="undo">Takes the last sale back.</param>
    /// <param name="needToShowBubbledDropsForRV">Whether an ad may free a bubble of that price.</param>
    /// <param name="selectHandler">Selects an item, which comes back through <see cref="SetItem"/>.</param>
    /// <param name="unlockItem">Opens a lock for gems.</param>
    /// <param name="bubbleUnlock">Frees an item: for gems, or for an ad that was watched.</param>
    public void Init(
        Action undo,
        Func<int, bool> needToShowBubbledDropsForRV,
        GameState gameState,
        Action<Item> sellItem,
        Action<Item> selectHandler,
        Action<Item> unlockItem,
        Action<Cell?> onBubbleTimerEnd,
        Action<Item, bool> bubbleUnlock,
        InfoPopupInit infoPopup)
    {
        this.infoPopup = infoPopup;
        stateItem.Init(Sell, gameState.ItIsHighestLevelContainerOrPart);
        stateLocked.Init(unlockItem);
        stateBubble.Init(onBubbleTimerEnd, bubbleUnlock, needToShowBubbledDropsForRV, gameState);
        stateSpeedup.Init(() => onSpeedUp?.Invoke(), () => SetItem(currentItem));
        stateChest.Init(SelectAnew, Sell);
        stateUndo.Init(undo);
        chargeableContainer.Init(infoPopup.ShowInfoForCurrentEpisode);
        infoButton.OnClick = PressInfoButton;
        MergeLocalization.onLocaleChanged += UpdateLocalization;
        strip.Active = false;
        nextState = stateNothing;
        SwitchStateVisibility();

        void Sell(Item item)
        {
            ChangeState(stateUndo, item);
            sellItem(item);
        }

        void SelectAnew(Item item)
        {
            currentItem = null;
            selectHandler(item);
        }
    }

    /// <summary>Shows an item, or the empty state.</summary>
    public void SetItem(Item? item)
    {
        if (item is null) SetNothingState();
        else if (ChooseState(item) is { } state)
        {
            var forceUpdate = item is ItemFiniteContainer && (state == stateChest || state == stateSpeedup);
            ChangeState(state, item, forceUpdate);
        }
    }

    public void SetNothingState()
    {
        Reset();
        ChangeState(stateNothing, null);
    }

    /// <summary>Clears the panel when the item is deselected.</summary>
    public void Reset()
    {
        currentItem?.Unselect();
        currentItem = null;
        onReset?.Invoke();
    }

    /// <summary>Makes the last sale final.</summary>
    public void ResetUndoState()
    {
        if (currentState == stateUndo) SetNothingState();
    }

    public void OnUndoItemDataChanged(ItemData itemData) => undoItemData = itemData;

    public void Show(Action? callback = null)
    {
        if (!Node.IsLive || shown) return;
        shown = strip.Active = true;
        TakeInput(currentLockUIState is not LockUIFlags.All);
        presenter.Show(callback);
        nextState = currentState ?? stateNothing;
        SwitchStateVisibility();
        currentState!.Animate(1, true);
    }

    public void Hide(Action? callback = null)
    {
        if (!shown) return;
        shown = false;
        TakeInput(false);
        presenter.Hide(() =>
        {
            nextState = stateNothing;
            SwitchStateVisibility();
            callback?.Invoke();
            strip.Active = false;
        });
    }

    /// <param name="flags">All that is locked now.</param>
    public void SetInteractable(LockUIFlags flags, bool interact)
    {
        currentLockUIState = flags;
        TakeInput(interact && flags is not LockUIFlags.All);
    }

    /// <summary>Locks the info button until another item or state is shown.</summary>
    public void LockInfoBtn(bool locked) => infoButton.Interactable = !locked;

    protected override void Destroyed() => MergeLocalization.onLocaleChanged -= UpdateLocalization;

    /// <summary>The state for an item; null to keep the current one.</summary>
    IInfoWindowState? ChooseState(Item item)
    {
        if (item.isLocked) return stateLocked;
        if (item.isItBubble) return stateBubble;
        switch (item.itemData.itemType)
        {
            case ItemType.simple or ItemType.rewardsBox or ItemType.targetBooster:
                return stateItem;
            case ItemType.container or ItemType.autoSpawnContainer or ItemType.containerPredictable:
                return IsRunningOut(item) ? stateSpeedup : stateItem;
            case ItemType.consumable:
                return stateConsumable;
            case ItemType.finiteContainer or ItemType.stimulusChest or ItemType.finiteContainerPredictable:
                return item is not ItemFiniteContainer chest ? null : chest is { currentTimeToOpen: > 0, openInProgress: true } ? stateSpeedup : stateChest;
            case ItemType.boxed:
                return null;
            case ItemType.chargeContainer or ItemType.energyGenerator or ItemType.chargeContainerPredictable:
                return item is ItemChargeableContainer { cooldownInProgress: true } ? stateSpeedup : chargeableContainer;
            default:
                throw new ArgumentOutOfRangeException(nameof(item), item.itemData.itemType, $"The panel knows nothing of the kind of '{item.GetItemCode()}'.");
        }
    }

    /// <summary>Whether the container is empty, or will be after the tap that has just selected it.</summary>
    bool IsRunningOut(Item item) => item is ItemContainer container
        && (container.itemsReadyToSpawn == 0 || (container.itemsReadyToSpawn == 1 && container.selected && currentState != stateSpeedup));

    void PressInfoButton()
    {
        if (currentItem is null)
        {
            DebugEx.LogError(LogModule.GameState, "Can't show info for null item");
            return;
        }

        // A sold item has left the board, and its pooled view may already show another item.
        if (currentState == stateUndo && undoItemData is not null) infoPopup?.ShowInfoForFieldItem(undoItemData.activeData);
        else if (!currentItem.isInited) return; // The item has merged since the press.
        else if (currentItem is ItemChargeableContainer container) infoPopup?.ShowInfoForChargeableContainer(container.activeData, container.fillData);
        else infoPopup?.ShowInfoForFieldItem(currentItem.activeData);
        onInfoButtonPressed?.Invoke();
    }

    void UpdateLocalization()
    {
        if (currentItem is not null || currentState == stateNothing) currentState?.Show(currentItem);
    }
}
