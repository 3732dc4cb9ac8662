using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>The base of tutorials: they queue among the priority windows and guide the player's input.</summary>
public abstract class FTUEController(FTUEManager manager) : IPriorityWindow
{
    protected const LockUIFlags AllButCustomers = LockUIFlags.All & ~LockUIFlags.GoalsSmallWindow;

    Action<ModalWindowsTriggerType>? windowHide;
    ModalWindowsTriggerType currentTriggerType;

    public abstract EnumFtue ftueType { get; }

    public bool IsOn => manager.IsFtueOn(ftueType);

    /// <summary>Whether it is the active tutorial.</summary>
    protected bool IsRunning => manager.activeFtue == ftueType;

    protected FTUEManager Manager => manager;

    public abstract ModalWindows GetID(ModalWindowsTriggerType triggerType);

    public abstract bool IsReadyToShow(ModalWindowsTriggerType triggerType);

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        currentTriggerType = triggerType;
        Begin();
        ShowFirstStep();
    }

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => windowHide = onHide;

    protected abstract void ShowFirstStep();

    /// <summary>Starts the tutorial and shows the mascot over the information panel.</summary>
    protected void Begin()
    {
        if (!IsRunning) manager.StartFtue(ftueType);
        manager.Scene.mascot.Hide();
        Fade(manager.Scene.Information, 0);
    }

    /// <summary>Unlocks the interface and lets the next window open.</summary>
    protected void Release()
    {
        if (!IsRunning) return;
        manager.HideHand();
        manager.Speech.Hide();
        manager.Scene.mascot.Show();
        Fade(manager.Scene.Information, 1);
        manager.Scene.board.UnlockAllCells();
        LockUI(LockUIFlags.None);
        manager.CompleteFtue(ftueType);
        var trigger = currentTriggerType;
        currentTriggerType = ModalWindowsTriggerType.None;
        if (trigger is not ModalWindowsTriggerType.None) windowHide?.Invoke(trigger);
    }

    protected void Say(string key, FTUESpeechBubblePosition position = FTUESpeechBubblePosition.PosBottom) =>
        manager.Speech.Say(MergeLocalization.Localized(key), position);

    /// <summary>Restricts input to dragging one item onto another.</summary>
    protected void GuideMerge(Cell from, Cell to)
    {
        GuideDragTo(from, to.Node);
        manager.Scene.board.SetActiveCells([from.coordinates, to.coordinates]);
    }

    /// <summary>Restricts input to dragging an item to a target beside the board.</summary>
    protected void GuideDragTo(Cell from, Node place)
    {
        Leave(from.coordinates);
        manager.Light.Show(from.Node, place);
        manager.Hand.Drag(from.Node, place);
    }

    /// <summary>Restricts input to tapping an item.</summary>
    protected void GuideTap(Cell cell)
    {
        GuideTap(cell.Node);
        Leave(cell.coordinates);
    }

    /// <summary>Restricts input to tapping a target beside the board.</summary>
    protected void GuideTap(Node place)
    {
        Leave();
        manager.Light.Show(place);
        manager.Hand.Tap(place);
    }

    /// <summary>Blocks all input on the board.</summary>
    protected void BlockBoard(Node place)
    {
        Leave();
        manager.Light.Show(place);
        manager.Hand.Point(place);
    }

    protected void LockUI(LockUIFlags flags)
    {
        DebugEx.Log(LogModule.FTUE, $"[FTUEController] Locking UI: {flags}");
        manager.LockUI(flags);
    }

    protected static void Fade(Node place, float opacity) => place.GetOrAdd<Group>().FadeTo(opacity, 0.6f);

    protected static void SendStepComplete(string prefix, int stepId) =>
        AnalyticsHub.SendEvent("ftue_step_complete", new Dictionary<string, object> { ["step_id"] = $"{prefix}{stepId}" });

    void Leave(params Int2[] cells)
    {
        manager.Scene.board.SetSelectableCells(cells);
        manager.Scene.board.SetActiveCells(cells);
    }
}
