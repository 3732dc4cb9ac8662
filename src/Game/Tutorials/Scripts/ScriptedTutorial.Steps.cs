using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>
/// The steps that a script yields. Each takes the key of what is said, or none for the hand alone, and ends when <c>until</c> holds;
/// without one it lasts until <see cref="Finish"/>.
/// </summary>
public abstract partial class ScriptedTutorial
{
    /// <summary>The seconds for which a step waits for a target that can't be touched, before the tutorial is given up.</summary>
    const float Patience = 6;

    /// <summary>The seconds after which a popup that nobody planned for gets the interface back.</summary>
    const float PopupGrace = 1;

    /// <summary>A target that has been tapped so often without effect won't lead on.</summary>
    const int MaxTaps = 8;

    bool wantsOrders;
    Component[] switchedOff = [];

    /// <summary>The picture of a villager who speaks instead of the hedgehog.</summary>
    protected virtual string? Host => null;

    internal override bool ShowsList => wantsOrders;

    /// <summary>Turns a key into what is said; override it for texts with arguments.</summary>
    protected virtual LocalizedText Localize(string key) => MergeLocalization.Localized(key);

    /// <summary>Has the player press a button, given by itself or by something on it.</summary>
    /// <param name="unlocked">The parts of the interface that have to answer for it.</param>
    protected Wait Press(Node button, string? text, LockUIFlags unlocked = LockUIFlags.None, Func<bool>? until = null) =>
        Press(() => button, text, unlocked, until);

    /// <summary>The same for a button that may be replaced by another during the step.</summary>
    protected Wait Press(Func<Node?> findButton, string? text, LockUIFlags unlocked = LockUIFlags.None, Func<bool>? until = null) =>
        Show(new(() => findButton() is { } button ? button.GetAbove<Button>()?.Node ?? button : null, text, until) { Unlocked = unlocked });

    /// <summary>Has the player go to a tab of the village.</summary>
    protected Wait OpenTab(int tab, string? text) =>
        Press(Scene.Tabs.GetFtuePointer(tab), text, TabsSelector.LockOf(tab), () => Scene.Tabs.CheckCurrentTabID(tab));

    /// <summary>Has the player close a popup.</summary>
    protected Wait Close(FramedPopup popup, string? text)
    {
        KeepOpen(null);
        return Press(popup.GetCloseButton ?? popup.Node, text, LockUIFlags.GoalsPopup | LockUIFlags.ShopPopupClose, () => !popup.IsShown);
    }

    /// <summary>Has the player open the list of the field's orders, whichever popup that is.</summary>
    protected Wait OpenOrders(string? text)
    {
        wantsOrders = true;
        return Press(() => Gameplay.orders.FirstCustomer, text, LockUIFlags.GoalsSmallWindow, static () => Opened<FramedPopup>() is not null);
    }

    protected Wait TakeReward(string? text, Func<bool>? until = null) =>
        Show(new(() => Gameplay.rewardsBox.Node, text, until) { Unlocked = LockUIFlags.RewardBoxButton, IsTap = true });

    /// <summary>Has the player tap an item on the board.</summary>
    protected Wait TapItem(Cell cell, string? text, Func<bool>? until = null) =>
        Show(new(() => cell.Node, text, until) { Cells = [cell.coordinates], IsTap = true });

    /// <summary>Has the player tap an item, until the panel below the board describes it.</summary>
    protected Wait SelectItem(Cell cell, string? text)
    {
        Deselect();
        return TapItem(cell, text, () => Scene.InfoPanel is { IsSwitching: false, currentItem: { } item } && item == cell.item);
    }

    /// <summary>Has the player press the main button of the panel below the board.</summary>
    protected Wait PressInPanel(string? text, Func<bool>? until = null)
    {
        Scene.InfoPanel.LockInfoBtn(true);
        return Press(Scene.InfoPanel.OpenFtuePointer, text, LockUIFlags.InfoWindow, until);
    }

    /// <summary>Has the player open the popup about the selected item.</summary>
    protected Wait OpenInformation(string? text)
    {
        var panel = Scene.InfoPanel;
        panel.currentState?.Lock();
        return Press(panel.infoButtonRectTransform, text, LockUIFlags.InfoWindow, static () => Opened<InfoPopupView>() is not null);
    }

    /// <summary>Has the player drag one item onto another.</summary>
    protected Wait Drag(Cell from, Cell to, string? text, Func<bool>? until = null) =>
        Show(new(() => from.Node, text, until) { End = to.Node, Cells = [from.coordinates, to.coordinates] });

    /// <summary>Has the player drag an item to a place beside the board.</summary>
    protected Wait Drag(Cell from, Node to, string? text, LockUIFlags unlocked, Func<bool>? until = null) =>
        Show(new(() => from.Node, text, until) { End = to, Cells = [from.coordinates], Unlocked = unlocked });

