using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>The tutorial that leads from a level's last order to the next level.</summary>
public abstract class CompleteLevelTutorial : TutorialWindow
{
    const LockUIFlags Currencies = LockUIFlags.ExpBar | LockUIFlags.EnergyBar | LockUIFlags.CoinsBar | LockUIFlags.GemsBar;

    /// <summary>The tutorial's current stage.</summary>
    protected enum Place
    {
        Nowhere,
        Board,
        List,
        End,
        NextLevel,
    }

    /// <summary>Who is beyond the first level has learnt it, perhaps on another device.</summary>
    public bool notCompleted => IsOn && (IsRunning || (ProfileStorage.numLevels < 2 && Reached < Place.NextLevel));

    /// <summary>Saved across runs.</summary>
    protected abstract Place Reached { get; set; }

    /// <summary>Whether only the last order remains and is ready to complete.</summary>
    protected virtual bool IsLastOrderReady => Orders.HaveLastUncompletedGoal;

    protected sealed override bool HidesInformation => true;

    private protected GoalsPopup Orders => Gameplay.orders.Popup;

    bool IsDue => notCompleted && (IsRunning || !Manager.HasActiveFtue) && FTUEFirstController.FTUEIsCompleted;

    public sealed override ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.FTUECompleteLevel;

    public sealed override bool IsReadyToShow(ModalWindowsTriggerType triggerType) => IsDue && (Orders.CanFinishLevel || Orders.HaveLastUncompletedGoal);

    internal virtual void PointAtCustomer(Node? customer)
    {
        if (customer is not null && !IsRunning) PointAtLastOrder(customer);
    }

    /// <summary>Points at the last order, but only while the player is on the board and can complete it there.</summary>
    internal void PointAtLastOrder(Node order)
    {
        if (!IsDue || GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay) return;
        if (Orders.IsShown || !IsLastOrderReady) return;
        Begin();
        Reached = Place.Board;
        LockUI(AllButCustomers);
        Speak(0, FTUESpeechBubblePosition.PosBottom);
        BlockBoard(order);
    }

    /// <summary>Hides the hand after the player has tapped its target or left.</summary>
    internal void Rest() => Release();

    internal void End()
    {
        if (!notCompleted) return;
        SendStepComplete("levelcomplete_step_", 1);
        Reached = Place.NextLevel;
        Release();
    }

    /// <summary>The list of orders is open by now.</summary>
    protected sealed override void ShowFirstStep()
    {
        if (Orders.CanFinishLevel) PointAtEnd();
        else PointAtOrder();
    }

    /// <param name="text">The number of the text for one of the three stages.</param>
    protected virtual void Speak(int text, FTUESpeechBubblePosition position) => Say($"ftue_text_complete_level_{text}", position);

    void PointAtOrder()
    {
        Reached = Place.List;
        LockUI(LockUIFlags.All & ~LockUIFlags.GoalsPopup);
        Speak(1, FTUESpeechBubblePosition.OverGoalsPopup_Middle);
        if (Orders.FtueOrderCompletePointer is { } button) Manager.Hand.Point(button);
    }

    void PointAtEnd()
    {
        Reached = Place.End;
        LockUI(Currencies);
        Speak(2, FTUESpeechBubblePosition.OverGoalsPopup_Top);
        Manager.Hand.Point(Orders.FtueLevelUpPointer);
    }
}
