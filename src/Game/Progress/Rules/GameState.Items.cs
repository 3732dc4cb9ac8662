using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Progress;

/// <summary>Adding and removing items.</summary>
public sealed partial class GameState
{
    /// <summary>Creates any item; null if there is no data, or no cell for a new item.</summary>
    /// <param name="runtime">False while a field or the inventory is built.</param>
    /// <param name="container">The layer on which the item is drawn.</param>
    /// <param name="sourcePos">From where in the world it flies in.</param>
    /// <param name="newObject">False for an item that is saved already, under <paramref name="id"/>.</param>
    /// <param name="episode">-1 for the one that is being played.</param>
    public Item? AddItem(
        ItemData? itemData,
        bool isLocked,
        Cell? targetCell,
        bool runtime,
        Node container,
        Vector2? sourcePos = null,
        bool newObject = true,
        int id = -1,
        bool isFtue = false,
        bool isItBubble = false,
        int episode = -1,
        bool createdByMerge = false)
    {
        if (itemData is null)
        {
            DebugEx.LogError(LogModule.GameState, "Can't add null item");
            return null;
        }

        if (newObject && targetCell is null) return null;
        if (Describe(itemData, episode) is not { } data || itemsPool.GetItem(data.activeData.itemType, container) is not { } item) return null;
        item.SetId(newObject ? GetUnicID() : id);
        if (newObject) Save(item.id, data, isLocked, targetCell!.coordinates, isFtue, isItBubble);
        try
        {
            SetUp();
        }
        catch (Exception exception) when (newObject)
        {
            Log.Error($"A new item is saved, but isn't shown as it should be: {data.ChainName} {data.Order}", exception);
        }
        catch (Exception exception)
        {
            Log.Error($"A saved item fails and is left out, but stays in the save: {data.ChainName} {data.Order}", exception);
            fieldItems.Remove(item);
            targetCell?.SetItem(null);
            item.Node.Destroy();
            return null;
        }

        return item;

        void SetUp()
        {
            item.SetupGetFreeCellDelegate(FindNearestFreeCell);
            item.SetupGetFreeCellAroundDelegate(FindFreeAroundCell);
            item.SetCell(targetCell, true);
            if (targetCell is not null)
            {
                targetCell.SetItem(item);
                fieldItems.Add(item);
            }

            item.isFtue = isFtue || !FTUEFirstController.FTUEIsCompleted || FTUEMergeFridgesV2.NotCompleted;
            if (newObject && !isLocked) NoteReceived(data, createdByMerge, runtime);
            item.SetItemData(data);
            item.SetLockedState(isLocked);
            item.TryToStartBackgroundAnimation();
            if (isItBubble) item.SetActiveBubble(true, bubblesConfig.Timer, () => EndBubble(item, container));
            if (isItBubble && !runtime) item.StartBubbleFx();
            Wire(item, container, runtime);
            if (runtime)
            {
                ShowFirstChest(item);
                item.StartSpawnFx(sourcePos);
                goalsController.UpdateGoals(false);
            }

            item.AdaptAnimationForResolution();
            itemAdded.Raise(item);
            (item as IEnergyConsumption)?.OnEnergyConsumptionChanged(ContainerDataStorage.EnergyConsumptionMode);
            CheckForMergeFridgesFtues();
        }
    }

    /// <summary>Removes an item from the game. The caller must clear its cell.</summary>
    /// <param name="mergePos">The world position that it shrinks towards; its own position if null.</param>
    public void RemoveItem(Item item, Vector2? mergePos = null, bool skipAnimation = false)
    {
        if (!item.isAlive) return;
        item.PreDispose();
        gameStateSave.RemoveByID(item.id);
        fieldItems.Remove(item);
        if (skipAnimation) item.ReturnToPool();
        else item.DestroyWithAnim(mergePos ?? item.Node.WorldPosition);
    }

    /// <summary>Clears the board and leaves the save as it is.</summary>
    public void DestroyItemsFromField()
    {
        foreach (var item in fieldItems)
        {
            item.RemoveTweensRoutines();
            (item as ItemRewardsBox)?.ClearRewardEvents();
            item.ReturnToPool();
        }

        foreach (var cell in AllCells) cell.SetItem(null);
        fieldItems.Clear();
    }

    public void ReturnToPoolFieldsItems() => DestroyItemsFromField();

    /// <summary>Replaces a locked item by what was behind the lock.</summary>
    public Item? Unlock(Item item)
    {
        if (!item.isLocked) Report($"Unlocking not locked item! {item.GetItemCode()}");
        var data = item.activeData;
        if (item.Cell is not { } cell || data.chain?.GetItemAt(data.Order) is not { currentItemData: var unlocked })
        {
            DebugEx.LogError(LogModule.GameState, "itemObject = null");
            return null;
        }

        RemoveItem(item);
        TryUnboxing(cell);
        cell.SetItem(null);
        return Create(unlocked, cell);
    }

    /// <summary>Opens the boxes beside a cell.</summary>
    public void TryUnboxing(Cell mergedCell)
    {
        foreach (var side in (ReadOnlySpan<Int2>)[new(-1, 0), new(0, -1), new(0, 1), new(1, 0)])
        {
            if (HasBoxedItemByCoordinates(mergedCell.coordinates + side) is { } cell) Unboxing(cell);
        }
    }

