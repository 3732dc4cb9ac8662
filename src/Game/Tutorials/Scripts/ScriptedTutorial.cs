using Kestova.Game.Board;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>
/// A tutorial that is written as one routine of steps. Each step watches the game for its own end, so the views that it leads through
/// need no hooks. Everything but a step's target is locked, and unlocked again however the routine ends.
/// </summary>
/// <param name="stepPrefix">Begins the names under which its steps are reported; none to report nothing.</param>
public abstract partial class ScriptedTutorial(EnumFtue type, ModalWindows window, string? stepPrefix = null) : TutorialWindow
{
    /// <summary>The seconds for which the move that has triggered it may go on.</summary>
    const float Delay = 0.3f;

    Routine? script;
    UIPopup? keptPopup;

    public sealed override EnumFtue ftueType => type;

    /// <summary>Whether it is switched on, and runs or is yet to come.</summary>
    public bool IsPending => IsOn && (IsRunning || !IsDone);

    /// <summary>The number of the step that is shown, from 1; 0 before the first and after the last.</summary>
    public int CurrentStep { get; private set; }

    /// <summary>The saved flag. It is only ever set to true.</summary>
    protected abstract bool IsDone { get; set; }

    /// <summary>Whether the first step already saves it as done, so that it doesn't come again after a restart.</summary>
    protected virtual bool IsSavedAtStart => true;

    /// <summary>The step that is reported for a player who has found the way alone; 0 for none.</summary>
    protected virtual int StepWithoutHand => 0;

    /// <summary>Whether its moment has come. Asked at each of its triggers, and again just before the first step.</summary>
    protected abstract bool IsDue { get; }

    /// <summary>Whether what it explains has ended since it began.</summary>
    protected virtual bool IsOver => false;

    /// <summary>Whether the board is shown and no popup covers it.</summary>
    protected static bool IsAtBoard => GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay && !OpenedPopupTracker.anyPopupsOpened;

    /// <summary>Whether any tab of the village is shown and no popup covers it.</summary>
    protected static bool IsInVillage => GameScreensTranslator.IsInVillage && !OpenedPopupTracker.anyPopupsOpened;

    protected static bool IsAtHome => IsInVillage && GameScreensTranslator.IsMainTab;

    public sealed override ModalWindows GetID(ModalWindowsTriggerType triggerType) => window;

    public sealed override bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        IsPending && !Manager.HasActiveFtue && FTUEFirstController.FTUEIsCompleted && IsDue;

    /// <summary>
    /// Ends it at once, for an action whose consequences must not find the interface locked. One that hasn't begun is saved as done,
    /// since the player has found the way alone.
    /// </summary>
    public void Finish()
    {
        if (!IsPending) return;
        if (Math.Max(CurrentStep, StepWithoutHand) is > 0 and var step) Report(step);
        Conclude();
    }

    /// <summary>The steps. A script that ends before its first step is tried again at the next trigger.</summary>
    protected abstract IEnumerator<Wait> Script();

    /// <summary>Takes back what the script has changed, also when it was given up halfway.</summary>
    protected virtual void CleanUp()
    {
    }

    /// <summary>Called once it is over and the interface is free, unless it was given up.</summary>
    protected virtual void Completed()
    {
    }

    protected virtual void Report(int step)
    {
        if (stepPrefix is not null) SendStepComplete(stepPrefix, step);
    }

    /// <summary>The popup in front, if it is of that type and has finished opening.</summary>
    protected static T? Opened<T>() where T : FramedPopup
    {
        if (!OpenedPopupTracker.anyPopupsOpened) return null;

        // The tracker doesn't know which popup is left when one above it has closed.
        var popup = OpenedPopupTracker.lastOpenedPopup is { } last
            ? last.Get<T>()
            : Stage.Current.Root.AllBelow<T>().LastOrDefault(static popup => popup.IsShown);
        return popup is { IsShown: true, AnimationInProgress: false } ? popup : null;
    }

    /// <summary>Keeps a popup from closing until the tutorial ends, or until it is called with another one or none.</summary>
    protected void KeepOpen(UIPopup? popup)
    {
        keptPopup?.IsKeptOpen = false;
        keptPopup = popup;
        keptPopup?.IsKeptOpen = true;
    }

    protected sealed override void ShowFirstStep()
    {
        LockAllBut(LockUIFlags.None);
        script = Manager.Run(Play());
    }

    IEnumerator<Wait> Play()
    {
        yield return Wait.RealSeconds(Delay);
        while (Scene.Board.dragging) yield return Wait.NextFrame;
        using var steps = Script();
        var hasEnded = !IsDue;
        while (!hasEnded && Advance(steps, ref hasEnded)) yield return steps.Current;
        if (hasEnded && CurrentStep > 0) Conclude();
        else Stop();
    }

    /// <summary>A script that throws must not leave the interface locked.</summary>
    bool Advance(IEnumerator<Wait> steps, ref bool hasEnded)
    {
        try
        {
            hasEnded = !steps.MoveNext();
            return !hasEnded;
        }
        catch (Exception exception)
        {
            Log.Error($"The tutorial {type} failed, and the player goes on without it", exception);
            return false;
        }
    }

    void Conclude()
    {
        SaveAsDone();
        Stop();
        Completed();
    }

    void SaveAsDone()
    {
        IsDone = true;
        DataStorage.Save(false);
    }

    void Stop()
    {
        if (!IsRunning) return;
        script?.Stop();
        CurrentStep = 0;
        wantsOrders = false;
        KeepOpen(null);
        SwitchOff([]);
        Scene.InfoPanel.LockInfoBtn(false);
        (Scene.InfoPanel.currentState as InfoWindowState)?.Unlock();
        Scene.Menu.Home.Mascot.Active = true;
        CleanUp();
        Release();
    }
}
