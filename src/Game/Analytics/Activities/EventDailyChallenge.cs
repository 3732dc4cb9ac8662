/*
 * Reports a daily challenge under the event names that activities use, with a fixed id and play
 * number. SendDistribute raises the variant's counter in DataStorage and then reports, while
 * SendComplete only reports. The overall attempt comes from the challenge's save data instead.
 */
using Kestova.Game.Events;

namespace Kestova.Analytics;

/// <summary>The start and the end of a daily challenge, reported like those of an activity but with a counter of its own.</summary>
public sealed class EventDailyChallenge : AnalyticsEvent
{
    const string AttemptsKey = "DC_ACT_DISTRIBUTE";

    EventDailyChallenge(string name, DailyChallengeSaveData challenge) : base(name)
    {
        data["activity_id"] = "daily_challenge";
        data["activity_variant"] = challenge.variant;
        data["activity_atmpt"] = challenge.attempt;
        // A missing counter is reported as 1 but, unlike in EventActivity, not stored.
        data["activity_variant_atmpt"] = Math.Max(1, VariantAttempts(challenge));
        data["play_per_duration"] = 1;
    }

    /// <summary>Also counts this appearance of the variant.</summary>
    public static void SendDistribute(DailyChallengeSaveData challenge)
    {
        // Raised before the report, which reads the same counter.
        DataStorage.SetInt(AttemptsKey + challenge.variant, VariantAttempts(challenge) + 1, false);
        Analytics.Report(() => new EventDailyChallenge("activity_distribute", challenge));
    }

    /// <summary>
    /// A manual end takes one off the claimed rewards: 5 claimed and a repeatable index of 2 give a
    /// result of 6, against 7 for an automatic end.
    /// </summary>
    public static void SendComplete(DailyChallengeSaveData ended) => Analytics.Report(() => new EventDailyChallenge("activity_complete", ended)
    {
        data =
        {
            ["completion_way"] = ended.manualEnd ? "manual" : "auto",
            ["completion_result"] = ended.claimedRewards.Count - (ended.manualEnd ? 1 : 0) + ended.repeatableRewardIndex,
            ["energy_spent"] = ended.energySpent,
            ["time_spent"] = ended.activeTime,
        },
    });

    static int VariantAttempts(DailyChallengeSaveData challenge) => DataStorage.GetInt(AttemptsKey + challenge.variant, false, 0);
}
