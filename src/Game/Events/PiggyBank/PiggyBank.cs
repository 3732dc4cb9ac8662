/*
 * Connects the saved chain of piggy banks with the badge, widget, card and popup that show it.
 * Initialize must run first: it creates States and the purchase processor, subscribes to the
 * events and tries to start a piggy bank. A shown badge is what counts as active, and methods that
 * use the badge or widget rely on that. Spent energy goes through AddCollectedEnergy into States
 * and from there through ShowFill to the views. The timer or a purchase takes the views down, and
 * a purchase or the end of a level looks for the next piggy bank.
 */
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Events;

/// <summary>Fills the piggy bank with the energy that the player spends, and shows it in the village and at the board.</summary>
public sealed class PiggyBank : Feature
{
    /// <summary>The seconds for which the card above the board stays, when the piggy bank is full and otherwise.</summary>
    const int MAX_WINDOW_TIMER = 30, COMMON_WINDOW_TIMER = 5;

    readonly OneShotWatch timer;
    PiggyBankPopupInit popup = null!;
    VillageBadge? badge;
    PiggyBankWidgetView? widget;
    PiggyBankInterruptiveWindowView? card;

    public PiggyBank() => timer = new("PiggyBankTimer", UpdateTime, OnTimerEnd);

    public PiggyBankStatesController States { get; private set; } = null!;

    public PiggyBankPurchaseProcessor PurchaseProcessor { get; private set; } = null!;

    /// <summary>Whether a piggy bank is offered and collects.</summary>
    public bool IsActive => badge is { IsShown: true };

    /// <summary>What the views show; null between two piggy banks.</summary>
    public PiggyBankFill? Fill =>
        States.Current is { } state ? new(States.collectedGoldAmount, state.getMilestone, state.getFullCapacity, States.rewardsType) : null;

    public void Initialize()
    {
        States = new(ConfigPiggyBank.Read());
        PurchaseProcessor = new(States, Scene.ChestScreen, PurchaseHandler);
        UnprocessedPurchasesManager.Register(PurchaseProcessor);
        popup = AddPopup(new PiggyBankPopupInit(this));
        ModalWindowsPriorityManager.AddListener(popup, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.LevelComplete);
        Scene.Get<LevelEndFeature>().Closed += OnLevelUpPopupClosed;
        EnergySystem.onEnergySpent += AddCollectedEnergy;
        InitPiggyState();
    }

    public void ShowPopup()
    {
        if (!IsActive) return;

        badge!.Look.HasNews = false;
        popup.ShowWindow(ModalWindowsTriggerType.None);
    }

    /// <summary>A piggy bank that ran out in front of the player could be bought until now.</summary>
    internal void OnPurchasePopupClosed()
    {
        if (States.IsOver) States.StartCooldown();
    }

    protected override void Destroyed()
    {
        timer.Stop();
        EnergySystem.onEnergySpent -= AddCollectedEnergy;
    }

    void OnLevelUpPopupClosed()
    {
        if (!IsActive) InitPiggyState();
    }

    void InitPiggyState()
    {
        // GetState may start the next piggy bank and save its end time, so the level is checked
        // first; otherwise the time would run for a player who can't see it yet.
        if (ProfileStorage.numLevels < States.levelFrom || States.GetState() is not { } state) return;

        if (state.product is null) Log.Error("Product for current piggy state is null.");
        else ActivatePiggy();
    }

    void ActivatePiggy()
    {
        badge ??= new(Scene.Badges, BadgesType.piggy_bank, PiggyBankFill.Empty, ShowPopup) { Side = BadgesSide.Right };
        badge.IsShown = badge.Look.HasNews = true;
        badge.GetTransform().Appear();
        Scene.Gameplay.fieldWidgets.AddWidget(widget ??= new(ShowPopup));
        // Comes after the badge and widget exist, because UpdateTime writes to both.
        timer.Start(States.End);
        ShowFill(Fill!);
    }

    void Deactivate()
    {
        if (!IsActive) return;

        timer.Stop();
        badge!.IsShown = false;
        Scene.Gameplay.fieldWidgets.RemoveWidget(widget!);
        card?.Hide();
        LotUnitPiggyBank.currentCollectedGold = 0;
    }

    void AddCollectedEnergy(int value)
    {
        if (!IsActive || States.Current is not { } state) return;

        // Taken before the energy is added, to tell which marks this spending crosses. Fill stops
        // at the capacity, whereas EarnedGold goes on beyond it.
        var (before, previous) = (Fill!, States.EarnedGold);
        States.AddEnergy(value);
        var (fill, current) = (Fill!, States.EarnedGold);
        EventPiggyBankMilestoneFill.TrySend(States.Step, fill.Milestone, fill.Capacity, previous, current);
        if ((fill.CanPurchase, fill.IsFull) != (before.CanPurchase, before.IsFull)) badge!.Look.HasNews = true;
        if (state.info_trigger?.Exists(IsCrossed) is true) ShowCard(fill);
        // Follows ShowCard, because a new card has no figures until it is updated here.
        ShowFill(fill);

        // A mark counts once, when the gold reaches it from below. At 60 percent of 500 the mark
        // is 300: going from 290 to 310 crosses it, from 300 to 320 doesn't.
        bool IsCrossed(float percent) => 100d * previous < (double)percent * fill.Capacity && (double)percent * fill.Capacity <= 100d * current;
    }

    void ShowCard(PiggyBankFill fill)
    {
        // A card on screen is only refreshed by ShowFill. A mark crossed away from the board or
        // during a tutorial gets no card later.
        if (card is { isShown: true } || GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay || FTUEManager.hasActiveFtue) return;

        // Made anew each time, since a hidden card destroys its node.
        card = new(TimeSpan.FromSeconds(fill.IsFull ? MAX_WINDOW_TIMER : COMMON_WINDOW_TIMER), ShowPopup);
        Scene.Gameplay.orders.windows.ShowInterruptiveWindow(card);
    }

    void ShowFill(PiggyBankFill fill)
    {
        LotUnitPiggyBank.currentCollectedGold = fill.Gold;
        badge!.Look.Icon.Sprite = fill.Pig;
        widget!.UpdateProgress(fill);
        if (card is { isShown: true }) card.UpdateProgress(fill);
    }

    void UpdateTime(TimeSpan left) => (badge!.Look.Caption, widget!.Time) = (left.FormatDouble(), left.FormatLargestUnit());

    void OnTimerEnd()
    {
        // While the popup is open the piggy bank stays current, so that Buy still finds it;
        // OnPurchasePopupClosed then starts the cooldown.
        if (!popup.isShown) States.StartCooldown();
        Deactivate();
    }

    void PurchaseHandler()
    {
        popup.Hide();
        Deactivate();
        // If the payment was for an earlier piggy bank, GetState returns the running one, which
        // comes straight back with its remaining time.
        InitPiggyState();
    }
}
