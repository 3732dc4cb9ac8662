/*
 * Runs the daily challenge from launch to settlement and ties its rules to the badge, the widget
 * and the popup. Execute is the centre: it ends a stored challenge whose time is up, then begins
 * the one that the schedule gives. Initialize calls it first, later a window trigger or the timer
 * does. The schedule, the progress manager and the reward controller share one save object, whose
 * Data is replaced when a new challenge starts, so hold on to the save and not to its Data.
 * EndTime tells the other methods whether a challenge is on show.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>
/// The daily challenge: experience earned in a day counts towards a list of goals and a final chest. What is reached and not claimed
/// when the day ends is paid by itself.
/// </summary>
public sealed class DailyChallengeInitializer : Feature, ITimerUpdater
{
    const string DAILY_CHALLENGE_CONFIG = "daily_challenge_config";

    readonly DailyChallengeRewardController rewardController;
    readonly DailyChallengeSchedule schedule;
    DailyChallengePriorityWindow priorityWindow = null!;
    PopupOpener<DailyChallengeTutorialPopup> rulesPopup = null!;
    FTUEDailyChallenge? tutorial;
    VillageBadge? mainMenuBadge;
    Stopwatch? stopwatch;
    /// <summary>
    /// Set by the first Begin and not cleared. Until then the window triggers call Execute;
    /// afterwards the timer does.
    /// </summary>
    bool isDCRunningAtLaunch;

    public DailyChallengeInitializer()
    {
        progressManager = new(save);
        rewardController = new(save, progressManager);
        schedule = new(save);
    }

    public DailyChallengeSave save { get; } = new();

    public DailyChallengeProgressManager progressManager { get; }

    /// <summary>Null until the first challenge runs.</summary>
    public DailyChallengeFieldWidgetView? widget { get; private set; }

    /// <summary>The end of the challenge that is shown, in universal time; null while none is.</summary>
    public DateTime? EndTime { get; private set; }

    /// <summary>Comes after the random chests and the tutorials' windows.</summary>
    public void Initialize()
    {
        // With an inactive schedule nothing is subscribed or created, so the popups stay null and
        // ShowPopup and ShowRules can't be used.
        if (!schedule.IsActive()) return;
        priorityWindow = AddPopup(new DailyChallengePriorityWindow(this));
        rulesPopup = AddPopup(new PopupOpener<DailyChallengeTutorialPopup>(static () => new()));
        tutorial = Scene.Get<TutorialsFeature>().Manager.Add(new FTUEDailyChallenge(this), ModalWindowsTriggerType.EnterOnGameField);
        ModalWindowsPriorityManager.AddListener(
            priorityWindow, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.EnteredHomeTab, ModalWindowsTriggerType.LevelComplete);
        ModalWindowsPriorityManager.onTriggerReceived += ProcessTrigger;
        CurrencyManager.instance.expSystem.expReceived += OnExpReceived;
        EnergySystem.onEnergySpent += EnergySpent;
        // The last function turns false once the last goal's experience is reached, although
        // OnExpReceived goes on counting for the repeatable goal.
        FlyingCurrency.AddCurrencyAdditionalTarget(ConsumableType.experience,
            () => widget is { isDisplayed: true } ? widget.Node : null, _ => EndTime is not null && !save.allCurrencyCollected);
        // Has to come last, because End hides priorityWindow and Begin updates it.
        Execute();
    }

    /// <summary>The player has asked for it, so it doesn't soon open by itself.</summary>
    public void ShowPopup()
    {
        ModalWindowsPriorityManager.ForcedResetCooldown(priorityWindow, ModalWindowsTriggerType.None);
        priorityWindow.ShowWindow(ModalWindowsTriggerType.None);
    }

    public void ShowRules() => rulesPopup.Show();

    /// <param name="index">A goal, or <see cref="DailyChallengeSave.MAIN_REWARD_IDX"/>.</param>
    public void Claim(int index, Node claimPosition)
    {
        // Checked again here, so a second click on a reward that is already claimed pays nothing.
        if (!progressManager.CanClaim(index)) return;
        if (index is DailyChallengeSave.MAIN_REWARD_IDX)
        {
            // The flag and the play time are set before the chest is claimed, because the save
            // that marks the claim stores them too. The flag keeps Begin from starting the
            // stopwatch again and End from overwriting the play time.
            save.Data.manualEnd = true;
            StopPlayTime();
            rewardController.ClaimChest();
        }
        else
        {
            rewardController.ClaimGoal(index, claimPosition);
        }
        UpdateView();
    }

    public void ClaimRepeatable(Node claimPosition)
    {
        if (!progressManager.CanClaimRepeatable) return;
        rewardController.ClaimRepeatable(claimPosition);
        UpdateView();
    }

    public void MarkPopupIsShow()
    {
        save.Data.firstShowAfterDistribution = false;
        save.SaveState();
        UpdateView();
    }

    /// <summary>Leads from the village to the board; at a board it does nothing.</summary>
    public void DCPlayButtonClick() => Scene.Navigation.Play();

    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        // Execute can end this challenge and begin the next in one call, so EndTime is read afresh
        // below. It is then either null or the end of the new challenge.
        if (EndTime is not null && schedule.IsEnded()) Execute();
        if (EndTime is not { } end) return;
        var left = (end - now).FormatDoubleToSingleSec();
        mainMenuBadge!.Look.Caption = left;
        widget!.TimerUpdate((end - now).FormatLargestUnit());
    }

    protected override void Destroyed()
    {
        TimerController.RemoveListener(this);
        ModalWindowsPriorityManager.onTriggerReceived -= ProcessTrigger;
        EnergySystem.onEnergySpent -= EnergySpent;
        if (CurrencyManager.exists) CurrencyManager.instance.expSystem.expReceived -= OnExpReceived;
    }

    static DailyChallengeConfig ReadConfig() => FlexValues.GetObject<DailyChallengeConfig>(DAILY_CHALLENGE_CONFIG) ?? new();

    /// <summary>A challenge that starts here is in the queue of windows in time for this same trigger.</summary>
    void ProcessTrigger(ModalWindowsTriggerType trigger)
    {
        if (!isDCRunningAtLaunch && trigger is (ModalWindowsTriggerType.LevelComplete or ModalWindowsTriggerType.EnteredHomeTab)) Execute();
    }

    /// <summary>Settles a challenge whose time is up, and shows the one that runs now.</summary>
    void Execute()
    {
        // This also settles a challenge that ran out while the game was closed. It comes before
        // the launch, because a new challenge replaces the stored data and unpaid rewards would be
        // lost with it.
        if (save.IsActive && schedule.IsEnded()) End();
        if (schedule.TryToLaunchChallenge(ReadConfig)) Begin();
    }

    /// <summary>
    /// Runs for a new challenge and also for a stored one that is still going on after a restart.
    /// </summary>
    void Begin()
    {
        // A reward that was already chosen is kept, so a restart doesn't draw another from the
        // pool.
        if (save.Data.currentRepeatableReward is null) progressManager.UpdateRepeatableReward();
        EndTime = save.GetEndTime();
        if (!save.Data.manualEnd) (stopwatch = Stopwatch.GetStopwatchById(save.Data.record.id)).Start();
        // The badge and the widget are made once and used again by later challenges.
        mainMenuBadge ??= new(Scene.Badges, BadgesType.daily_challenge, "daily challenge", ShowPopup) { Side = BadgesSide.Right };
        mainMenuBadge.IsShown = true;
        Scene.Gameplay.fieldWidgets.AddWidget(widget ??= new(this, () => tutorial!.TryFinish()));
        UpdateView();
        if (isDCRunningAtLaunch) return;
        isDCRunningAtLaunch = true;
        TimerController.AddListener(this);
    }

    void End()
    {
        priorityWindow.Hide();
        if (!save.Data.manualEnd) StopPlayTime();
        // The goals paid here aren't marked as claimed. Only the End state stored right after
        // keeps Execute from settling the challenge and paying them again.
        rewardController.AutoClaimRewards();
        save.Data.state = DailyChallengeState.End;
        save.SaveState();
        EventDailyChallenge.SendComplete(save.Data);
        // EndTime is null when the challenge ran out before this launch; Begin hasn't run then,
        // and there is no badge or widget to take away.
        if (EndTime is null) return;
        (EndTime, mainMenuBadge!.IsShown) = (null, false);
        Scene.Gameplay.fieldWidgets.RemoveWidget(widget!);
    }

    void StopPlayTime()
    {
        // No stopwatch is held when a challenge from an earlier run is settled at launch, so it is
        // fetched by the id of the record.
        stopwatch ??= Stopwatch.GetStopwatchById(save.Data.record.id);
        save.Data.activeTime = (int)stopwatch.seconds;
        stopwatch.Clear();
        stopwatch = null;
    }

    void OnExpReceived(int amount, bool silent)
    {
        if (EndTime is null) return;
        progressManager.AddCurrency(amount);
        UpdateView();
    }

    void EnergySpent(int amount)
    {
        // Changes only the data in memory; it is written with the next SaveState, for example when
        // experience arrives.
        if (EndTime is not null) save.Data.energySpent += amount;
    }

    /// <summary>
    /// Needs the badge and the widget, so it can be called only after the first Begin.
    /// </summary>
    void UpdateView()
    {
        mainMenuBadge!.Look.HasNews = save.Data.firstShowAfterDistribution || progressManager.hasRewardsForClaim;
        widget!.SetState();
        priorityWindow.UpdateView();
    }
}
