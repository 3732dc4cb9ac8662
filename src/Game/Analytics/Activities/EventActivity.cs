/*
 * Builds the reports on an activity from its handing out to its end. Two counters in DataStorage,
 * one for the activity and one for its variant, feed the attempt numbers: SendDistribute raises
 * them, and the constructor reads them into each report. Treasure hunts are left out of the
 * registering, the counting and the reports on distribution and results, but their start,
 * continuation, completion and milestones can still be reported here.
 */
using System.Globalization;
using Kestova.Game.Activities;

namespace Kestova.Analytics;

/// <summary>The reports on the life of an appearance. Each tells how often the activity and its variant were handed out.</summary>
public sealed class EventActivity : AnalyticsEvent
{
    const string AttemptsKey = "ACT_DISTRIBUTE";

    readonly ActivityInstance instance;

    /// <summary>
    /// Fills in the fields that the reports share. Reading the attempts may also store them, see
    /// ReadAttempts.
    /// </summary>
    EventActivity(string name, ActivityInstance instance, bool tellsPlay = true) : base(name)
    {
        this.instance = instance;
        data["activity_id"] = instance.ActivityID;
        data["activity_variant"] = instance.variant;
        data["activity_atmpt"] = ReadAttempts(KeyOf(instance));
        data["activity_variant_atmpt"] = ReadAttempts(KeyOf(instance) + instance.variant);
        // playsCount holds the plays before this one, so a count of 0 is reported as play 1.
        if (tellsPlay) data["play_per_duration"] = instance.playsCount + 1;
    }

    /// <summary>Reports hold the names.</summary>
    public enum InteractionType
    {
        Unknown,
        advance_claim,
        interact_results,
        ignor_results,
        instant_claim_ws,
    }

    /// <summary>Registers the counters of a loaded instance, so that a cloud save carries them.</summary>
    public static void Init(ActivityInstance instance)
    {
        // Treasure hunts have no counters raised by SendDistribute, so none are registered for
        // them.
        if (IsMergeTreasures(instance)) return;

        DataStorage.RegisterInt(KeyOf(instance), false);
        DataStorage.RegisterInt(KeyOf(instance) + instance.variant, false);
    }

    public static void SendDistribute(ActivityInstance instance)
    {
        if (IsMergeTreasures(instance)) return;

        // Both counters go up before the report is built, as its constructor reads them: the
        // second handing out reports attempt 2, not 1.
        foreach (var key in (ReadOnlySpan<string>)[KeyOf(instance), KeyOf(instance) + instance.variant])
        {
            DataStorage.SetInt(key, DataStorage.GetInt(key, false, 0) + 1, false);
        }

        Analytics.Report(() => new EventActivity("activity_distribute", instance));
    }

    public static void SendStart(ActivityInstance instance) =>
        Analytics.Report(() => new EventActivity("activity_start", instance).WithTimestamp());

    public static void SendContinue(ActivityInstance instance) =>
        Analytics.Report(() => new EventActivity("activity_continue", instance).WithTimestamp());

    public static void SendComplete(ActivityInstance instance, int completionResult, int spendSeconds) => Analytics.Report(() =>
    {
        // The initializer adds its entries to the dictionary that the constructor has already
        // filled; it does not replace it.
        var report = new EventActivity("activity_complete", instance)
        {
            data =
            {
                ["completion_way"] = instance.CompletionWay.ToString(),
                ["completion_result"] = completionResult,
                ["time_spent"] = spendSeconds,
                ["energy_spent"] = instance.energySpent,
                ["energy_spent_on_speedup"] = instance.energySpentOnSpeedUp,
                ["energy_spent_on_spawn"] = instance.energySpentOnSpawn,
                ["activity_open_count"] = instance.openCount,
            },
        }.WithTimestamp();
        report.data["merges_count"] = instance.mergeSpent;
        // Only a treasure hunt tells its tickets by source, as JSON text such as
        // {"m":3,"su":0,"b":1,"s":0}. Other activities send an empty text.
        report.data["activity_currency_earned"] = IsMergeTreasures(instance)
            ? $$"""{"m":{{instance.ticketsMerge}},"su":{{instance.ticketsSpeedUp}},"b":{{instance.ticketsBubble}},"s":{{instance.ticketsShop}}}"""
            : "";
        return report;
    });

    /// <param name="milestone">The level of a workshop; null for other kinds.</param>
    public static void SendResultInteract(ActivityInstance instance, InteractionType type, int? milestone)
    {
        if (IsMergeTreasures(instance)) return;

        // A missing milestone is sent as the text "null", so the field is present either way.
        Analytics.Report(() => new EventActivity("activity_result_interact", instance)
        {
            data = { ["interaction_type"] = type.ToString(), ["activity_milestone"] = (object?)milestone ?? "null" },
        });
    }

    public static void SendMilestoneReached(ActivityInstance instance, int milestone) => Analytics.Report(() =>
    {
        // This report alone leaves out the play number.
        var report = new EventActivity("activity_milestone_reached", instance, tellsPlay: false).WithTimestamp();
        report.data["activity_milestone"] = milestone;
        return report;
    });

    static bool IsMergeTreasures(ActivityInstance instance) => instance.ActivityID == nameof(ActivityTypeID.merge_treasures);

    /// <summary>
    /// The variant's key is this one with the variant appended, without a separator. Changing
    /// either form would cut players off from the counts they have stored.
    /// </summary>
    static string KeyOf(ActivityInstance instance) => AttemptsKey + instance.ActivityID;

    /// <summary>An instance from a save without counters is the first attempt.</summary>
    static int ReadAttempts(string key)
    {
        // A missing counter is stored as 1, not merely reported so, and the next SendDistribute
        // then makes it 2.
        var attempts = Math.Max(1, DataStorage.GetInt(key, false, 0));
        DataStorage.SetInt(key, attempts, false);
        return attempts;
    }

    /// <summary>
    /// Returns the report itself, so that the call can be chained. The invariant culture writes the
    /// time in the same form on every device.
    /// </summary>
    EventActivity WithTimestamp()
    {
        data["activity_distribute_timestamp"] = instance.TriggerTime.ToString(CultureInfo.InvariantCulture);
        return this;
    }
}
