using Kestova.Game.Tutorials;
using Kestova.Game.Workshops;

namespace Kestova.Game.Board;

/// <summary>
/// The rules for bubbles. A merge may leave a copy of its result in a bubble, which is freed for gems or bursts. This config sets which
/// items do so, how long a bubble lasts, how many a field may hold, and what a burst one leaves.
/// </summary>
public sealed partial class BubblesConfig(params BubbleConfig[] items)
{
    /// <summary>The item of the tutorial's bubble.</summary>
    const string TutorialItem = "tb5";

    readonly Dictionary<string, BubbleConfig> rules = First(items);
    readonly Dictionary<string, BubbleConfig> overrides = [];

    /// <summary>The rule for that item; none when it never bubbles.</summary>
    public BaseBubbleConfig? GetConfig(string itemCode)
    {
        if (itemCode == TutorialItem && FTUEBubbles.isReadyOrInProgress) return new FTUEBubbleConfig();
        return FTUEBubbles.notCompleted ? new EmptyBubbleConfig() : overrides.GetValueOrDefault(itemCode) ?? rules.GetValueOrDefault(itemCode);
    }

    /// <summary>Adds a rule for an item that has none.</summary>
    public void TryAddToItemsCache(BubbleConfig config) => rules.TryAdd(config.item.GetItemCode(), config);

    /// <summary>Overrides an item's default rule with a balance set's rule.</summary>
    public void OverrideConfig(string itemCode, BubbleConfig config)
    {
        if (!overrides.TryAdd(itemCode, config)) DebugEx.LogError(LogModule.Configs, $"Failed to add config for {itemCode}");
    }

    /// <summary>Removes all overrides.</summary>
    public void RemoveConfig() => overrides.Clear();

    /// <summary>Whether a bubble of that price may be freed by watching a video.</summary>
    public bool NeedToShowBubbledDropsForRV(int cost) => bubbledDropsForRVEnabled && cost <= bubbledDropsForRVPriceThreshold;

    /// <summary>Whether a bubble that bursts on that field leaves something behind.</summary>
    public bool GiveRewardsForField(FieldGroup fieldGroup) =>
        dropIsActive
        && (fieldGroup.Type is not FieldGroup.FIELD_TYPE_WORKSHOPS || WorkshopConfig.HasBubblesReward(fieldGroup.Subtype))
        && !FTUEBubbles.notCompleted;

    static Dictionary<string, BubbleConfig> First(BubbleConfig[] items) =>
        items.DistinctBy(static rule => rule.item.GetItemCode()).ToDictionary(static rule => rule.item.GetItemCode());
}
