/*
 * Builds the events for spent coins, gems and energy, each with the amount, the running total, the
 * sink and the activity variant. The public energy constructors both go through a private one that
 * writes these shared values, and then add the batch values in their own way.
 */
using Kestova.Game.Activities;

namespace Kestova.Analytics;

/// <summary>Reports that the player has paid with coins.</summary>
public sealed class EventCurrencySoftSpend : AnalyticsEvent
{
    public EventCurrencySoftSpend(
        int amountFree, int amountPaid, int totalFree, int totalPaid,
        EnumCurrencySinkType pathType, EnumCurrencySink path, string variant)
        : base("spent_currency_soft")
    {
        (data["amount_free"], data["amount_paid"]) = (amountFree, amountPaid);
        (data["spent_total_free"], data["spent_total_paid"]) = (totalFree, totalPaid);
        (data["sink_type"], data["sink"], data["activity_variant"]) = (pathType.ToString(), path.ToString(), variant);
    }
}

/// <summary>Reports that the player has paid with gems.</summary>
public sealed class EventCurrencyHardSpend : AnalyticsEvent
{
    /// <summary>
    /// The sink is free text here and is sent unchanged, while the coin and energy events take an
    /// enumeration member and send its name.
    /// </summary>
    public EventCurrencyHardSpend(
        int amountFree, int amountPaid, int totalFree, int totalPaid,
        EnumCurrencySinkType pathType, string path, CurrentOpenedActivity openedActivity)
        : base("spent_currency_hard")
    {
        (data["amount_free"], data["amount_paid"]) = (amountFree, amountPaid);
        (data["spent_total_free"], data["spent_total_paid"]) = (totalFree, totalPaid);
        (data["sink_type"], data["sink"], data["activity_variant"]) = (pathType.ToString(), path, openedActivity.Variant);
    }
}

/// <summary>Reports that energy was used, once or several times in a row.</summary>
public sealed class EventCurrencyEnergySpend : AnalyticsEvent
{
    /// <param name="spendCount">The number of uses in the batch.</param>
    /// <param name="windowSec">The batch's duration in seconds, or -1.</param>
    public EventCurrencyEnergySpend(
        int amount, int totalSpent,
        EnumCurrencySinkType pathType, EnumCurrencySink path, CurrentOpenedActivity openedActivity,
        int spendCount, int windowSec)
        : this(amount, totalSpent, pathType, path, openedActivity.Variant)
    {
        // A count of zero or less leaves the key out instead of sending a meaningless number.
        if (spendCount > 0) data["spend_count"] = spendCount;
        // Zero is a valid duration, so only negative values are left out. A spendCount of 3 with a
        // windowSec of -1 gives spend_count 3 and no window_sec.
        if (windowSec >= 0) data["window_sec"] = windowSec;
    }

    /// <summary>
    /// Takes the variant as text, for callers without an opened activity at hand, and writes both
    /// batch values as they are: a windowSec of -1 is sent as -1.
    /// </summary>
    public EventCurrencyEnergySpend(
        int amount, int totalSpent,
        EnumCurrencySinkType pathType, EnumCurrencySink path, string activityVariant,
        int spendCount, int windowSec)
        : this(amount, totalSpent, pathType, path, activityVariant) =>
        (data["spend_count"], data["window_sec"]) = (spendCount, windowSec);

    /// <summary>
    /// Private, so that code outside the class has to pass the batch values through one of the
    /// overloads above.
    /// </summary>
    EventCurrencyEnergySpend(int amount, int totalSpent, EnumCurrencySinkType pathType, EnumCurrencySink path, string variant)
        : base("spent_currency_energy")
    {
        (data["amount"], data["spent_total"]) = (amount, totalSpent);
        (data["sink"], data["sink_type"], data["activity_variant"]) = (path.ToString(), pathType.ToString(), variant);
    }
}
