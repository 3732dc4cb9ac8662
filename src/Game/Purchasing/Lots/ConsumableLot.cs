using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>The product of a lot. It grants nothing itself: the feature that sells it grants its units.</summary>
public class ConsumableLot : Consumable
{
    readonly ILot? lot;

    public ConsumableLot(ILot lot) : this(lot.iapId, lot.lotId, lot.GetUnits())
    {
        this.lot = lot;
        available = lot.isValidProduct;
        if (!available) Log.Error($"Consumable is broken. Lot is no valid: {lot}");
    }

    /// <param name="productId">The store id.</param>
    public ConsumableLot(string productId, string id, IEnumerable<LotUnit>? newLotUnits) : base(id) =>
        (storeProductId, lotUnitsItems) = (productId, [.. newLotUnits ?? []]);

    public override string storeProductId { get; }

    public IReadOnlyList<LotUnit> lotUnitsItems { get; }

    /// <summary>The units as JSON; as objects, so that each kind writes its own members too.</summary>
    public override string snapshot => JsonUtil.Serialize<object[]>([.. lotUnitsItems], JsonUtil.SerializerMode.Default);

    public List<ItemPack> GetItemPacks() => [.. lotUnitsItems.Select(static unit => new ItemPack(unit))];

    public override void PurchaseSucceed(IStoreProduct product)
    {
        lot?.OnPurchased();
        OnPurchased(true, product);
    }

    public override void PurchaseFailed() => OnPurchased(false, null);

    public override void SetAvailable() => available = lot?.isValidProduct ?? true;
}

/// <summary>A lot that is bought once and then owned.</summary>
public abstract class NonConsumable(ILot lot) : ConsumableLot(lot)
{
    public bool purchased { get; protected set; }

    /// <summary>The marker of the store that sold it, which alone may revoke it; empty when that isn't known.</summary>
    public virtual string seller => "";

    public override void Init(IStoreProduct storeProduct)
    {
        base.Init(storeProduct);
        purchased |= storeProduct.receipt.Length > 0;
    }

    public virtual void RevokePurchase() => purchased = false;
}
