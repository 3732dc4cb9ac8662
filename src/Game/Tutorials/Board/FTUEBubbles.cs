using Kestova.Game.Board;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains bubbles with one that is free and doesn't burst. Until then, merges leave no others.</summary>
public sealed class FTUEBubbles() : ScriptedTutorial(EnumFtue.Bubbles, ModalWindows.ftue_bubbles, "bubbles_step_")
{
    const int START_LEVEL = 7;

    Item? bubble;

    public static bool notCompleted => instance is { IsPending: true };

    public static bool inProgress => instance is { IsRunning: true };

    /// <summary>Whether the tutorial is running or would start with the next bubble.</summary>
    public static bool isReadyOrInProgress => inProgress || (notCompleted && ProfileStorage.numLevels >= START_LEVEL
        && !FTUEManager.hasActiveFtue && GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay);

    protected override bool IsDone { get => ProfileStorage.ftueBubbles; set => ProfileStorage.ftueBubbles = value; }

    protected override bool IsDue => IsAtBoard && bubble is { isAlive: true, isItBubble: true, Cell: not null };

    static FTUEBubbles? instance => FTUEManager.Find<FTUEBubbles>();

    /// <summary>Called with the bubble that a merge has left for it.</summary>
    public static void TryStart(Item bubble)
    {
        if (instance is not { IsRunning: false } tutorial) return;
        tutorial.bubble = bubble;
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.FTUEBubbles);
    }

    protected override IEnumerator<Wait> Script()
    {
        bubble!.StopBubbleTimer();
        yield return SelectItem(bubble.Cell!, "ftue_text_bubbles_0");
        yield return PressInPanel("ftue_text_bubbles_1", () => !bubble.isItBubble);
    }
}
