namespace Kestova.Analytics;

/// <summary>Reports that the player was given an energy generator or one of its chests; other items don't matter here.</summary>
public sealed class EventItemEarn : AnalyticsEvent
{
    static readonly HashSet<string> targetItems = ["egen1", "egen2", "egen3", "egen4", "egen5", "egen_offer", "gch1", "gch2", "gch3", "gch4", "gch5"];

    EventItemEarn(string itemCode) : base("item_earn") =>
        (data["item_code"], data["amount"]) = (itemCode, 1);

    public static void Send(string itemCode)
    {
        if (targetItems.Contains(itemCode)) Analytics.Report(() => new EventItemEarn(itemCode));
    }
}
