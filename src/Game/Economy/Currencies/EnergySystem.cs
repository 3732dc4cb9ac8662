/*
 * Adds and spends energy, whose balance lives in ProfileStorage and is written through Store. Init
 * loads the counters and then adds what regenerated offline, which is repeated after each unpause.
 * AddEnergy ends regeneration once the balance reaches RENEWABLE_ENERGY_MAXIMUM, and SpendEnergy
 * begins it below that. Regenerated units also come in through AddEnergy, with restore set, which
 * keeps them out of the earned counters. The static events and the activity provider are shared by
 * all instances until UnsubscribeAll clears them.
 */
using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Platform;
using Kestova.Game.Screens;

namespace Kestova.Game.Economy;

/// <summary>The energy spent on containers. Below a limit it regenerates one unit at a time, even while the game is closed.</summary>
public sealed partial class EnergySystem(EndlessEnergySystem endlessEnergy) : Component, ICurrencySystem
{
    public const string CURRENCY_SPENT = "spent_energy";
    public const string CURRENCY_EARNED = "earned_energy";
    public const string CURRENCY_PAID_EARNED = "earned_energy_paid";
    public const string ENERGY_ADS_TOTAL = "ads_energy_total";

    const string Parameter = "energy";

    /// <summary>
    /// Running totals that StoreCounters writes together. Init has to load them before anything is
    /// counted, or zeros would overwrite the stored ones.
    /// </summary>
    int currencySpent;
    int currencyFreeEarned;
    int currencyPaidEarned;
    int energyAdsTotal;
    EnergySpendBatchReporter? spendBatchReporter;

    public static event Action? onRefillEnergy;

    public static event Action<int>? onEnergySpent;

    public static event Action<int>? onEnergySpentOnSpeedUp;

    public static event Action<int>? onEnergySpentOnSpawn;

    public static event EnergyEarnedAnalyticsDelegate? onEnergyEarnedAnalytics;

    /// <summary>Raised with the new balance.</summary>
    public event Action<int>? onEnergyUpdated;

    public event Action? onEnergyDepleted;

    /// <summary>Raised when a container lacks energy, so that an offer can be shown.</summary>
    public event Action? onEnergyRequest;

    public static Func<CurrentOpenedActivity> getCurrentOpenedActivity { get; set; } = NoActivity;

    /// <summary>
    /// Read afresh each time, so code after a Store sees the new amount.
    /// </summary>
    static int Balance => ProfileStorage.numEnergy;

    public void Init()
    {
        currencySpent = DataStorage.GetInt(CURRENCY_SPENT, false, 0);
        currencyFreeEarned = DataStorage.GetInt(CURRENCY_EARNED, false, 0);
        currencyPaidEarned = DataStorage.GetInt(CURRENCY_PAID_EARNED, false, 0);
        energyAdsTotal = DataStorage.GetInt(ENERGY_ADS_TOTAL, false, 0);
        spendBatchReporter?.Stop();
        // The reporter gets functions instead of values, so it can read the total and the activity
        // as they are when it needs them.
        spendBatchReporter = new(() => currencySpent, static () => getCurrentOpenedActivity().Variant);
        spendBatchReporter.Start();
        RestoreTimerAndEnergy();
        // Removing first keeps a single subscription when Init runs again.
        EngineEventsHelper.onApplicationUnpaused.Remove(RestoreTimerAndEnergy);
        EngineEventsHelper.onApplicationUnpaused.Add(RestoreTimerAndEnergy);
    }

