namespace Kestova.Game.Shop;

/// <summary>Offers that are bought out one after the other, up to a limit for each campaign.</summary>
sealed class FomoPurchaseChain(string groupId, FomoOffer[] offers, int limit, DateTime? campaignEnd)
{
    readonly string positionKey = "FomoTriggerGroup.currentOrderIndex" + groupId;
    readonly string boughtOutKey = "FomoTriggerGroup.sequence_purchase_limit" + groupId;

    int Position
    {
        get => DataStorage.GetCount(positionKey, deviceSpecific: false) % offers.Length;
        set => DataStorage.SetInt(positionKey, value % offers.Length, false);
    }

    int BoughtOut
    {
        get => DataStorage.GetInt(boughtOutKey, false, 0);
        set => DataStorage.SetInt(boughtOutKey, value, false);
    }

    /// <summary>The offer whose turn it is; null when the campaign's limit is spent.</summary>
    public FomoOffer? Current()
    {
        if (offers.Length == 0 || campaignEnd is not { } end) return null;
        if (FomoTriggerGroupPurchaseManager.TryAddNewFomoTriggerGroup(groupId, end)) (Position, BoughtOut) = (0, 0);
        return BoughtOut < limit ? offers[Position] : null;
    }

    /// <summary>Moves on if the current offer is bought out.</summary>
    public FomoOffer? TryChooseNext()
    {
        var current = Current();
        if (current?.HaveAllSlotsBeenPurchased(groupId) is not true) return current;
        if (++BoughtOut < limit)
        {
            FomoTriggerGroupPurchaseManager.ResetPurchaseAmount(groupId, current.id);
            Position++;
        }

        DataStorage.Save(false);
        return Current();
    }
}
