/*
 * Makes copies of an item description in two ways. Clone and Copy duplicate all fields through
 * MemberwiseClone, so lists and other referenced objects stay shared with the source.
 * CloneAsLocked and CloneAsBoxed start from Wrap instead, which fills a new object with selected
 * fields only. ItemObject calls these two and passes itself, so the variant points back at the
 * item it encloses.
 */
namespace Kestova.Game.Board;

public sealed partial class ItemData
{
    /// <summary>A shallow copy for the board, an inventory or a reward.</summary>
    public ItemData Clone()
    {
        var copy = Copy();
        copy.stimulusChestEpisode = 0;
        copy.stimulusItems = null;
        copy.startEpisode = 0;
        copy.canShowAsSourceContainer = true;
        copy.itemSpeedUpCostData = null;
        return copy;
    }

    /// <summary>A shallow copy for a balance to modify.</summary>
    internal ItemData Copy() => (ItemData)MemberwiseClone();

    /// <summary>Creates the locked variant, with the same texts and prices.</summary>
    public ItemData CloneAsLocked(ItemObject lockedObjectToUse)
    {
        var copy = Wrap();
        copy.locked = true;
        // lockedData stays null here, so GetLockedData falls back to this object's currentItemData
        // and follows a later OverrideItemData.
        copy.lockedObject = lockedObjectToUse;
        copy.itemType = itemType;
        copy.lockSprite = lockSprite;
        copy.boosterType = boosterType;
        copy.boosterTier = boosterTier;
        copy.dropType = dropType;
        return copy;
    }

    /// <summary>Creates the boxed variant.</summary>
    public ItemData CloneAsBoxed(ItemObject boxedItemToUse)
    {
        var copy = Wrap();
        copy.boxedItem = boxedItemToUse;
        // Order looks into boxedItem only for this type; with another type it would return the
        // copy's own order.
        copy.itemType = ItemType.boxed;
        return copy;
    }

    /// <summary>
    /// Fields left out keep their initial values. order, for one, stays -1, so a variant's position
    /// comes from the enclosed item.
    /// </summary>
    ItemData Wrap() => new()
    {
        itemCode = itemCode,
        chain = chain,
        fieldGroup = fieldGroup,
        remoteSprite = remoteSprite,
        chargedRemoteSprite = chargedRemoteSprite,
        containerItems = containerItems,
        predefinedItems = predefinedItems,
        dropsExp = dropsExp,
        bubbleConfigData = bubbleConfigData,
        startEpisode = startEpisode,
        difficultyPoints = difficultyPoints,
        mainSpriteName = mainSpriteName,
        chargedSpriteName = chargedSpriteName,
        backgroundAnimationName = backgroundAnimationName,
        destructionItemsReferences = destructionItemsReferences,
        containerItemsReferences = containerItemsReferences,
        rewardsItemsReferences = rewardsItemsReferences,
        predefinedItemsReferences = predefinedItemsReferences,
        stimulusItemsReferences = stimulusItemsReferences,
        flashSalesPriceGems = flashSalesPriceGems,
        flashSalesPriceCoins = flashSalesPriceCoins,
    };
}
