using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>
/// Leads a new player through the first merges, the first container and the first order, on a field that is made for it.
/// Only its end is saved: if the game is closed before, it begins again.
/// </summary>
public sealed class FTUEFirstV2(FTUEManager manager) : FTUEController(manager)
{
    const string SAVE_COMPLETED = "first_v2_completed", ANALYTICS_PREFIX = "first_v2_steps_step_";
    const int ContainerStep = 4, OrderStep = 7, MAX_STEP = 8;
    const int MAX_SPAWN_ITEMS_STEP_4 = 3;

    static readonly Int2 container = new(4, 4);

    int currentStep;
    int spawnedItems;

    public override EnumFtue ftueType => EnumFtue.FirstV2;

    /// <summary>Whoever has reached the second level knows the game, even if this was switched on later.</summary>
    public bool NotCompleted => IsOn && ProfileStorage.numLevels < 2 && DataStorage.GetInt(SAVE_COMPLETED, false, 0) != 1;

    public override ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.FTUEFirst;

    public override bool IsReadyToShow(ModalWindowsTriggerType triggerType) => NotCompleted && !Manager.HasActiveFtue;

    internal void Prepare()
    {
        if (NotCompleted) LockUI(LockUIFlags.All);
    }

    internal void GoOnAfterMerge(Int2 merged)
    {
        if (!IsRunning || currentStep is ContainerStep or OrderStep) return;
        CompleteStep();
        ShowStep(merged);
    }

    internal void GoOnAfterSpawn()
    {
        if (!IsRunning || currentStep is not ContainerStep || ++spawnedItems < MAX_SPAWN_ITEMS_STEP_4) return;
        CompleteStep();
        ShowStep(container);
    }

    internal void PointAtOrder(Node pointer)
    {
        if (!IsRunning) return;
        if (currentStep < OrderStep) CompleteStep();
        currentStep = OrderStep;
        Speak(5);
        LockUI(AllButCustomers);
        GuideAway(pointer);
    }

    internal void End()
    {
        if (!IsRunning) return;
        DataStorage.SetInt(SAVE_COMPLETED, 1, false);
        DataStorage.Save(false);
        SendStepComplete(ANALYTICS_PREFIX, MAX_STEP);
        Analytics.SendEvent(new EventTutorialCompleted());
        GeneralAchievementsRemote.OnFtuePassed();
        LetGo();
    }

    protected override void ShowFirstStep()
    {
        LockUI(LockUIFlags.All);
        (currentStep, spawnedItems) = (1, 0);
        ShowStep(default);
    }

    void CompleteStep() => SendStepComplete(ANALYTICS_PREFIX, currentStep++);

    /// <param name="merged">Where the last merge has left its result.</param>
    void ShowStep(Int2 merged)
    {
        switch (currentStep)
        {
            case 1:
                Merge(new(2, 3), new(2, 4), text: 0);
                break;
            case 2:
                Merge(merged, new(3, 4), text: 1);
                break;
            case 3:
                Merge(merged, container, text: 2);
                break;
            case ContainerStep:
                Tap(merged, text: 3);
                break;
            case 5:
                Merge(new(2, 3), new(2, 4), text: 4);
                break;
            case 6:
                Merge(merged, new(3, 3), text: 4);
                break;
            case OrderStep:
                WaitForOrder();
                break;
        }
    }

    void Merge(Int2 from, Int2 to, int text)
    {
        if (At(from) is { item: { } item } start && At(to) is { item: { } other } end && MergeSuggestionHelper.CanMerge(item.itemData, other.itemData))
        {
            Speak(text);
            GuideMerge(start, end);
        }
        else
        {
            GiveUp($"the items at {from} and {to} don't merge");
        }
    }

    void Tap(Int2 place, int text)
    {
        if (At(place) is { item: ItemContainer } cell)
        {
            Speak(text);
            GuideTap(cell);
        }
        else
        {
            GiveUp($"there is no container at {place}");
        }
    }

    /// <summary>Whoever finds the customer before the hand points there may serve at once.</summary>
    void WaitForOrder()
    {
        Manager.HideHand();
        Manager.Board.UnlockAllCells();
        LockUI(AllButCustomers);
    }

    /// <summary>Nobody may be caught in a tutorial that can't go on.</summary>
    void GiveUp(string reason)
    {
        DebugEx.LogError(LogModule.FTUE, $"The field isn't made for the first tutorial: {reason}. The player goes on without it.");
        End();
    }

    void Speak(int text) => Say($"ftue_text_first_{text}");

    Cell? At(Int2 place) => Manager.Board.GetCellScreen(place)?.Get<Cell>();
}
