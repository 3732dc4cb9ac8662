using Kestova.Game.Board;
using Kestova.Game.Platform;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>
/// Leads a new player through the first merges, container and order, on a dedicated field. Only completion is saved: if the game is
/// closed earlier, the tutorial restarts on a fresh field.
/// </summary>
/// <param name="orderStep">The step in which the hand points at the order-ready card.</param>
/// <param name="lastStep">The number under which the end is reported.</param>
public abstract class FirstTutorial(string stepPrefix, int orderStep, int lastStep) : TutorialWindow
{
    PlayerAction awaited;
    int timesLeft;

    /// <summary>False once either version was completed or the player has reached level 2.</summary>
    public bool NotCompleted => IsOn && (IsRunning || (ProfileStorage.numLevels < 2 && !FTUEFirst.IsDone && !FTUEFirstV2.IsDone));

    /// <summary>Whether the order-ready card, which covers the customers, may be shown.</summary>
    internal virtual bool AllowsNews => true;

    /// <summary>Whether the list of orders has to stay open.</summary>
    internal virtual bool KeepsList => false;

    protected int CurrentStep { get; private set; }

    /// <summary>Parts of the interface that stay hidden until they are explained or the tutorial ends.</summary>
    protected virtual Node[] Unexplained => [Gameplay.Information, Gameplay.bottomRow.Node];

    /// <summary>Where the hedgehog stands in this step.</summary>
    protected virtual FTUESpeechBubblePosition Stand => FTUESpeechBubblePosition.PosBottom;

    protected sealed override bool HidesInformation => true;

    public sealed override ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.FTUEFirst;

    public sealed override bool IsReadyToShow(ModalWindowsTriggerType triggerType) => NotCompleted && !Manager.HasActiveFtue;

    internal void Prepare()
    {
        if (!NotCompleted) return;
        LockUI(LockUIFlags.All);
        foreach (var node in Unexplained) node.GetOrAdd<Group>().Opacity = 0;
    }

    /// <param name="coordinates">Where a merge has left its result.</param>
    internal void Continue(PlayerAction action, Int2 coordinates = default)
    {
        if (!IsRunning || action != awaited || --timesLeft > 0) return;
        if (CurrentStep == orderStep) End();
        else TakeStep(CurrentStep + 1, coordinates);
    }

    internal void PointAtOrder(Node pointer)
    {
        if (!IsRunning) return;
        if (CurrentStep < orderStep) TakeStep(orderStep, default);
        Speak("first_5");
        BlockBoard(pointer);
    }

    protected sealed override void ShowFirstStep()
    {
        CurrentStep = 0;
        TakeStep(1, default);
    }

    /// <param name="merged">Where the last merge has left its result.</param>
    protected abstract void ShowStep(int step, Int2 merged);

    /// <summary>Saves the tutorial as completed.</summary>
    protected abstract void Conclude();

    /// <param name="isEitherWay">Whether the player may also drag the second item onto the first.</param>
    protected void Merge(Int2 from, Int2 to, string text, bool isEitherWay = false)
    {
        if (At(from) is { item: { } item } start && At(to) is { item: { } other } end && MergeSuggestionHelper.CanMerge(item.itemData, other.itemData))
        {
            Await(PlayerAction.Merge, text);
            GuideMerge(start, end);
            if (isEitherWay) Scene.Board.SetSelectableCells([from, to]);
        }
        else
        {
            Abort($"the items at {from} and {to} don't merge");
        }
    }

    protected void TakeOut(Int2 coordinates, string text, int times = 1)
    {
        if (At(coordinates) is { item: ItemContainer } cell)
        {
            Await(PlayerAction.TakeOut, text, times);
            Gameplay.board.SelectCell(cell);
            cell.item.Select(false, default);
            GuideTap(cell);
        }
        else
        {
            Abort($"there is no container at {coordinates}");
        }
    }

    private protected void Await(PlayerAction action, string text, int times = 1)
    {
        (awaited, timesLeft) = (action, times);
        Speak(text);
    }

    /// <summary>Aborts a tutorial that can't continue, so that the player isn't stuck.</summary>
    protected void Abort(string reason)
    {
        DebugEx.LogError(LogModule.FTUE, $"The field isn't made for the first tutorial: {reason}. The player goes on without it.");
        End();
    }

    void TakeStep(int step, Int2 merged)
    {
        if (CurrentStep > 0) SendStepComplete(stepPrefix, CurrentStep);
        CurrentStep = step;
        LockUI(LockUIFlags.All);
        if (step == orderStep) WaitForOrder();
        ShowStep(step, merged);
    }

    /// <summary>The player may complete the order before the hand points at it.</summary>
    void WaitForOrder()
    {
        (awaited, timesLeft) = (PlayerAction.Serve, 1);
        Manager.HideHand();
        Gameplay.board.UnlockAllCells();
        LockUI(AllButCustomers);
    }

    void End()
    {
        Conclude();
        DataStorage.Save(false);
        foreach (var node in Unexplained) Fade(node, 1);
        SendStepComplete(stepPrefix, lastStep);
        AnalyticsHub.SendEvent(new EventTutorialCompleted());
        GeneralAchievementsRemote.OnFtuePassed();
        Release();
    }

    void Speak(string text) => Say($"ftue_text_{text}", Stand);
}
