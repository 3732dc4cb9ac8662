using Kestova.Game.App;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Shows the way from the last order of a level to the next level.</summary>
public sealed class FTUECompleteLevelV2(FTUEManager manager) : FTUEController(manager)
{
    const string SAVE_COMPLETE_LEVEL = "ftue_complete_level", ANALYTICS_PREFIX = "levelcomplete_step_";
    const int MAX_STEP = 4;
    const LockUIFlags Currencies = LockUIFlags.ExpBar | LockUIFlags.EnergyBar | LockUIFlags.CoinsBar | LockUIFlags.GemsBar;

    public override EnumFtue ftueType => EnumFtue.CompleteLevelV2;

    public bool notCompleted => IsOn && Step < MAX_STEP;

    static int Step
    {
        get => DataStorage.GetInt(SAVE_COMPLETE_LEVEL, true, 0);
        set
        {
            DataStorage.SetInt(SAVE_COMPLETE_LEVEL, value, true);
            DataStorage.Save(false);
        }
    }

    bool IsDue => notCompleted && (IsRunning || !Manager.HasActiveFtue) && FTUEFirstController.FTUEIsCompleted;

    public override ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.FTUECompleteLevel;

    public override bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        IsDue && (Manager.Orders.CanFinishLevel || Manager.Orders.HaveLastUncompletedGoal);

    internal void PointAtCustomer(Node? customer)
    {
        if (customer is not null && !IsRunning) PointAtLastOrder(customer);
    }

    /// <summary>Only while the player is at the board, and can hand the order over from there.</summary>
    internal void PointAtLastOrder(Node place)
    {
        if (!IsDue || GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay) return;
        if (Manager.Orders is not { IsShown: false, HaveLastUncompletedGoal: true }) return;
        Begin();
        Step = 1;
        LockUI(AllButCustomers);
        Speak(0, FTUESpeechBubblePosition.PosBottom);
        GuideAway(place);
    }

    /// <summary>The player has found what the hand pointed at, or has left.</summary>
    internal void Rest() => LetGo();

    internal void End()
    {
        if (!notCompleted) return;
        SendStepComplete(ANALYTICS_PREFIX, 1);
        Step = MAX_STEP;
        LetGo();
    }

    /// <summary>The list of orders is open by now.</summary>
    protected override void ShowFirstStep()
    {
        if (Manager.Orders.CanFinishLevel) PointAtEnd();
        else PointAtOrder();
    }

    void PointAtOrder()
    {
        Step = 2;
        LockUI(LockUIFlags.All & ~LockUIFlags.GoalsPopup);
        Speak(1, FTUESpeechBubblePosition.OverGoalsPopup_Middle);
        if (Manager.Orders.FtueOrderCompletePointer is { } button) Manager.Hand.Point(button);
    }

    void PointAtEnd()
    {
        Step = 3;
        LockUI(Currencies);
        Speak(2, FTUESpeechBubblePosition.OverGoalsPopup_Top);
        Manager.Hand.Point(Manager.Orders.FtueLevelUpPointer);
    }

    void Speak(int text, FTUESpeechBubblePosition position) => Say($"ftue_text_complete_level_{text}", position);
}
