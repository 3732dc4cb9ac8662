namespace Kestova.Analytics;

/// <summary>Reports that the reward for discovering an item was claimed.</summary>
public sealed class EventCollectionClaimed : AnalyticsEvent
{
    public EventCollectionClaimed(string itemCode, bool isChainCompleted) : base("collection_claimed") =>
        (data["item_collected"], data["chain_completed"]) = (itemCode, isChainCompleted.ToString());
}
