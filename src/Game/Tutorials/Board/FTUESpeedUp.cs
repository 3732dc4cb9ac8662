using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains that an empty container's wait can be skipped, and skips the first one for free.</summary>
public sealed class FTUESpeedUp() : ScriptedTutorial(EnumFtue.SpeedUp, ModalWindows.FTUESpeedUp, "speedup_step_")
{
    const int FirstLevel = 3, FirstOrder = 5;

    Int2? lastContainerPos;

    public static bool notCompleted => instance is { IsPending: true };

    /// <summary>1 while the hand is on the container, 2 while it is on the button, and otherwise 0.</summary>
    public static int currentProgress => instance?.CurrentStep ?? 0;

    protected override bool IsDone { get => ProfileStorage.ftueSpeedUpEnded; set => ProfileStorage.ftueSpeedUpEnded = value; }

    protected override bool IsDue => IsAtBoard && Container is { hasCapacity: false, speedUpCost: >= 0 };

    static FTUESpeedUp? instance => FTUEManager.Find<FTUESpeedUp>();

    ItemContainer? Container => lastContainerPos is { } position ? At(position)?.item as ItemContainer : null;

    /// <summary>Called when a container is selected or runs empty.</summary>
    public static void TriggerFTUE(ItemType itemType, int order, int charges, Int2 containerPos)
    {
        if (instance is not { IsPending: true, IsRunning: false } tutorial || ProfileStorage.numLevels < FirstLevel) return;
        if (charges > 0 || order < FirstOrder || itemType is not (ItemType.container or ItemType.containerPredictable)) return;
        tutorial.lastContainerPos = containerPos;
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.SpeedUpFtueFridgeEmptied);
    }

    /// <summary>Called when the container in the panel has been recharged.</summary>
    public static void End()
    {
        if (instance is { CurrentStep: > 0 } tutorial) tutorial.Finish();
    }

    protected override IEnumerator<Wait> Script()
    {
        var container = Container!;
        yield return SelectItem(container.Cell!, "ftue_text_speed_up_0");
        yield return PressInPanel(null, () => container.hasCapacity);
    }

    protected override void CleanUp() => (Scene.InfoPanel.currentState as InfoWindowStateSpeedup)?.SetFTUEState(false);
}
