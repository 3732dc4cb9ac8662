/*
 * Measures how long and with how much energy the player stays in a raised energy mode, and sends
 * the totals when the mode has changed. Init restores the stored totals and subscribes to energy
 * spending and to pause and unpause. During play the numbers grow in memory; Save writes them on a
 * pause in a raised mode and after a change. AfterModeChanged sends the old mode's totals, clears
 * them and starts measuring the new mode.
 */
using System.Globalization;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Reports each change between single and doubled energy, with the time and energy spent at the doubled rate.</summary>
public static class EventToggleChangedSender
{
    const string TimeKey = "Event_energy_consumption_accumulated_time";
    const string MainFieldKey = "Event_energy_consumption_energy_spent_main_gamefield";
    const string ActivitiesKey = "Event_energy_consumption_activities_saves";

    /// <summary>
    /// The mode that was last reported or adopted, which can differ from the live Mode until
    /// AfterModeChanged has run.
    /// </summary>
    static EnergyConsumptionMode currentMode;
    static DateTime? lastActivationOrStartupTime;
    static double accumulatedTime;
    static int spentEnergyMainGameField;
    static List<ActivityEnergyConsumptionData> spentEnergyActivitiesSave = [];

    /// <summary>The member names are sent to analytics.</summary>
    public enum ActionType
    {
        Unknown,
        On,
        Upgrade,
        Downgrade,
        Off,
    }

    static EnergyConsumptionMode Mode => ContainerDataStorage.EnergyConsumptionMode;

    static bool IsRaised => Mode > EnergyConsumptionMode.Single;

    /// <summary>
    /// Finished stretches plus the running one: 100 accumulated seconds and a timer started 20
    /// seconds ago give 120. A null start means the timer is stopped.
    /// </summary>
    static double SpentTime =>
        lastActivationOrStartupTime is { } start ? accumulatedTime + (Stage.Current.Clock.UtcNow - start).TotalSeconds : accumulatedTime;

    public static void Init()
    {
        if (IsRaised)
        {
            accumulatedTime = DataStorage.GetFloat(TimeKey, true, 0);
            // The timer starts at the present moment, so the time between two runs isn't counted.
            ActivateTimer();
        }

        spentEnergyMainGameField = DataStorage.GetInt(MainFieldKey, true, 0);
        spentEnergyActivitiesSave = DataStorage.GetObject<List<ActivityEnergyConsumptionData>>(
            ActivitiesKey, JsonUtil.SerializerMode.FastWithWrapper, deviceSpecific: true) ?? [];
        EnergySystem.onEnergySpentOnSpawn += SaveContainerSpawnEnergy;
        EngineEventsHelper.onApplicationPaused.Add(FreezeTimer);
        EngineEventsHelper.onApplicationUnpaused.Add(ActivateTimer);
    }

    /// <summary>Called when the choice becomes available in a run.</summary>
    public static void PasteVeryFirstLaunchValues()
    {
        // Only an undefined mode is filled in, so repeated calls don't hide a change that
        // AfterModeChanged has yet to report.
        if (currentMode is EnergyConsumptionMode.Undefined) currentMode = Mode;
        Analytics.AddParameter("energy_toggle_level", (int)Mode);
    }

    /// <summary>Called when the popup has closed, so that trying the switch back and forth is no change.</summary>
    public static void AfterModeChanged()
    {
        if (Mode < EnergyConsumptionMode.Single || Mode == currentMode) return;

        Analytics.AddParameter("energy_toggle_level", (int)Mode);
        Analytics.SendEvent(new AnalyticsEvent("energy_toggle_changed")
        {
            data =
            {
                ["action"] = CalculateActionType(Mode).ToString(),
                ["activity_screen"] = ScreensTracker.interactionsScreen,
                ["speedup_level_old"] = (int)currentMode,
                ["speedup_level_new"] = (int)Mode,
                ["time_spent"] = (int)SpentTime,
                ["spent_energy_main_gf"] = spentEnergyMainGameField,
                ["spent_energy_activities"] = string.Join(", ", spentEnergyActivitiesSave),
            },
        });
        // ResetAll clears currentMode too, so the event has to be built before it and the new mode
        // set after it. Saving then replaces the old totals on the device, and a later run can't
        // count them again.
        ResetAll();
        currentMode = Mode;
        Save();
        if (IsRaised) ActivateTimer();
    }

    public static void ResetAll() =>
        (currentMode, lastActivationOrStartupTime, accumulatedTime, spentEnergyMainGameField, spentEnergyActivitiesSave) = (0, null, 0, 0, []);

    static void ActivateTimer() => lastActivationOrStartupTime = Stage.Current.Clock.UtcNow;

    static void FreezeTimer()
    {
        // In single mode nothing is measured, so there is nothing to store.
        if (!IsRaised) return;

        (accumulatedTime, lastActivationOrStartupTime) = (SpentTime, null);
        Save();
    }

    static void SaveContainerSpawnEnergy(int amount)
    {
        if (!IsRaised) return;
        // Energy spent on the main screen goes into one number, and the rest is kept per variant
        // of the opened activity.
        if (GameplayInterfaceManager.state is GameplayInterfaceState.Main)
        {
            spentEnergyMainGameField += amount;
            return;
        }

        var variant = EnergySystem.getCurrentOpenedActivity().Variant;
        // The entry is a class, so the addition changes the object in the list. With a struct it
        // would change only a copy.
        if (spentEnergyActivitiesSave.Find(entry => entry.variantId == variant) is { } known) known.energySpent += amount;
        else spentEnergyActivitiesSave.Add(new() { variantId = variant, energySpent = amount });
    }

    /// <summary>
    /// Going up from Single is On and from a higher mode Upgrade; going down to Single is Off and
    /// to a mode above it Downgrade. The caller has already ruled out equal modes.
    /// </summary>
    static ActionType CalculateActionType(EnergyConsumptionMode newMode) => newMode > currentMode
        ? currentMode is EnergyConsumptionMode.Single ? ActionType.On : ActionType.Upgrade
        : newMode is EnergyConsumptionMode.Single ? ActionType.Off : ActionType.Downgrade;

    static void Save()
    {
        // An empty list is stored as empty text, and Init falls back to a new list when reading
        // yields null.
        var activities = spentEnergyActivitiesSave is [] ? "" : JsonUtil.Serialize(spentEnergyActivitiesSave, JsonUtil.SerializerMode.FastWithWrapper);
        DataStorage.SetFloat(TimeKey, (float)accumulatedTime, true);
        DataStorage.SetInt(MainFieldKey, spentEnergyMainGameField, true);
        DataStorage.SetString(ActivitiesKey, activities, true);
        DataStorage.Save(false);
    }

    public sealed class ActivityEnergyConsumptionData
    {
        public string variantId = "";
        public float energySpent;

        /// <summary>
        /// The event joins these texts with commas, so an entry "x" with 12.4 energy appears as
        /// "x:12".
        /// </summary>
        public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{variantId}:{MathF.Round(energySpent)}");
    }
}