    /// <param name="restore">Whether it comes from regeneration.</param>
    /// <inheritdoc cref="CoinsSystem.AddCoins"/>
    public void AddEnergy(
        int amount,
        EnumCurrencySourceType pathType,
        EnumCurrencySource path,
        string pathCustom = "",
        bool restore = false,
        bool silent = false,
        bool isFromAds = false,
        bool isFromIap = false,
        string activityVariant = "",
        int wsMilestone = -1)
    {
        if (amount < 0) Log.Error(new InfoException("Can't add negative energy amount"));
        if (amount <= 0) return;
        var isFree = MergeAnalytics.CheckFreePaymentType(pathType, path, isFromIap);
        Store(Amounts.Add(Balance, amount));
        // Regenerated units are neither counted as earned nor written to the payment log.
        if (!restore)
        {
            Count(amount, isFree, isFromAds);
            PaymentLog.Add($"energy +{amount} = {Balance}", new(pathType, path) { pathCustom = pathCustom });
        }

        if (!silent) onEnergyUpdated.Raise(Balance);
        // A gift of 20 on top of 95 gives 115 and ends the countdown; on top of 50 it leaves the
        // current interval running. When regeneration itself adds the last unit, this stops the
        // routine that is making the call.
        if (Balance >= RENEWABLE_ENERGY_MAXIMUM) EndRegeneration();
        Log.Guard(PlanReminder, nameof(ConditionalNotificationEnergy));
        foreach (var listener in Delegate.EnumerateInvocationList(onEnergyEarnedAnalytics))
        {
            // Each listener is guarded separately, so one that throws doesn't keep the others from
            // being told.
            Log.Guard(() => listener(amount, isFree, isFromAds, restore), nameof(onEnergyEarnedAnalytics));
        }

        // Regeneration ends here, without an earn event, onRefillEnergy or a sound. A silent gift
        // goes on and skips only the sound.
        if (restore) return;

        AnalyticsHub.Report(() => new EventCurrencyEnergyEarn(isFree ? amount : 0, isFree ? 0 : amount, currencyFreeEarned, currencyPaidEarned,
            pathType, path, pathCustom, getCurrentOpenedActivity(), isFromAds ? amount : 0, energyAdsTotal, activityVariant, wsMilestone));
        onRefillEnergy.Raise();
        if (!silent) SoundController.PlaySound(Tracks.RewardGained, 1);

        void PlanReminder()
        {
            // A single unit, such as one from the running countdown, skips the update but still
            // has the conditions checked.
            if (amount != 1 && Balance > ConditionalNotificationEnergy.Limit) ConditionalNotificationEnergy.Update();
            ConditionalNotificationEnergy.CheckConditions();
        }
    }

    /// <summary>Spends energy, clamping at zero. Callers that need the full amount check first.</summary>
    /// <param name="sinkData">Its trigger decides whether and how the spending is counted.</param>
    public void SpendEnergy(int amount, GameplayInterfaceState interfaceState, FieldGroup fieldGroup, CurrencySinkDataContainer sinkData)
    {
        if (amount < 0) Log.Error(new InfoException("Can't spend negative energy amount"));
        if (amount <= 0) return;
        // Nothing is taken during endless energy, and neither onEnergySpent nor onEnergyUpdated is
        // raised.
        if (endlessEnergy.isActive)
        {
            EventsEndlessEnergy.UpdateSpentValues();
            return;
        }

        // Worked out before Store changes the balance. Spending exactly what is left counts as
        // running out: 5 from 5 gives 0 and raises onEnergyDepleted.
        var isOver = Balance <= amount;
        Store(Math.Max(0, Balance - amount));
        if (isOver)
        {
            AnalyticsHub.Report(() => new EventResourceOver(EventResourceOver.Category.energy, interfaceState, fieldGroup, "None"));
            onEnergyDepleted.Raise();
        }

        onEnergyUpdated.Raise(Balance);
        // Does nothing while the countdown runs, so spending again 40 seconds into an interval
        // doesn't lose those seconds.
        if (Balance < RENEWABLE_ENERGY_MAXIMUM) BeginRegeneration();
        Report(amount, sinkData);
        Log.Guard(ConditionalNotificationEnergy.CheckConditions, nameof(ConditionalNotificationEnergy));
        // Raised for each trigger, including those that Report leaves uncounted.
        onEnergySpent.Raise(amount);
    }

    public void EnergyRequest() => onEnergyRequest.Raise();

