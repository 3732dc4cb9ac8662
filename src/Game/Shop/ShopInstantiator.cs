using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>Builds the shop's list and its popup when they are first needed, and hands the list to the tab or the popup.</summary>
public sealed class ShopInstantiator
{
    readonly List<(ShopPlace Place, Func<ShopSectionView> Build)> sections = [];
    readonly Node popupLayer;
    readonly InterfaceLocks locks;
    ShopItemsView? shopItemsViewInstance;

    public ShopInstantiator(Node popupLayer, InterfaceLocks locks)
    {
        (this.popupLayer, this.locks) = (popupLayer, locks);
        shopTab = new(this);
        shopTab.onShopEntered += () => onShopEntered.Raise();
    }

    /// <summary>Raised when the popup is shown or brought to the front.</summary>
    public event Action? onOnShopPopupOpened;

    public event Action? onOnShopPopupClosed;

    /// <summary>Raised when the player comes to the tab or the popup opens, before the list is shown.</summary>
    public event Action? onShopEntered;

    public ShopTab shopTab { get; }

    /// <summary>Null until it is first opened.</summary>
    public ShopPopup? Popup { get; private set; }

    public bool IsShopPopupOpened => Popup is { isOpened: true };

    public bool ShopItemsViewInstantiated => shopItemsViewInstance is not null;

    /// <summary>Asking for it builds it.</summary>
    public ShopItemsView ItemsView => shopItemsViewInstance ??= BuildItemsView();

    /// <summary>Gives the shop a section, which is built together with the list.</summary>
    public void AddSection(ShopPlace place, Func<ShopSectionView> build)
    {
        sections.Add((place, build));
        shopItemsViewInstance?.AddSection(place, build());
    }

    /// <summary>Opens the popup, or brings it to the front.</summary>
    /// <param name="currencyType">The packs to scroll to.</param>
    public void ShowShopPopup(ShopCurrencyType? currencyType = null)
    {
        var popup = Popup ??= BuildPopup();
        var wasOpened = popup.isOpened;
        if (!popup.Show() && !popup.IsShown) return;
        if (!wasOpened)
        {
            onShopEntered.Raise();
            ItemsView.MoveInto(popup.ShopItemsViewContainer);
        }

        if (currencyType is { } type) ItemsView.SwitchToCurrencySection(type);
        ItemsView.Show();
        onOnShopPopupOpened.Raise();
    }

    public void ShowShopPopupFromGameField()
    {
        EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.shop_button_gf);
        ShowShopPopup();
    }

    public bool TryHideShopPopup() => Popup?.TryHide() is true;

    /// <summary>Shows the sections that a new level has opened, also in a shop that is open.</summary>
    public void OnLevelUpPopupClosed() => shopItemsViewInstance?.UpdateSections();

    internal void AddOwnSections(FlashSale flashSale, PackagesSection packages, ShopActions actions)
    {
        var config = ShopConifg.instance;
        var art = config.currencySpriteController;
        AddSection(ShopPlace.FlashSale, () => new FlashSalesSectionView(flashSale, actions));
        AddSection(ShopPlace.DailyDeals, () => new DailyDealsSectionView(config.dailyDealsSave, actions));
        AddSection(ShopPlace.Packages, () => new PackagesSectionView(packages, actions));
        AddSection(ShopPlace.NoAds, static () => new NoAdsShopSectionView());
        AddSection(ShopPlace.Offerwall, static () => new OfferwallSectionView());
        AddPacks(ShopPlace.Gems, "ui_chest_item_gem", Surfaces.Other, config.diamonds, art.GetGemsSprites);
        if (!Shop.IsEarthquakeShop) AddPacks(ShopPlace.Coins, "ui_chest_item_coin", Surfaces.Paid, config.coins, art.GetCoinsSprites);
        if (FlexValues.GetBool("shop_energy_section_enabled"))
        {
            AddPacks(ShopPlace.Energy, "ui_chest_item_energy", Surfaces.Go, config.energy, art.GetEnergySprites);
        }

        void AddPacks(ShopPlace place, string titleKey, PanelStyle surface, ShopProductData[] packs, Func<string[]> getSprites) =>
            AddSection(place, () => new CurrencySectionView(titleKey, surface, packs, art, getSprites));
    }

    ShopItemsView BuildItemsView()
    {
        var config = ShopConifg.instance;
        ShopProductData[] packs = [.. config.diamonds, .. config.coins, .. config.energy];
        var view = ShopItemsView.Build([.. packs.Where(static pack => !pack.hidden).Select(static pack => pack.iapId)]);
        foreach (var (place, build) in sections) view.AddSection(place, build());
        locks.Add(LockUIFlags.ShopItemsView, view.Node);
        return view;
    }

    ShopPopup BuildPopup()
    {
        var popup = new ShopPopup();
        popupLayer.Add(new Node("Shop popup", Layout.Fill()) { popup });
        locks.Add(LockUIFlags.ShopPopupClose, popup.GetCloseButton!);
        popup.OnHidden += OnPopupHidden;
        return popup;
    }

    void OnPopupHidden()
    {
        if (shopTab.IsShown) shopTab.ShowForce();
        else ItemsView.Hide();
        onOnShopPopupClosed.Raise();
    }
}
