/*
 * Decides whether a booster may be used on a target item. CanApply picks the rule for the
 * booster's type, then applies the tier limit that all types share. The wildcard and divider rules
 * both start from IsPlain and also look through the target's whole chain, not just the target.
 */
namespace Kestova.Game.Board;

/// <summary>A booster that acts on the item that it is dropped onto.</summary>
public sealed class ItemTargetBooster : ItemMerging
{
    const string BoostersChain = "boosterspeedup";

    /// <summary>Whether the booster can be applied to the target.</summary>
    public bool CanApply(Item target)
    {
        var canApply = itemData.boosterType switch
        {
            BoosterType.speedup => CanApplySpeedup(target),
            BoosterType.wildcard => CanApplyWildcard(target),
            BoosterType.divider => CanApplyDivider(target),
            _ => Refuse(),
        };
        // Tier -1 means no limit. Otherwise tier 3 accepts a target of order 3 and rejects one of
        // order 4.
        return canApply && (itemData.boosterTier == -1 || target.itemData.Order <= itemData.boosterTier);
    }

    static bool CanApplySpeedup(Item target) => target.interactable && target is IBoosterSpeedup container && container.CanBoost();

    /// <summary>Containers that must be filled only merge with their like.</summary>
    static bool CanApplyWildcard(Item target) =>
        IsPlain(target) && target is not ItemChargeableContainer && target.itemData.boosterType is not BoosterType.wildcard && !target.isMaxLevel
        && !ChainHolds(target, static kind => kind
            is ItemType.container or ItemType.finiteContainer or ItemType.autoSpawnContainer or ItemType.containerPredictable
            or ItemType.finiteContainerPredictable or ItemType.targetBooster);

    /// <summary>
    /// The type list at the end tests only the target's own type, while ChainHolds rejects it for
    /// any target booster in its chain.
    /// </summary>
    static bool CanApplyDivider(Item target) =>
        IsPlain(target) && target.itemData.Order >= 1 && !ChainHolds(target, static kind => kind is ItemType.targetBooster) && target.itemData.itemType
            is ItemType.simple or ItemType.rewardsBox or ItemType.stimulusChest or ItemType.chargeContainer
            or ItemType.targetBooster or ItemType.energyGenerator or ItemType.chargeContainerPredictable;

    /// <summary>
    /// The pattern fails on null, so the later checks can read the target.
    /// </summary>
    static bool IsPlain(Item target) =>
        target is { interactable: true, isItBubble: false } && target.chainName != BoostersChain && target.itemData.itemType is not ItemType.consumable;

    /// <summary>
    /// An item without a chain holds nothing, and empty entries in the chain are skipped.
    /// </summary>
    static bool ChainHolds(Item target, Predicate<ItemType> kind) =>
        target.itemData.chain is { } chain && Array.Exists(chain.currentItems, item => item is not null && kind(item.currentItemData.itemType));

    /// <summary>
    /// Logs the unknown type and yields false, so the tier is not checked.
    /// </summary>
    bool Refuse()
    {
        DebugEx.LogException(LogModule.GameState, new InfoException($"Unexpected booster type for item code: {GetItemCode()}"));
        return false;
    }
}
