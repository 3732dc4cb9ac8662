using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>Sells anything of one price: special offers, and the slots of shortage offers.</summary>
public sealed class IAPSpecial(string iapName) : ConsumableObsolete($"{iapName};{nameof(IAPSpecial)}")
{
    public const string LotType = "special_offer";

    public override string storeProductId => iapName;

    /// <summary>A special offer that is paid late has no popup any more that counts it.</summary>
    protected override void ReturnDebt(DebtData debt, bool isLate)
    {
        base.ReturnDebt(debt, isLate);
        if (!isLate || debt.pathType is not EnumCurrencySourceType.SpecialOffer) return;

        SetAnalyticsData(debt.customPath, LotType);
        SpecialOfferManager.PurchaseSucceed(debt.customPath);
    }
}
