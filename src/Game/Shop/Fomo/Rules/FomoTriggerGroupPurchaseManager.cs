namespace Kestova.Game.Shop;

/// <summary>Counts the purchases of each slot during one campaign of a purchase chain.</summary>
public static class FomoTriggerGroupPurchaseManager
{
    const string FOMO_TRIGGER_GROUP_PURCHASE = "FomoTriggerGroup.fomo_trigger_group_purchase";

    /// <summary>Starts the counts from zero, unless they belong to the campaign with that end.</summary>
    /// <returns>Whether a new campaign has begun.</returns>
    public static bool TryAddNewFomoTriggerGroup(string fomoGroupID, DateTime endDateTime)
    {
        // The stored text has whole seconds.
        var isKnown = InvariantDate.Read(GetSave(fomoGroupID).endDate) is { } stored && (stored - endDateTime).Duration() < TimeSpan.FromSeconds(1);
        if (!isKnown) Store(new() { endDate = InvariantDate.Write(endDateTime), fomoTriggerGroupID = fomoGroupID });
        return !isKnown;
    }

    /// <summary>How often the slot has been bought so far.</summary>
    public static int CurrentPurchaseLimit(string fomoGroupID, string offerID, string slotID) =>
        GetSave(fomoGroupID).Find(offerID, slotID)?.purchaseAmount ?? 0;

    public static void IncrementPurchase(string fomoGroupID, string offerID, string slotID)
    {
        var save = GetSave(fomoGroupID);
        if (save.Find(offerID, slotID) is { } status) status.purchaseAmount++;
        else save.statuses.Add(new() { offerID = offerID, slotID = slotID, purchaseAmount = 1 });
        Store(save);
    }

    public static void ResetPurchaseAmount(string fomoGroupID, string offerID)
    {
        var save = GetSave(fomoGroupID);
        foreach (var status in save.statuses.Where(status => status.offerID == offerID)) status.purchaseAmount = 0;
        Store(save);
    }

    static FomoTriggerGroupPurchaseSave GetSave(string groupId)
    {
        var save = DataStorage.GetObject<FomoTriggerGroupPurchaseSave>(
            FOMO_TRIGGER_GROUP_PURCHASE + groupId, JsonUtil.SerializerMode.Fast, deviceSpecific: false) ?? new();
        save.fomoTriggerGroupID = groupId;
        return save;
    }

    static void Store(FomoTriggerGroupPurchaseSave save)
    {
        DataStorage.SetString(FOMO_TRIGGER_GROUP_PURCHASE + save.fomoTriggerGroupID, JsonUtil.Serialize(save, JsonUtil.SerializerMode.Fast), false);
        DataStorage.Save(false);
    }
}

/// <summary>The order and the spelling of the fields are those of stored texts.</summary>
public sealed class FomoTriggerGroupPurchaseSave
{
    public string endDate = "";
    public List<SlotPurchaseStatus> statuses = [];
    public string fomoTriggerGroupID = "";

    public SlotPurchaseStatus? Find(string offerID, string slotID) => statuses.Find(status => status.offerID == offerID && status.slotID == slotID);
}

public sealed class SlotPurchaseStatus
{
    public string offerID = "";
    public string slotID = "";
    public int purchaseAmount;
}
