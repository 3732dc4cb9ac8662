using Kestova.Game.Progress;

namespace Kestova.Analytics;

/// <summary>Reports an order that was delivered and paid.</summary>
public sealed class EventOrderCompleted : AnalyticsEvent
{
    public EventOrderCompleted(Goal goal) : base("order_completed") => data["order_id"] = goal.id;
}