    /// <summary>Opens a box. What was in it is locked.</summary>
    public void Unboxing(Cell cell)
    {
        if (cell.item is not { } box || box.itemData.GetBoxedItem() is not { currentItemData: var data }) return;
        SoundController.PlaySound(Tracks.Unbox);
        RemoveAndClearCell(box);
        if (AddItem(data, true, cell, true, bottomContainer) is not { } item) return;
        item.Node.Scale = default;
        item.Node.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.7f);
    }

    /// <summary>Brings back an item that was sold.</summary>
    public Item? UndoItem(ItemDataSave dataSave, ItemData itemData, Cell cell)
    {
        gameStateSave.SetItemData(dataSave);
        var item = AddItem(itemData, false, cell, true, bottomContainer, newObject: false, id: dataSave.id, episode: dataSave.stimulusChestEpisode);
        return item;
    }

    /// <summary>Removes a sold item from the save and returns its saved data.</summary>
    public ItemDataSave? RemoveItemDataWithCopy(Item item)
    {
        fieldItems.Remove(item);
        FTUERewardsBox.TryActivate();
        return gameStateSave.RemoveItemDataByID(item.id);
    }

    /// <summary>Lets a reward fly from its box onto the board. Returns whether the board has taken it.</summary>
    public bool DropRewardsItem(RewardItemData data, Cell cell, Vector2 sourceAnimationPosition)
    {
        if (FindChain(data.chainName) is not { currentItems: { Length: > 0 } items })
        {
            Report($"A reward of an unknown chain can't be dropped: {data.chainName} {data.order}");
            return false;
        }

        if (data.order >= items.Length) Report("Right order is not implemented");
        var item = items[Math.Clamp(data.order, 0, items.Length - 1)]?.currentItemData;
        if (AddItem(item, false, cell, true, topContainer, sourceAnimationPosition, episode: data.episodeWhenReceived) is null) return false;
        SoundController.PlaySound(Tracks.ItemSpawned);
        return true;
    }

    /// <summary>An id that no item of this field or of the inventory has.</summary>
    public int GetUnicID()
    {
        int id;
        do id = Stage.RandomSource.Range(MIN_ID, MAX_ID);
        while (gameStateSave.field.Exists(item => item.id == id) || Inventory.Exists(item => item.id == id));
        return id;
    }

    /// <summary>Saves where the item stands; false when it isn't saved on this field.</summary>
    public bool ForceUpdateCoordinates(Item item) => gameStateSave.UpdateCoordinates(item, item.coordinates);

    /// <summary>Creates a new item during play.</summary>
    Item? Create(ItemData? data, Cell? cell, Node? layer = null, Vector2? source = null, bool createdByMerge = false) =>
        AddItem(data, data is { locked: true }, cell, true, layer ?? bottomContainer, source, createdByMerge: createdByMerge);

    /// <summary>A copy of the data for one item, including what is behind the lock or in the box.</summary>
    static ItemData? Describe(ItemData source, int episode)
    {
        var data = source.Clone();
        var content = source.itemType is ItemType.boxed ? source.GetBoxedItem()?.currentItemData : source.activeData;
        if (content is null || source.locked && content == source)
        {
            DebugEx.LogError(LogModule.GameState, "Locked object is null");
            return null;
        }

        if (source.locked) data.SetLockedData(content);
        data.lockSprite = content.lockSprite;
        data.chargeData = content.chargeData;
        data.gemsCost = content.gemsCost;
        data.title = content.title;
        data.description = content.description;
        data.remoteSprite = content.remoteSprite ?? data.remoteSprite;
        data.fieldGroup = content.fieldGroup;
        data.isItBubble = false;
        data.stimulusChestEpisode = episode < 0 ? currentEpisodeIndex : episode;
        return data;
    }

    void Save(int id, ItemData data, bool isLocked, Int2 coordinates, bool isFtue, bool isItBubble)
    {
        var kind = data.activeData.itemType;
        DeleteContainerData(id, kind);
        var belongsToTutorial = isFtue || !FTUEFirstController.FTUEIsCompleted;
        gameStateSave.AddItem(
            id, data.Order, isLocked, data.gemsCost, kind, data.ChainName, coordinates,
            belongsToTutorial, isItBubble, data.stimulusChestEpisode);
    }

    /// <summary>Tells the received items of one that the player can use.</summary>
    void NoteReceived(ItemData data, bool createdByMerge, bool runtime)
    {
        var kind = data.activeData.itemType;
        if (kind is ItemType.boxed) return;
        Log.Guard(
            () => receivedItemsController.AddNewItem(
                data.ChainName, data.fieldGroup, data.Order, data.itemCode, kind, createdByMerge, runtime),
            receivedItemsController);
    }

    /// <summary>Removes an item and leaves its cell empty.</summary>
    void RemoveAndClearCell(Item item, Vector2? mergePos = null)
    {
        var cell = item.Cell;
        RemoveItem(item, mergePos);
        if (cell?.item == item) cell.SetItem(null);
    }
}
