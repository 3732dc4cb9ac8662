/*
 * Attaches the rules to an item by subscribing to the callbacks that its runtime type offers. Wire
 * picks the handlers; later the item triggers them, and they lead to Spawn for a drop, UseUp for a
 * finished container or Consume for a consumable. They rely on state that Setup assigns, such as
 * resetInfoWindow and LimitedChestOpening, so Setup must run before items are wired.
 */
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Platform;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Connects each kind of item to the rules.</summary>
public sealed partial class GameState
{
    const float BoosterDelay = 1;

    /// <param name="layer">The item's layer, which is also used for the items that it drops.</param>
    void Wire(Item item, Node layer, bool runtime)
    {
        // The first matching case wins. ItemStimulusChest is also an ItemFiniteContainer, so its
        // case has to stay above the general one. A type without a case gets no handlers.
        switch (item)
        {
            case ItemAutoSpawnContainer container:
                container.onSpawnItem += (data, cell) => Spawn(item, layer, data, cell);
                break;
            case ItemContainer container:
                container.onSpawnItem += (data, cell) =>
                {
                    Spawn(item, layer, data, cell);
                    Log.Guard(FTUEFirstController.TryCallAfterSpawnItem, nameof(FTUEFirstController));
                    EventResourceOver.CheckContainersCharge(container, fieldItems);
                };
                break;
            case ItemChargeableContainer container:
                // The cell is read when the callback runs, not now, so that the window follows a
                // container that has moved since.
                container.containerIsEmpty = () => fakeSelectInfoWindow(container.Cell);
                container.onSpawnItem += (data, cell) => Spawn(item, layer, data, cell);
                container.onDestroy += (data, cell) => UseUp(item, layer, data, cell);
                break;
            case ItemConsumable consumable:
                consumable.onConsumption += _ => Consume(consumable);
                consumable.IsRechargeNeeded = () => WaitingContainers.Any();
                break;
            case ItemStimulusChest chest:
                FillStimulusChest(chest);
                SetupFiniteContainer(runtime, layer, chest);
                break;
            case ItemFiniteContainer container:
                SetupFiniteContainer(runtime, layer, container);
                break;
        }
    }

    void SetupFiniteContainer(bool runtime, Node layer, ItemFiniteContainer container)
    {
        container.dropItem += (data, cell) =>
        {
            Spawn(container, layer, data, cell);
            EventResourceOver.CheckContainersCharge(container, fieldItems);
        };
        container.onDestroy += (data, cell) => UseUp(container, layer, data, cell);
        container.checkIfOpeningIsLimited = LimitedChestOpening.CheckIfOpeningIsLimited;
        container.SetAnimationCallBack(LimitedChestOpening.RefreshOpenAnimation);
        LimitedChestOpening.RefreshOpenAnimation();
        if (runtime && container.itemData.timeToUnlock > 0) ConditionalNotificationChestMissed.TryEnqueue(container.Cell?.coordinates);
    }

    /// <summary>Fills the chest for the episode in which it was won, not the current one.</summary>
    void FillStimulusChest(ItemStimulusChest chest)
    {
        // The possible drops come from the first item of the chain, whatever the order of this
        // chest; only the episode is the chest's own. If that item is missing, the chest keeps its
        // group and drop as they were.
        if (FindChain(ItemPack.StimulusChest)?.GetItemAt(0) is not { currentItemData: var first }) return;
        var episode = chest.itemData.stimulusChestEpisode;
        chest.runtimeFieldGroup = ItemStimulusChest.ConvertEpisodeToFieldType(episode);
        chest.SetStimulusChestDrop(first.stimulusItems ?? [], episode);
    }

    /// <summary>Spawns a container's drop onto a cell.</summary>
    void Spawn(Item source, Node layer, ItemData? data, Cell cell)
    {
        Create(data, cell, layer, source.Cell?.Node.WorldPosition);
        SoundController.PlaySound(Tracks.ItemSpawned);
    }

    /// <summary>Removes a container that has nothing left, and puts what it leaves behind into its place.</summary>
    void UseUp(Item container, Node layer, ItemData? data, Cell? cell)
    {
        SoundController.PlaySound(Tracks.ContainerUsedUp);
        resetInfoWindow.Raise();
        // Read before the removal, which gives the view back to the pool. Removing before creating
        // also frees the cell for what is left behind.
        var position = container.Node.WorldPosition;
        RemoveAndClearCell(container);
        if (data is null || cell is null)
        {
            FTUERewardsBox.TryActivate();
            return;
        }

        Create(data, cell, layer, position);
    }

    void Consume(ItemConsumable consumable)
    {
        // The recharge runs before the removal, while the booster still has its coordinates on the
        // field. Other types have no effect here beyond the sound, the window reset and their
        // removal.
        if (consumable.consumableType is ConsumableType.rechargeBooster)
        {
            RechargeAllFieldContainers(consumable.coordinates, consumable.consumableValue, BoosterDelay);
        }

        SoundController.PlaySound(Tracks.Consumed);
        resetInfoWindow.Raise();
        RemoveAndClearCell(consumable);
        FTUERewardsBox.TryActivate();
    }

    /// <summary>Starts the tutorial for the first chest that has an opening timer.</summary>
    static void ShowFirstChest(Item item)
    {
        if (!FTUEChestUnlock.NotCompleted || item.Cell is not { } cell || item is not ItemFiniteContainer { itemData.timeToUnlock: > 0 }) return;
        // The position is handed over before the trigger, so that the tutorial already knows the
        // chest when it is called up.
        FTUEChestUnlock.SetChestPosition(cell.coordinates);
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.GotTimedChestOnField);
    }
}
