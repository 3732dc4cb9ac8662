using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Points at the card of the second ready order. The card starts it; the queue never does.</summary>
public sealed class FTUELvl1SecondOrder() : ScriptedTutorial(EnumFtue.Lvl1SecondOrder, ModalWindows.ftue_lvl_1_second_order, "lvl_1_second_order_")
{
    const int LEVEL_FTUE = 1;

    Node? button;

    public static bool isCompleted => instance is not { IsPending: true };

    protected override bool IsDone
    {
        get => ProfileStorage.ftueLvl1SecondOrder || ProfileStorage.numLevels > LEVEL_FTUE;
        set => ProfileStorage.ftueLvl1SecondOrder = value;
    }

    protected override bool IsSavedAtStart => false;

    protected override bool IsDue => IsAtBoard && !IsOver;

    protected override bool IsOver => button is not { IsLive: true };

    static FTUELvl1SecondOrder? instance => FTUEManager.Find<FTUELvl1SecondOrder>();

    /// <param name="ftuePointer">The button that completes the order.</param>
    public static void ShowHandOnOrderReadyInterruptiveWindow(Node ftuePointer)
    {
        if (instance is not { IsRunning: false } tutorial) return;
        tutorial.button = ftuePointer;
        tutorial.TryShow();
    }

    /// <summary>Called when the button of a card is pressed.</summary>
    public static void End()
    {
        if (instance is { IsRunning: true } tutorial) tutorial.Finish();
    }

    protected override IEnumerator<Wait> Script()
    {
        yield return Press(button!, null, LockUIFlags.OrderReadyPopup);
    }
}