    /// <summary>Says something about a place, until the player taps anywhere.</summary>
    protected Wait Tell(Node target, string text) => Show(new(() => target, text, () => Manager.Speech.WasTapped) { IsRemark = true });

    /// <summary>Waits for the game between two steps, with everything locked.</summary>
    protected Wait Until(Func<bool> condition) => Wait.For(Watch(new(null, null, condition)));

    /// <summary>Counts and reports a step that asks nothing of the player.</summary>
    protected void PassStep() => Report(++CurrentStep);

    /// <summary>Clears the selection, so that the next tap on an item selects it instead of using it.</summary>
    protected void Deselect()
    {
        Scene.Board.UnselectCurrentItem();
        Scene.Board.HideSelection(resetItem: true);
        Scene.InfoPanel.SetNothingState();
    }

    Wait Show(TutorialStep step)
    {
        if (++CurrentStep == 1 && IsSavedAtStart) SaveAsDone();
        return Wait.For(Watch(step));
    }

    /// <summary>Shows the step whenever its target can be touched, and gives up when that doesn't happen or the player has left.</summary>
    IEnumerator<Wait> Watch(TutorialStep step)
    {
        var (isShown, isFree, waited, taps) = (false, false, 0f, 0);
        GameScreen? interruptedOn = null;
        Node? target = null;
        Restrict(step);
        for (; step.Until?.Invoke() is not true; waited += Stage.Current.Clock.UnscaledDelta)
        {
            if (step.Target != target)
            {
                target = step.Target;
                SwitchOff(step.OtherControls);
                if (isShown) Manager.HideGuide();
                isShown = false;
            }

            if (!isShown) step.Reveal();
            if (step.IsReachable != isShown)
            {
                isShown = !isShown;
                if (isShown) Guide(step);
                else Manager.HideGuide();
            }

            var isCovered = !isShown && OpenedPopupTracker.anyPopupsOpened && keptPopup is null && !step.IsInOpenPopup;
            if (isFree != (isCovered && (isFree || waited > PopupGrace)))
            {
                isFree = !isFree;
                if (isFree) LockUI(LockUIFlags.None);
                else Restrict(step);
            }

            if (isShown || isFree) waited = 0;
            if (isShown && step.IsTapped) taps++;

            // A wait between two steps may well see a planned popup close and the screen change.
            var screen = GameScreensTranslator.CurrentGameScreen;
            var isInterrupted = step.FindTarget is null ? isFree : isCovered;
            if (isInterrupted && screen is not GameScreen.openingGameplayInProgress) interruptedOn ??= screen;
            if (IsOver)
            {
                Log.Info($"The tutorial {type} ends in step {CurrentStep}, since what it explains has ended.");
                Stop();
            }
            else if (interruptedOn is not null && interruptedOn != screen)
            {
                Log.Info($"The tutorial {type} ends in step {CurrentStep}, since a popup has led the player away.");
                Stop();
            }
            else if (waited > Patience || taps > MaxTaps)
            {
                DebugEx.LogError(LogModule.FTUE, $"The tutorial {type} is stuck in step {CurrentStep} at '{target?.Path}', and is given up.");
                Stop();
            }

            yield return Wait.NextFrame;
        }

        Manager.HideGuide();
        SwitchOff([]);
        LockAllBut(LockUIFlags.None);
        if (step.FindTarget is not null) Report(CurrentStep);
    }

    /// <summary>Switches these controls off, and those of the last call on again.</summary>
    void SwitchOff(IEnumerable<Component> controls)
    {
        foreach (var control in switchedOff) control.On = true;
        foreach (var control in switchedOff = [.. controls]) control.On = false;
    }

    void Restrict(TutorialStep step) => LockAllBut(step.Unlocked, step.Cells);

    void LockAllBut(LockUIFlags unlocked, params Int2[] cells)
    {
        LockUI((LockUIFlags.All | LockUIFlags.MainMenuScreensScroll) & ~unlocked);
        LeaveCells(cells);
    }

    void Guide(TutorialStep step)
    {
        var target = step.Target!;
        Gameplay.mascot.Hide();
        Scene.Menu.Home.Mascot.Active = false;

        Manager.Light.Show(target, step.End, isInPopup: step is { IsInOpenPopup: true, IsRemark: false });
        if (step.Text is { } text) Manager.Speech.SayBeside(Localize(text), Host, step.IsRemark, target, step.End ?? target);
        if (step.End is { } end) Manager.Hand.Drag(target, end);
        else if (step.IsRemark) Manager.Hand.Point(Manager.Speech.GoOnButton);
        else if (step.IsTap) Manager.Hand.Tap(target);
        else Manager.Hand.Point(target);
    }
}
