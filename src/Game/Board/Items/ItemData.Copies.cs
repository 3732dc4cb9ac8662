namespace Kestova.Game.Board;

public sealed partial class ItemData
{
    /// <summary>A copy for the board, an inventory or a reward. What it refers to is shared.</summary>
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

    /// <summary>The same description, to be changed by a balance.</summary>
    internal ItemData Copy() => (ItemData)MemberwiseClone();

    /// <summary>This item behind a lock. Its texts and prices stay those of the item.</summary>
    public ItemData CloneAsLocked(ItemObject lockedObjectToUse)
    {
        var copy = Wrap();
        copy.locked = true;
        copy.lockedObject = lockedObjectToUse;
        copy.itemType = itemType;
        copy.lockSprite = lockSprite;
        copy.boosterType = boosterType;
        copy.boosterTier = boosterTier;
        copy.dropType = dropType;
        return copy;
    }

    /// <summary>This item in a box.</summary>
    public ItemData CloneAsBoxed(ItemObject boxedItemToUse)
    {
        var copy = Wrap();
        copy.boxedItem = boxedItemToUse;
        copy.itemType = ItemType.boxed;
        return copy;
    }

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
