/*
 * Builds the events for gained soft currency, hard currency and energy. Each constructor writes
 * its own amounts and running totals into the data that the base class has already filled with the
 * common parameters, then calls AddSource, which writes the same four source keys for all of them.
 */
using Kestova.Game.Activities;
using Kestova.Game.Events;

namespace Kestova.Analytics;

/// <summary>Reports that the player was given some of a currency, and why.</summary>
public abstract class EventCurrencyEarn(string name) : AnalyticsEvent(name)
{
    private protected void AddSource(
        EnumCurrencySourceType pathType, EnumCurrencySource path, string pathCustom,
        CurrentOpenedActivity openedActivity, string activityVariant, int wsMilestone)
    {
        if (path is EnumCurrencySource.Custom && pathCustom.Length == 0) DebugEx.LogException(LogModule.Analytics, new InfoException("Path is empty!"));
        data["source_type"] = pathType.ToString();
        // The custom name is read only for Custom, where it must not be null; for other sources
        // the member's name is sent and pathCustom is ignored.
        data["source"] = path is EnumCurrencySource.Custom ? pathCustom : path.ToString();
        // The variant is taken from the first of these that isn't empty: the caller's argument,
        // the saved wheel variant if the source is FortuneWheel, and the opened activity. With an
        // empty argument and a saved "b", a wheel gain reports "b".
        if (activityVariant.Length == 0 && path is EnumCurrencySource.FortuneWheel) activityVariant = LuckyWheelSave.variant;
        data["activity_variant"] = activityVariant.Length > 0 ? activityVariant : openedActivity.Variant;
        // A milestone of -1 stands for none and is sent as the text "null", so the key is present
        // either way; 0 is sent as a number.
        data["activity_milestone"] = wsMilestone == -1 ? "null" : wsMilestone;
    }
}

public sealed class EventCurrencySoftEarn : EventCurrencyEarn
{
    public EventCurrencySoftEarn(
        int amountFree, int amountPaid, int totalFree, int totalPaid,
        EnumCurrencySourceType pathType, EnumCurrencySource path, string pathCustom,
        CurrentOpenedActivity openedActivity, string activityVariant, int wsMilestone)
        : base("earned_currency_soft")
    {
        (data["amount_free"], data["amount_paid"]) = (amountFree, amountPaid);
        (data["earned_total_free"], data["earned_total_paid"]) = (totalFree, totalPaid);
        AddSource(pathType, path, pathCustom, openedActivity, activityVariant, wsMilestone);
    }
}

public sealed class EventCurrencyHardEarn : EventCurrencyEarn
{
    public EventCurrencyHardEarn(
        int amountFree, int amountPaid, int totalFree, int totalPaid,
        EnumCurrencySourceType pathType, EnumCurrencySource path, string pathCustom,
        CurrentOpenedActivity openedActivity, string activityVariant, int wsMilestone)
        : base("earned_currency_hard")
    {
        (data["amount_free"], data["amount_paid"]) = (amountFree, amountPaid);
        (data["earned_total_free"], data["earned_total_paid"]) = (totalFree, totalPaid);
        AddSource(pathType, path, pathCustom, openedActivity, activityVariant, wsMilestone);
    }
}

public sealed class EventCurrencyEnergyEarn : EventCurrencyEarn
{
    public EventCurrencyEnergyEarn(
        int amountFree, int amountPaid, int totalFree, int totalPaid,
        EnumCurrencySourceType pathType, EnumCurrencySource path, string pathCustom,
        CurrentOpenedActivity openedActivity,
        int amountAds, int totalAds,
        string activityVariant, int wsMilestone)
        : base("earned_currency_energy")
    {
        (data["amount_free"], data["amount_paid"], data["amount_ads"]) = (amountFree, amountPaid, amountAds);
        (data["earned_total_free"], data["earned_total_paid"], data["earned_total_ads"]) = (totalFree, totalPaid, totalAds);
        AddSource(pathType, path, pathCustom, openedActivity, activityVariant, wsMilestone);
        // Has to follow AddSource, which has just written "Collections" under this key. Only
        // energy gained from albums is renamed; the soft and hard events keep the member's name.
        if (pathType is EnumCurrencySourceType.Albums && path is EnumCurrencySource.Collections) data["source"] = "Albums";
    }
}
