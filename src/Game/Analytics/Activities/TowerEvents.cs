using Kestova.Game.Events;

namespace Kestova.Analytics;

/// <summary>The entry popup of the tower of fortune was answered.</summary>
public sealed class EventHotplatesPopup : AnalyticsEvent
{
    public EventHotplatesPopup(string? startSource, int startPrice, bool started) : base("hotplates_popup") =>
        (data["start_source"], data["start_price"], data["started"]) = (startSource ?? "", startPrice, started);
}

/// <summary>A run in the tower of fortune was claimed or given up.</summary>
public sealed class EventHotplatesComplete : AnalyticsEvent
{
    public EventHotplatesComplete(TowerOfFortuneManager.State state) : base("hotplates_complete")
    {
        data["start_source"] = state.startSource ?? "";
        data["start_price"] = state.startPrice;
        data["completion"] = state.completion ?? "";
        data["round"] = state.round;
        data["spent_gem"] = state.spentGem + state.startPrice;
        data["earned_gem"] = state.earnedGem;
        data["play_on_count"] = state.playOnCount;
        data["play_on_gem_count"] = state.playOnGemCount;
        data["time_spent"] = state.timeSpent;
    }
}
