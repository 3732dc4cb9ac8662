/*
 * Reports the handing out and the end of a lucky wheel under the event names that activities use.
 * Both senders start from Describe, which fills in the shared fields, and the completion adds its
 * own. Sending does not count a new appearance, so call IncreaseActivityVariantAttempt before the
 * distribution is reported.
 */
using Kestova.Game.Events;

namespace Kestova.Analytics;

public static class EventLuckyWheelCommonMethods
{
    const string AttemptsKey = "LW_ACT_DISTRIBUTE";

    public static void IncreaseActivityVariantAttempt(string variant) =>
        DataStorage.SetInt(AttemptsKey + variant, DataStorage.GetInt(AttemptsKey + variant, false, 0) + 1, false);

    /// <summary>A wheel from a save without the counter is the first attempt.</summary>
    public static int GetActivityVariantAttempt(string variant)
    {
        // Reading also writes: a counter at 0 is stored as 1, so the next increase makes it 2.
        if (DataStorage.GetInt(AttemptsKey + variant, false, 0) == 0) IncreaseActivityVariantAttempt(variant);
        return DataStorage.GetInt(AttemptsKey + variant, false, 0);
    }

    /// <summary>
    /// The overall attempt comes from the wheel's save data, the variant's from DataStorage, where
    /// this call may create it.
    /// </summary>
    internal static AnalyticsEvent Describe(string name, LuckyWheelSaveData wheel) => new(name)
    {
        data =
        {
            ["activity_id"] = "fortune_wheel",
            ["activity_variant"] = wheel.variant,
            ["activity_atmpt"] = wheel.attempt,
            ["activity_variant_atmpt"] = GetActivityVariantAttempt(wheel.variant),
            ["play_per_duration"] = 1,
        },
    };
}

public static class EventLuckyWheelActivityDistribute
{
    public static void Send(LuckyWheelSaveData wheel) =>
        Analytics.Report(() => EventLuckyWheelCommonMethods.Describe("activity_distribute", wheel));
}

public static class EventLuckyWheelActivityComplete
{
    public static void Send(LuckyWheelSaveData wheel) => Analytics.Report(() =>
    {
        // Describe returns a new event each time, so these additions touch no other report.
        var report = EventLuckyWheelCommonMethods.Describe("activity_complete", wheel);
        report.data["completion_way"] = wheel.manualEnd ? "manual" : "auto";
        report.data["completion_result"] = wheel.ReachedMilestones;
        // Keeps the key in the data although a wheel has no figure to give here.
        report.data["energy_spent"] = null!;
        report.data["time_spent"] = wheel.activeTime;
        report.data["activity_currency_earned"] = wheel.currencyEarnData.GetString();
        report.data["activity_currency_spent"] = wheel.eventTokensSpent;
        return report;
    });
}
