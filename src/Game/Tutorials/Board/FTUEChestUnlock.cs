/*
 * Leads the player from a chest on the board to the button in its panel. SetChestPosition only
 * remembers where the chest is; IsDue and Script look the cell up again through ChestCell. The
 * tutorial finishes through End, whichever chest begins to open.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains the first chest that takes time to open.</summary>
public sealed class FTUEChestUnlock() : ScriptedTutorial(EnumFtue.ChestUnlock, ModalWindows.FTUEChestUnlock, "unlockchest_step_")
{
    /// <summary>
    /// Null until a chest is reported, which keeps IsDue false.
    /// </summary>
    Int2? lastChestPos;

    public static bool NotCompleted => instance is { IsPending: true };

    protected override bool IsDone { get => ProfileStorage.ftueChestOpenEnded; set => ProfileStorage.ftueChestOpenEnded = value; }

    protected override int StepWithoutHand => 2;

    /// <summary>While another chest is opening, this one might refuse to.</summary>
    protected override bool IsDue => IsAtBoard
        && ChestCell?.item is ItemFiniteContainer { interactable: true, isItBubble: false, currentTimeToOpen: > 0 }
        && !Scene.GameState.fieldItems.Exists(static item => item is ItemFiniteContainer { openInProgress: true });

    static FTUEChestUnlock? instance => FTUEManager.Find<FTUEChestUnlock>();

    Cell? ChestCell => lastChestPos is { } position ? At(position) : null;

    public static void SetChestPosition(Int2 chestPos)
    {
        // A running tutorial keeps its position, so a later chest can't replace the one being
        // explained.
        if (instance is { IsRunning: false } tutorial) tutorial.lastChestPos = chestPos;
    }

    /// <summary>Called when any chest begins to open.</summary>
    public static void End() => instance?.Finish();

    protected override IEnumerator<Wait> Script()
    {
        yield return SelectItem(ChestCell!, "ftue_text_chest_unlock_0");
        // Has no end condition of its own here, as End finishes the tutorial.
        yield return PressInPanel(null);
    }
}
