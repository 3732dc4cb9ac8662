using Kestova.Game.Progress;

namespace Kestova.Game.Core;

/// <summary>Reports an order that was delivered and paid.</summary>
public sealed class EventOrderCompleted : AnalyticsEvent
{
    public EventOrderCompleted(string sessionId, string gameId, Goal goal) : base("order_completed", sessionId, gameId) => data["order_id"] = goal.id;
}
