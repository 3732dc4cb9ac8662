using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>A tutorial that queues among the priority windows and takes over the player's input.</summary>
public abstract class TutorialWindow : FTUEController, IPriorityWindow
{
    protected const LockUIFlags AllButCustomers = LockUIFlags.All & ~LockUIFlags.GoalsSmallWindow & ~LockUIFlags.OrderReadyPopup;

    Action<ModalWindowsTriggerType>? windowHide;
    ModalWindowsTriggerType currentTriggerType;

    /// <summary>Whether it is the active tutorial.</summary>
    public bool IsRunning => Manager.activeFtue == ftueType;

    /// <summary>Whether the hedgehog stands where the information panel is.</summary>
    protected virtual bool HidesInformation => false;

    public abstract ModalWindows GetID(ModalWindowsTriggerType triggerType);

    public abstract bool IsReadyToShow(ModalWindowsTriggerType triggerType);

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        currentTriggerType = triggerType;
        Begin();
        ShowFirstStep();
    }

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => windowHide = onHide;

    /// <summary>Shows it without the queue, if it is ready.</summary>
    protected bool TryShow()
    {
        if (!IsReadyToShow(ModalWindowsTriggerType.None)) return false;
        ShowWindow(ModalWindowsTriggerType.None);
        return true;
    }

    protected abstract void ShowFirstStep();

    /// <summary>Makes it the active tutorial.</summary>
    protected void Begin()
    {
        if (!IsRunning) Manager.StartFtue(ftueType);
        Manager.MarkRunning(this);
        if (!HidesInformation) return;
        Gameplay.mascot.Hide();
        Fade(Gameplay.Information, 0);
    }

    /// <summary>Unlocks the interface and lets the next window open.</summary>
    protected void Release()
    {
        if (!IsRunning) return;
        Manager.HideGuide();
        if (GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay) Gameplay.mascot.Show();
        if (HidesInformation) Fade(Gameplay.Information, 1);
        Scene.Board.UnlockAllCells();
        LockUI(LockUIFlags.None);
        Manager.CompleteFtue(ftueType);
        Manager.MarkCompleted(this);
        var trigger = currentTriggerType;
        currentTriggerType = ModalWindowsTriggerType.None;
        if (trigger is not ModalWindowsTriggerType.None) windowHide?.Invoke(trigger);
        FTUERewardsBox.TryActivate();
    }

    protected void Say(string key, FTUESpeechBubblePosition position = FTUESpeechBubblePosition.PosBottom) =>
        Manager.Speech.Say(MergeLocalization.Localized(key), position);

    /// <summary>Restricts input to dragging one item onto another.</summary>
    protected void GuideMerge(Cell from, Cell to)
    {
        GuideDragTo(from, to.Node);
        Scene.Board.SetActiveCells([from.coordinates, to.coordinates]);
    }

    /// <summary>Restricts input to dragging an item to a target beside the board.</summary>
    protected void GuideDragTo(Cell from, Node target)
    {
        LeaveCells(from.coordinates);
        Manager.Light.Show(from.Node, target);
        Manager.Hand.Drag(from.Node, target);
    }

    /// <summary>Restricts input to tapping an item.</summary>
    protected void GuideTap(Cell cell)
    {
        GuideTap(cell.Node);
        LeaveCells(cell.coordinates);
    }

    /// <summary>Restricts input to tapping a target beside the board.</summary>
    protected void GuideTap(Node target)
    {
        LeaveCells();
        Manager.Light.Show(target);
        Manager.Hand.Tap(target);
    }

    /// <summary>Blocks all input on the board.</summary>
    protected void BlockBoard(Node target)
    {
        LeaveCells();
        Manager.Light.Show(target);
        Manager.Hand.Point(target);
    }

    protected void LockUI(LockUIFlags flags)
    {
        DebugEx.Log(LogModule.FTUE, $"[FTUEController] Locking UI: {flags}");
        Scene.Locks.LockUI(flags);
    }

    protected static void Fade(Node target, float opacity) => target.GetOrAdd<Group>().FadeTo(opacity, 0.6f);

    /// <summary>Lets only these cells take input.</summary>
    protected void LeaveCells(params Int2[] cells)
    {
        Scene.Board.SetSelectableCells(cells);
        Scene.Board.SetActiveCells(cells);
    }
}