    /// <summary>Notifies listeners of energy that was added silently.</summary>
    public void UpdateAfterSilentAddition() => onEnergyUpdated.Raise(Balance);

    /// <summary>
    /// Shows the caller's value, not the balance, and changes no energy.
    /// </summary>
    public void SendUpdateEvent(int value)
    {
        onEnergyUpdated.Raise(value);
        SoundController.PlaySound(Tracks.RewardGained, 1);
    }

    public void FlushEnergySpendBatch() => spendBatchReporter?.Flush();

    public static void UnsubscribeAll()
    {
        // Flushed before the provider is reset below, because the reporter takes its activity
        // variant from it.
        if (CurrencyManager.exists) CurrencyManager.instance.energySystem.FlushEnergySpendBatch();
        onRefillEnergy = null;
        onEnergySpent = onEnergySpentOnSpeedUp = onEnergySpentOnSpawn = null;
        onEnergyEarnedAnalytics = null;
        getCurrentOpenedActivity = NoActivity;
    }

    protected override void Disabled()
    {
        spendBatchReporter?.Stop();
        EngineEventsHelper.onApplicationUnpaused.Remove(RestoreTimerAndEnergy);
        // Stops only the routine. The stored start of the interval stays, so RestoreTimerAndEnergy
        // can later add the time that passed.
        StopRoutine();
    }

    static CurrentOpenedActivity NoActivity() => default;

    /// <summary>
    /// Neither clamps nor raises an event; callers pass a valid amount and notify listeners
    /// themselves.
    /// </summary>
    static void Store(int energy)
    {
        ProfileStorage.numEnergy = energy;
        DataStorage.Save(false);
        AnalyticsHub.AddParameter(Parameter, energy);
    }

    void Count(int amount, bool isFree, bool isFromAds)
    {
        if (isFree) currencyFreeEarned = Amounts.Add(currencyFreeEarned, amount);
        else currencyPaidEarned = Amounts.Add(currencyPaidEarned, amount);
        // Comes on top of the free or paid total: a free gift of 20 from ads raises both
        // currencyFreeEarned and energyAdsTotal by 20.
        if (isFromAds) energyAdsTotal += amount;
        StoreCounters();
    }

    void Report(int amount, CurrencySinkDataContainer sinkData)
    {
        var isCounted = sinkData.trigger is EnumNotEnoughTrigger.buy_configurable_offer
            or EnumNotEnoughTrigger.drop_from_container
            or EnumNotEnoughTrigger.speedup_container;
        // With another trigger the energy is still gone, but no total or spend event records it.
        if (!isCounted) return;
        currencySpent += amount;
        StoreCounters();
        // Spending on drops goes to the batch reporter, and the return keeps it from also being
        // sent as a single event below.
        if (sinkData.trigger is EnumNotEnoughTrigger.drop_from_container)
        {
            onEnergySpentOnSpawn.Raise(amount);
            spendBatchReporter?.Report(amount, sinkData.source, sinkData.sourceType);
            return;
        }

        if (sinkData.trigger is EnumNotEnoughTrigger.speedup_container) onEnergySpentOnSpeedUp.Raise(amount);
        AnalyticsHub.Report(() => new EventCurrencyEnergySpend(amount, currencySpent,
            sinkData.sourceType, sinkData.source, getCurrentOpenedActivity(), spendCount: 0, windowSec: -1));
    }

    void StoreCounters()
    {
        DataStorage.SetInt(CURRENCY_SPENT, currencySpent, false);
        DataStorage.SetInt(CURRENCY_EARNED, currencyFreeEarned, false);
        DataStorage.SetInt(CURRENCY_PAID_EARNED, currencyPaidEarned, false);
        DataStorage.SetInt(ENERGY_ADS_TOTAL, energyAdsTotal, false);
    }

    /// <param name="isRestfull">Whether it comes from regeneration.</param>
    public delegate void EnergyEarnedAnalyticsDelegate(int amount, bool isFree, bool isADS, bool isRestfull);
}
