namespace Kestova.Game.Shop;

/// <summary>Where a section stands in the shop, from the top. With tabs, those from <see cref="CurrencyOffers"/> on make the other page.</summary>
public enum ShopPlace
{
    FlashSale,
    DailyDeals,
    Packages,
    HotPlates,
    Offers,
    NoAds,
    CurrencyOffers,
    Gems,
    Offerwall,
    Coins,
    Energy,
}

/// <summary>
/// A section of the shop. Its node is a column that takes the height of the rows which the section adds when it is created, and is
/// as wide in the tab as in the popup.
/// </summary>
public abstract class ShopSectionView : Component
{
    /// <summary>Whether it has anything to show; asked whenever the shop opens. It is first created when this holds.</summary>
    public virtual bool IsAvailable => true;

    /// <summary>Call it when <see cref="IsAvailable"/> may have changed while the shop is open.</summary>
    public void UpdateVisibility() => Node.Active = IsAvailable;

    /// <summary>Called when the shop opens, if the section is available. With tabs it may be on the other page, and not yet created.</summary>
    public virtual void OnShopShow()
    {
    }

    public virtual void OnShopHide()
    {
    }
}
