/*
 * Takes each wheel through its states: Active while it runs, FinishRewards until it is paid out,
 * then End. Initialize loads the save, creates the windows and tries to start; each return to the
 * village tries again. TryStart shows badge and widget, opens the tokens and starts the timer,
 * whose end runs EndHandler. That closes the windows, completes the wheel and offers the payout,
 * and hiding the payout leads back to TryStart.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>Runs the lucky wheel: starts it as planned, shows it in the village and at the board, ends it and starts the next.</summary>
public sealed class LuckyWheelInitializer : Feature
{
    public const string LUCKY_WHEEL_CONFIG = "lucky_wheel_config", LUCKY_WHEEL_POOLS_CONFIG = "lucky_wheel_pools_config";

    readonly OneShotWatch timer;
    LuckyWheelConfig config = null!;
    LuckyWheelPoolsConfig poolsConfig = null!;
    LuckyWheelSchedule schedule = null!;
    LuckyWheelWelcomePriorityWindow welcome = null!;
    LuckyWheelFinishPriorityWindow finish = null!;
    /// <summary>
    /// Badge and widget are created at the first start and reused by later wheels. UpdateProgress
    /// and ShowTime rely on both, so they may run only after that.
    /// </summary>
    VillageBadge? badge;
    LuckyWheelWidgetView? widget;

    public LuckyWheelInitializer() => timer = new("LuckyWheelTimer", ShowTime, OnTimerEnd);

    public LuckyWheelSave Save { get; } = new();

    public LuckyWheelScreenLogic Screen { get; private set; } = null!;

    static EventTokenSystem Tokens => CurrencyManager.instance.eventTokenSystem;

    LuckyWheelSaveData Wheel => Save.Data;

    /// <summary>Whether badge, widget and tokens are there. That outlasts the wheel's time while its screen finishes a spin.</summary>
    bool IsRunningWheel => badge is { IsShown: true };

    /// <summary>Comes after the tutorials' windows and the random chests.</summary>
    public void Initialize()
    {
        Save.LoadState();
        schedule = new(Save);
        if (!schedule.IsActive()) return;

        config = FlexValues.GetObject<LuckyWheelConfig>(LUCKY_WHEEL_CONFIG) ?? new();
        poolsConfig = FlexValues.GetObject<LuckyWheelPoolsConfig>(LUCKY_WHEEL_POOLS_CONFIG) ?? new();
        AddWindows();
        ModalWindowsPriorityManager.onTriggerReceived += OnEnteredHomeTab;
        // Covers a wheel whose time ran out while the game was closed. It is now in FinishRewards,
        // so TryStart refuses until the finish window has paid it.
        if (Wheel.state is LuckyWheelState.Active && schedule.IsEnded()) Complete();
        TryStart();
    }

    public void ShowScreen()
    {
        if (Wheel.state is LuckyWheelState.Active) Screen.ShowWindow();
    }

    protected override void Destroyed()
    {
        timer.Stop();
        // The event is static and would otherwise go on calling this feature after its end.
        ModalWindowsPriorityManager.onTriggerReceived -= OnEnteredHomeTab;
    }

    void AddWindows()
    {
        var rewards = new LuckyWheelRewardsManager(Save);
        // The screen and the finish window share one rewards manager. The screen comes first
        // because the welcome window needs it.
        Screen = AddPopup(new LuckyWheelScreenLogic(Save, rewards, AddPopup(new PopupOpener<LuckyWheelFTUEPopupView>(static () => new()))));
        welcome = AddPopup(new LuckyWheelWelcomePriorityWindow(Save, Screen));
        finish = AddPopup(new LuckyWheelFinishPriorityWindow(Save, rewards.AutoClaimRewards, OnFinishPopupHidden));
        Scene.Get<TutorialsFeature>().Manager.Add(Screen.Tutorial);
        Screen.Changed += UpdateProgress;
        ModalWindowsPriorityManager.AddListener(welcome, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.EnteredHomeTab);
        ModalWindowsPriorityManager.AddListener(finish, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.EnteredHomeTab);
    }

    void OnEnteredHomeTab(ModalWindowsTriggerType trigger)
    {
        if (trigger is ModalWindowsTriggerType.EnteredHomeTab) TryStart();
    }

    /// <summary>No wheel starts before the last one is paid out.</summary>
    bool TryStart()
    {
        // The launch is tried last, so the schedule isn't asked while a wheel is on show or still
        // unpaid.
        if (IsRunningWheel || Wheel.state is LuckyWheelState.FinishRewards || !schedule.TryToLaunchLuckyWheel(config, poolsConfig)) return false;

        badge ??= new(Scene.Badges, BadgesType.lucky_wheel, LuckyWheelLook.Icon, ShowScreen) { Side = BadgesSide.Right };
        badge.IsShown = true;
        Scene.Gameplay.fieldWidgets.AddWidget(widget ??= new(ShowScreen));
        Stopwatch.GetStopwatchById(Wheel.id).Start();
        timer.Start(Save.GetEndTime());
        // Badge and widget must be there by now, because paying tokens can lead to OnTokensUpdated
        // and so to UpdateProgress.
        OpenTokens();
        UpdateProgress();
        return true;
    }

    void OpenTokens()
    {
        // The handlers are added before any token is paid, so that the save records those tokens
        // too.
        Tokens.onEventTokensEarned += Save.AddEventTokenEarnData;
        Tokens.onEventTokensSpent += Save.AddSpentEventTokens;
        Tokens.onEventTokensUpdated += OnTokensUpdated;

        // Opening also pays the tokens that were earned on days without a wheel.
        var isTokenDue = !Wheel.freeTokenDistributed && Tokens.currentAmount <= 0;
        var token = AssetDeliveryManager.GetRemoteSprite(LuckyWheelLook.Token);
        EventTokenDistributionController.SetupAvailableEventToken(new(token, token.GetSprite(), "lucky_wheel_token"));
        // This was decided before the opening. A player with 0 tokens in hand and 2 waiting still
        // gets the free one and ends up with 3.
        if (!isTokenDue) return;

        Tokens.AddEventTokens(1, EventTokenEarnData.CurrencySource.luckyWheel);
        Save.SetFreeTokenDistributed();
    }

    void CloseTokens()
    {
        // Mirrors OpenTokens. A handler left here would be added again by the next wheel and count
        // its tokens twice.
        Tokens.onEventTokensEarned -= Save.AddEventTokenEarnData;
        Tokens.onEventTokensSpent -= Save.AddSpentEventTokens;
        Tokens.onEventTokensUpdated -= OnTokensUpdated;
        EventTokenDistributionController.SetEventUnavailable();
    }

    void OnTokensUpdated(int amount)
    {
        Screen.UpdateView();
        UpdateProgress();
    }

    void UpdateProgress()
    {
        badge!.Look.HasNews = Wheel.firstShowAfterDistribution || Tokens.currentAmount > 0 || Wheel.Claimable.Count > 0;
        widget!.UpdateProgress(Wheel, Tokens.currentAmount);
    }

    void ShowTime(TimeSpan left) => (badge!.Look.Caption, widget!.Time) = (left.FormatDoubleToSingleSec(), left.FormatLargestUnit());

    /// <summary>
    /// Closing can take many frames, so this runs as a routine. The single | in its loop calls both
    /// Close methods each time, so the screen refuses spins even while the welcome popup is still
    /// closing.
    /// </summary>
    void OnTimerEnd() => Run(EndHandler());

    /// <summary>A spin that is under way is paid and counted first. A player at the board gets the payout from the queue of windows.</summary>
    IEnumerator<Wait> EndHandler()
    {
        while (!welcome.Close() | !Screen.Close()) yield return Wait.NextFrame;

        // From here to Complete there is no wait, so no trigger can start a wheel between the
        // hidden badge and the new state.
        badge!.IsShown = false;
        Scene.Gameplay.fieldWidgets.RemoveWidget(widget!);
        CloseTokens();
        Complete();
        while (IsInVillage && !IsVillageFree) yield return Wait.NextFrame;

        // The queue may have opened the payout during the wait, so it is asked again whether it is
        // still due.
        if (finish.IsReadyToShow(ModalWindowsTriggerType.None)) finish.ShowWindow(ModalWindowsTriggerType.None);
    }

    void Complete()
    {
        var stopwatch = Stopwatch.GetStopwatchById(Wheel.id);
        // The seconds are read before Clear, and the state is set before the event is sent with
        // the record.
        stopwatch.Stop();
        Save.SetActiveTime((int)stopwatch.seconds);
        stopwatch.Clear();
        Save.SetState(LuckyWheelState.FinishRewards);
        EventLuckyWheelActivityComplete.Send(Wheel);
    }

    void OnFinishPopupHidden(bool wasQueued)
    {
        // The state has to change first, because TryStart refuses in FinishRewards. A new wheel
        // starts either way, but its welcome opens directly only if the queue wasn't in charge.
        Save.SetState(LuckyWheelState.End);
        if (TryStart() && !wasQueued && IsVillageFree) welcome.ShowWindow(ModalWindowsTriggerType.None);
    }
}
