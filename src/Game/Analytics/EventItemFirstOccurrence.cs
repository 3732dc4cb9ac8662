using Kestova.Game.Board;

namespace Kestova.Analytics;

/// <summary>Reports that the player has an item for the first time.</summary>
public static class EventItemFirstOccurrence
{
    public static void Send(string itemId, ItemType category) => Analytics.SendEvent(new AnalyticsEvent("item_first_occurrence")
    {
        data = { ["item_id"] = itemId, ["category"] = category.ToString() },
    });
}
