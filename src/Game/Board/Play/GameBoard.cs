using System.Numerics;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Events;
using Kestova.Game.Progress;

namespace Kestova.Game.Board;

/// <summary>Turns what the player's finger does on the board into moves of the game.</summary>
public sealed class GameBoard : Component
{
    /// <summary>The item whose information is to be shown, or none.</summary>
    public event Action<Item?>? onCellSelected;

    /// <summary>An item went into that slot of the inventory without passing through its bar.</summary>
    public event Action<Item, int>? moveToInventory;

    /// <summary>Asks the inventory's bar whether it takes an item that was let go.</summary>
    public Func<Item, bool>? tryAddForSmallInventory { get; set; }

    public FieldData? CurrentLevelObject { get; private set; }

    public bool dragging { get; private set; }

    public Int2 selectedCellCoordinates { get; private set; }

    public void Init(GameState gameState, ReceivedItemsController receivedItemsController, GoalsController goalsController, ResourcesPack resourcesPack, OpenChestRewardsAndShow openChestRewardsAndShow, StarsChest starsChest, Func<RewardsBox.RewardsBoxData> getMainRewardBoxData) => throw new NotImplementedException();

    public void LoadLevel(FieldData levelToLoad) => throw new NotImplementedException();

    public void LoadLevel(FieldData levelToLoad, string questId, LevelLayout? levelLayout) => throw new NotImplementedException();

    public void StartGame() => throw new NotImplementedException();

    public void HideField(Action? onHide) => throw new NotImplementedException();

    public void AspectRatioApply() => throw new NotImplementedException();

    public void OnPointerDownToCell(Cell? cell) => throw new NotImplementedException();

    public void PointerUp(Cell? cell) => throw new NotImplementedException();

    public void SelectCell(Cell cell) => throw new NotImplementedException();

    public void FakeSelect(Cell cell) => throw new NotImplementedException();

    public void HideSelection(bool resetItem) => throw new NotImplementedException();

    public void UnselectCurrentItem(Item? itemToCheck = null) => throw new NotImplementedException();

    public Cell?[,] GetCells() => throw new NotImplementedException();

    public CreateItemResult CreateFromInventory(UIInventoryItem iItem, int dragInvPos, Vector2 initialPos) => throw new NotImplementedException();

    public void PlaceItemToInventory(Item item, int pos, bool alreadyCreated) => throw new NotImplementedException();

    public void MoveItemInsideInventory(int itemID, int place) => throw new NotImplementedException();

    public Item? UnlockItem(Item item) => throw new NotImplementedException();

    public void SetInputLock(bool isLocked, bool fromTransparentPopup = false, bool skipKillTweens = false) => throw new NotImplementedException();

    public void BreakDrag() => throw new NotImplementedException();

    public void UpdateMergeHelper() => throw new NotImplementedException();

    public void ClearSuggestedMerge() => throw new NotImplementedException();

    public void SetActiveCells(Int2[] positions) => throw new NotImplementedException();

    public void SetSelectableCells(Int2[] positions) => throw new NotImplementedException();

    public void UnlockAllCells() => throw new NotImplementedException();

    public Node? GetCellScreen(Int2 position) => throw new NotImplementedException();
}
