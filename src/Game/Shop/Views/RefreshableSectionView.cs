/*
 * Adds a footer with two refresh buttons to a list of goods; the sealed classes at the end supply
 * the goods, title and colour. While enabled, the view listens to its goods: a state change
 * updates the items, a timer update the countdown and the video button. Clicks are passed on to
 * the goods.
 */
using Kestova.Ads;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>A section with buttons that bring other goods at once, for gems or for a video.</summary>
public abstract class RefreshableSectionView(RefreshableSection goods, ShopSection section, string titleKey, PanelStyle surface, ShopActions actions)
    : ItemSectionView(section, titleKey, surface, actions)
{
    const float ButtonHeight = 124;

    readonly PricedButton refreshRvButton = new(Surfaces.Other), refreshGemsButton = new(Surfaces.Paid);

    public override bool IsAvailable => goods.IsFeatureEnabled() && Slots.Count > 0;

    protected override IReadOnlyList<ShopSlot> Slots => goods.GetSlots();

    protected virtual bool IsVideoOffered => goods.AreRefreshButtonsEnabled() && RewardedAd.IsReady(goods.Placement);

    public override void OnShopShow()
    {
        if (IsVideoOffered) MergeAnalytics.RVOffered(goods.Placement);
    }

    protected override void Created()
    {
        base.Created();
        AddButton("Refresh for a video", refreshRvButton, Cost.Video, () => goods.BuyRefreshForRv(UpdateRvRefreshButton));
        AddButton("Refresh for gems", refreshGemsButton, Cost.Gems(goods.RefreshPriceGem), RefreshForGems);
        Footer.Height = ButtonHeight;
        Footer.Active = goods.AreRefreshButtonsEnabled();
    }

    protected override void Enabled()
    {
        goods.onStateUpdated += UpdateItems;
        goods.onTimerUpdated += UpdateTimerString;
        // Events raised while the view was disabled were missed, so items, countdown and video
        // button are brought up to date at once.
        UpdateItems();
        UpdateTimerString(goods.TimeLeft);
    }

    /// <summary>
    /// Without this, enabling the view again would subscribe twice and handle each event twice.
    /// </summary>
    protected override void Disabled()
    {
        goods.onStateUpdated -= UpdateItems;
        goods.onTimerUpdated -= UpdateTimerString;
    }

    /// <summary>
    /// No event here tells when a video becomes ready, so the goods' timer also serves to check it
    /// again.
    /// </summary>
    protected override void UpdateTimerString(TimeSpan left)
    {
        base.UpdateTimerString(left);
        UpdateRvRefreshButton();
    }

    void AddButton(string name, PricedButton button, Cost cost, Action click)
    {
        (button.LocalizedText, button.Cost, button.OnClick) = (ShopParts.Text("ui_shop_button_refresh"), cost, click);
        Footer.Add(new Node(name, Layout.Size(270, ButtonHeight)) { button });
    }

    /// <summary>The next click would replace these new goods, so it has to be a deliberate one.</summary>
    void RefreshForGems()
    {
        goods.BuyRefreshForCurrency();
        refreshGemsButton.CountAsNew();
    }

    void UpdateRvRefreshButton() => refreshRvButton.IsVisible = IsVideoOffered;
}

public sealed class FlashSalesSectionView(FlashSale flashSale, ShopActions actions)
    : RefreshableSectionView(flashSale, ShopSection.flashSale, "ui_shop_header_flash_sale", Surfaces.Paid, actions)
{
    /// <summary>
    /// With the flag absent or false, the button stays hidden and no offer is reported when the
    /// shop opens.
    /// </summary>
    protected override bool IsVideoOffered => FlexValues.GetBool("flash_sale_refresh_for_RV_enabled", false) && base.IsVideoOffered;
}

/// <summary>
/// For cards in ShopSection.crates a negative stock such as -1 means no limit; in other sections it
/// counts as sold out.
/// </summary>
public sealed class PackagesSectionView(PackagesSection packages, ShopActions actions)
    : RefreshableSectionView(packages, ShopSection.crates, "ui_shop_header_packages", Surfaces.Ribbon, actions);
