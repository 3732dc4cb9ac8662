using Kestova.Game.Board;

namespace Kestova.Game.Core;

/// <summary>Tells that the player has an item for the first time.</summary>
public static class EventItemFirstOccurrence
{
    public static void Send(string itemId, ItemType category) => Analytics.SendEvent("item_first_occurrence", new Dictionary<string, object>
    {
        ["session_id"] = Analytics.getSessionId(),
        ["level_id"] = Analytics.getLevelId(),
        ["item_id"] = itemId,
        ["category"] = category.ToString(),
    });
}
