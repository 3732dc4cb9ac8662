using Kestova.Game.Board;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains the inventory when a season's board is full for the first time.</summary>
public sealed class FTUEStorage() : ScriptedTutorial(EnumFtue.Storage, ModalWindows.ftue_storage, "storage_step_")
{
    const int START_LEVEL = 3;

    public static bool notCompleted => instance is { IsPending: true };

    protected override bool IsDone { get => ProfileStorage.ftueStorageEnded; set => ProfileStorage.ftueStorageEnded = value; }

    protected override bool IsDue => IsAtBoard
        && ProfileStorage.numLevels >= START_LEVEL
        && GameplayInterfaceManager.currentFieldGroup.Type is FieldGroup.FIELD_TYPE_SEASONS
        && Scene.GameState.CouldStoringHelp
        && Candidate is not null;

    static FTUEStorage? instance => FTUEManager.Find<FTUEStorage>();

    /// <summary>The first of the least valuable items that can be moved.</summary>
    Cell? Candidate => Scene.Board.GetCells().OfType<Cell>()
        .Where(static cell => cell.item is { interactable: true, isItBubble: false, itemData.itemType: ItemType.simple })
        .MinBy(static cell => cell.item!.itemData.Order);

    /// <summary>Called when any item goes into the inventory.</summary>
    public static void End()
    {
        if (instance is { CurrentStep: > 0 } tutorial) tutorial.Finish();
    }

    protected override IEnumerator<Wait> Script()
    {
        Deselect();
        yield return Drag(Candidate!, Gameplay.inventorySmall.GetFtuePointer(), "ftue_text_storage_0", LockUIFlags.InventorySmall);
    }
}
