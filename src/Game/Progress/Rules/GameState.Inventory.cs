using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Progress;

/// <summary>How items move between the field and the inventory.</summary>
public sealed partial class GameState
{
    public void ItemToInventory(Item item, int index)
    {
        FTUEStorage.End();
        TimerManager.TakeToInventory(item.id);
        gameStateSave.MoveToInventoryByID(item.id, index, fromField: true);
        fieldItems.Remove(item);
        FTUERewardsBox.TryActivate();
    }

    /// <summary>Adds an inventory item to the field. The board chooses its cell.</summary>
    public void ItemFromInventory(Item item)
    {
        gameStateSave.MoveFromInventoryByID(item.id);
        TimerManager.ForgetInInventory(item.id);
        fieldItems.Add(item);
        (item as IEnergyConsumption)?.OnEnergyConsumptionChanged(ContainerDataStorage.EnergyConsumptionMode);
    }

    public void MoveItemInsideInventory(int itemID, int index) => gameStateSave.MoveToInventoryByID(itemID, index, fromField: false);

    /// <summary>Creates the board view of a stored item, without a cell.</summary>
    public Item? GetItemFromInventory(UIInventoryItem inventoryView)
    {
        var episode = GetInventoryItemSave(inventoryView.ItemID)?.stimulusChestEpisode ?? -1;
        TimerManager.CopyFromInventory(inventoryView.ItemID);
        var item = AddItem(inventoryView.ItemData, false, null, true, topContainer, newObject: false, id: inventoryView.ItemID, episode: episode);
        item?.SetGoalCheck(goalsController.CurrentGoals.Exists(goal => goal.Wants(item.itemData)));
        return item;
    }

    public ItemDataSave? GetInventoryItemSave(int id) => Inventory.Find(item => item.id == id);
}
