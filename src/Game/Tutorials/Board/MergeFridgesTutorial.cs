using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Shows that two containers merge into a better one, with the first two fridges.</summary>
public abstract class MergeFridgesTutorial(EnumFtue type) : ScriptedTutorial(type, ModalWindows.FTUEMergeFridges, "mergefridges_step_")
{
    protected const int Order = 3;

    const string Chain = nameof(ChainType.fridge);

    Item? first, second;

    protected sealed override int StepWithoutHand => 1;

    protected sealed override bool IsDue => IsAtBoard && IsFridge(first, Order) && IsFridge(second, Order);

    protected static bool IsFridge(Item? item, int order) =>
        item is ItemContainer { isAlive: true, interactable: true, isItBubble: false, chainName: Chain, Cell: not null }
        && item.itemData.Order == order;

    /// <param name="other">None to look for an empty one.</param>
    protected void Offer(Item item, Item? other)
    {
        if (!IsPending || IsRunning) return;
        if (Gameplay.receivedItemsController.WasItemReceived(Chain, Order + 1))
        {
            Finish();
            return;
        }

        (first, second) = (item, other ?? Scene.GameState.GetSimilarUnchargedItem(item));
        if (second is not null) ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.GotTwoFridgesOnField);
    }

    protected sealed override IEnumerator<Wait> Script()
    {
        Deselect();
        Scene.Board.constructor.onPointerUp += Unselect;
        yield return Drag(first!.Cell!, second!.Cell!, "ftue_text_merge_fridges_0");
    }

    protected sealed override void CleanUp()
    {
        Scene.Board.constructor.onPointerUp -= Unselect;
        first = second = null;
    }

    /// <summary>A tap on a selected fridge would take something out of it.</summary>
    void Unselect(Cell? cell)
    {
        first?.Unselect();
        second?.Unselect();
    }
}

/// <summary>The version that waits until both fridges are empty.</summary>
public sealed class FTUEMergeFridges() : MergeFridgesTutorial(EnumFtue.MergeFridges)
{
    public static bool NotCompleted => instance is { IsPending: true };

    protected override bool IsDone { get => ProfileStorage.ftueMergeFridgesEnded; set => ProfileStorage.ftueMergeFridgesEnded = value; }

    static FTUEMergeFridges? instance => FTUEManager.Find<FTUEMergeFridges>();

    public static void TryCallTrigger(Item item, Item? second)
    {
        if (IsFridge(item, Order) && item is ItemContainer { hasCapacity: false }) instance?.Offer(item, second);
    }

    public static void CheckAfterMerge()
    {
        if (instance is { CurrentStep: > 0 } tutorial) tutorial.Finish();
    }
}

/// <summary>The version that begins as soon as there are two fridges, and again after a restart until they are merged.</summary>
public sealed class FTUEMergeFridgesV2() : MergeFridgesTutorial(EnumFtue.MergeFridgesV2)
{
    public static bool NotCompleted => instance is { IsPending: true };

    protected override bool IsDone { get => ProfileStorage.ftueMergeFridgesV2Ended; set => ProfileStorage.ftueMergeFridgesV2Ended = value; }

    protected override bool IsSavedAtStart => false;

    static FTUEMergeFridgesV2? instance => FTUEManager.Find<FTUEMergeFridgesV2>();

    public static void TryCallTrigger(Item item, Item? second) => instance?.Offer(item, second);

    /// <summary>Called for a container that is selected, as the result of a merge is.</summary>
    public static void TryComplete(ItemContainer container)
    {
        if (instance is { IsRunning: true } tutorial && IsFridge(container, Order + 1)) tutorial.Finish();
    }
}
