using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Game.Board;

/// <summary>Sells items and undoes the last sale. A sold item's contents stay stored under its id until the sale is final.</summary>
public sealed class UndoManager
{
    const int Nothing = -1;

    readonly GameState gameState;
    readonly GoalsController goalsController;
    Sale? last;

    /// <summary>Finalizes a sale from the previous session, which can't be undone.</summary>
    public UndoManager(GameState gameState, GoalsController goalsController)
    {
        (this.gameState, this.goalsController) = (gameState, goalsController);
        ReleaseSavedID();
    }

    /// <summary>Raised with what was just sold.</summary>
    public event Action<ItemData>? OnItemChanged;

    static CoinsSystem Coins => CurrencyManager.instance.coinsSystem;

    /// <summary>Sells the item of a cell.</summary>
    public void Save(Cell? targetCell)
    {
        if (targetCell is null)
        {
            DebugEx.LogError(LogModule.GameState, "Undo manager. Can't save NULL cell");
            return;
        }

        if (targetCell.item is not { } item || gameState.RemoveItemDataWithCopy(item) is not { } save)
        {
            DebugEx.LogError(LogModule.GameState, "Undo manager. Can't save NULL item");
            return;
        }

        ReleaseSavedID();
        ProfileStorage.undoID = item.id;
        last = new(targetCell, save, item.itemData, TimerManager.Take(item.id));
        gameState.CellForUndo = targetCell;
        OnItemChanged?.Invoke(last.Item);
        item.ReturnToPool();
        targetCell.SetItem(null);
        var source = new EnumCurrencySourceDataContainer(
            EnumCurrencySource.GF_ItemSold,
            EnumCurrencySource.Q_ItemSold,
            EnumCurrencySource.W_ItemSold,
            GameplayInterfaceManager.state);
        Coins.AddCoins(last.Item.GetCostCoins(), source.sourceType, source.source);
    }

    /// <summary>
    /// Brings the last sold item back and returns its cell. The sale stands if that cell is taken, or if the coins are
    /// spent.
    /// </summary>
    public Cell? Restore()
    {
        if (last is not { } sale || !sale.Cell.isEmpty) return last?.Cell;
        var sink = new CurrencySinkDataContainer(default, EnumCurrencySink.GF_Undo, EnumCurrencySink.Q_Undo, EnumCurrencySink.W_Undo);
        if (!Coins.SpendCoins(sale.Item.GetCostCoins(), sink.sourceType, sink.source)) return sale.Cell;

        last = null;
        gameState.CellForUndo = null;
        TimerManager.PutBack(sale.Save.id, sale.Timer);
        switch (gameState.UndoItem(sale.Save, sale.Item, sale.Cell))
        {
            case ItemContainer container: container.Restore(); break;
            case ItemFiniteContainer container: container.Restore(); break;
            case ItemChargeableContainer container: container.Restore(); break;
        }

        ProfileStorage.undoID = Nothing;
        DataStorage.Save(false);
        goalsController.UpdateGoals(false);
        return sale.Cell;
    }

    /// <summary>Makes the last sale final: what was stored for the sold item is deleted.</summary>
    public void ReleaseSavedID()
    {
        last = null;
        gameState.CellForUndo = null;
        if (ProfileStorage.undoID < 0) return;
        ContainerDataStorage.SetContainerCharges(ProfileStorage.undoID, null);
        ItemChargeableContainer.ResetFillData(ProfileStorage.undoID);
        ProfileStorage.undoID = Nothing;
        DataStorage.Save(false);
    }

    /// <param name="Item">The data from which it is restored.</param>
    /// <param name="Timer">Kept here, since the next start doesn't know from which field the item was sold.</param>
    sealed record Sale(Cell Cell, ItemDataSave Save, ItemData Item, string Timer);
}
