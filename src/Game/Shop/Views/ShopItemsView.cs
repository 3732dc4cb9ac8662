using System.Numerics;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>The scrolling list of the shop's sections. There is one, which the tab and the popup pass between them.</summary>
public sealed class ShopItemsView : Component
{
    const float SectionGap = 44, ScrollSeconds = 0.3f;

    readonly List<(ShopPlace Place, ShopSectionView View)> sections = [];
    readonly Node content = ShopParts.Column("Sections", SectionGap);
    readonly Node itemsContainer = ShopParts.Column("Items", SectionGap), currencyContainer = ShopParts.Column("Currencies", SectionGap);
    readonly ScrollView scrollRect;
    readonly UIShopTabs? shopTabs;
    Button[] silenced = [];
    ShopPlace? scrollTarget;
    Tween? scrollTween;

    ShopItemsView()
    {
        scrollRect = new(content);
        if (UIShopTabs.AvailableInRemoteConfig) shopTabs = new(SetShopTab);
    }

    /// <summary>Whether the player is in the shop, and not just swiping past it.</summary>
    public bool isShown { get; private set; }

    public bool ScrollAnimationInProgress => scrollTarget is not null || scrollTween is { IsActive: true };

    /// <summary>The first section of that type.</summary>
    public T Section<T>() where T : ShopSectionView => sections.Select(static section => section.View).OfType<T>().First();

    public ShopSectionView? SectionAt(ShopPlace place) => sections.Find(section => section.Place == place).View;

    /// <summary>With tabs, shows the page of the currencies or that of the items.</summary>
    public void SetShopTab(bool isCurrency)
    {
        if (shopTabs is not null && (currencyContainer.Active != isCurrency || itemsContainer.Active == isCurrency))
        {
            (currencyContainer.Active, itemsContainer.Active) = (isCurrency, !isCurrency);
            shopTabs.SetTab(isCurrency);
            ScrollToTop();
        }

        if (isShown && itemsContainer.Active) CTAController.ResetReminder(CTAType.ShopButton);
    }

    public void SwitchToCurrencySection(ShopCurrencyType type)
    {
        if (type is not (ShopCurrencyType.gems or ShopCurrencyType.coins)) Log.Warning($"There is no section for currency type: {type}");
        ScrollTo(type is ShopCurrencyType.coins && SectionAt(ShopPlace.Coins) is not null ? ShopPlace.Coins : ShopPlace.Gems);
    }

    public void SwitchToSection(ShopSection section) => ScrollTo(section switch
    {
        ShopSection.freeGoods => ShopPlace.DailyDeals,
        ShopSection.crates => ShopPlace.Packages,
        ShopSection.hot_plates => ShopPlace.HotPlates,
        _ => ShopPlace.FlashSale,
    });

    /// <summary>Whether the list is scrolled to that part of it.</summary>
    public bool IsInSight(Node part)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        content.Parent!.GetWorldCorners(corners);
        return part.IsLive && part.WorldCenter.Y > corners[0].Y && part.WorldCenter.Y < corners[2].Y;
    }

    /// <summary>For a tutorial: stops the scrolling and every button outside of that node. None gives everything back.</summary>
    public void RestrictTo(Node? target)
    {
        foreach (var button in silenced) button.Interactable = true;
        silenced = target is null ? [] : [.. Node.AllBelow<Button>().Except(target.AllBelow<Button>()).Where(static button => button.Interactable)];
        foreach (var button in silenced) button.Interactable = false;
        scrollRect.On = target is null;
    }

    /// <param name="storeProductIds">What the shop sells for money, for the choice of the web shop.</param>
    internal static ShopItemsView Build(string[] storeProductIds)
    {
        var view = new ShopItemsView();
        view.content.Get<Column>()!.Padding = new(0, 22, 0, 30);
        view.content.Add(view.itemsContainer);
        view.content.Add(view.currencyContainer);
        var top = view.shopTabs is null ? 0 : UIShopTabs.Height;
        var list = new Node("List", Layout.Fill(0, top, 0, 0))
        {
            // The invisible panel takes the drags that begin between the cards.
            new Node("Viewport", Layout.Fill()) { new Panel(Surfaces.Sheet) { Alpha = 0 }, new Mask(22), view.scrollRect, view.content },
            ScrollBars.Build(view.scrollRect, Layout.Right(18, 10).Move(13, 0)),
        };

        // It stays in sight wherever the player is led in the list.
        var webShop = AppchargeSwitchView.Build(storeProductIds);
        webShop.Layout = Layout.Top(AppchargeSwitchView.Height).Move(0, -top);
        webShop.Get<AppchargeSwitchView>()!.onVisibilityChanged += isVisible =>
            list.Layout = Layout.Fill(0, isVisible ? top + AppchargeSwitchView.Height + ShopParts.Gap : top, 0, 0);
        var node = new Node("Shop items", Layout.Fill()) { list, webShop, view };
        if (view.shopTabs is { } tabs) node.Add(new Node("Shop tabs", Layout.Top(top)) { tabs });
        return view;
    }

    internal void AddSection(ShopPlace place, ShopSectionView section)
    {
        var container = place < ShopPlace.CurrencyOffers ? itemsContainer : currencyContainer;
        var node = ShopParts.Column(place.ToString(), ShopParts.Gap);
        node.Add(section);
        section.UpdateVisibility();
        container.Add(node);
        node.Index = sections.Count(other => other.View.Node.Parent == container && other.Place <= place);
        sections.Add((place, section));
    }

    /// <summary>Puts it into the tab or the popup, at the top of the items.</summary>
    internal void MoveInto(Node container)
    {
        if (Node.Parent != container) container.Add(Node);
        Node.Active = true;
        UpdateSections();
        SetShopTab(isCurrency: false);
        ScrollToTop();
    }

    internal void Show()
    {
        if (isShown) return;
        isShown = true;
        ScreensTracker.Activate(this, EnumInteractionScreen.shop);
        foreach (var (_, section) in sections.Where(static section => section.View.Node.Active)) section.OnShopShow();
        if (itemsContainer.Active) CTAController.ResetReminder(CTAType.ShopButton);
    }

    internal void Hide()
    {
        if (!isShown) return;
        isShown = false;
        ScreensTracker.Deactivate(this);
        foreach (var (_, section) in sections) section.OnShopHide();
    }

    internal void UpdateSections()
    {
        foreach (var (_, section) in sections) section.UpdateVisibility();
    }

    /// <summary>Sections have their heights only once the list is on the screen, which the tab isn't when it is asked for.</summary>
    protected override void LateUpdate()
    {
        if (scrollTarget is { } place) StartScrolling(place);
    }

    void ScrollToTop()
    {
        scrollTarget = null;
        scrollTween?.Stop();
        scrollRect.Velocity = default;
        scrollRect.Position = Vector2.UnitY;
    }

    void ScrollTo(ShopPlace place)
    {
        SetShopTab(isCurrency: place >= ShopPlace.CurrencyOffers);
        scrollTarget = place;
    }

    /// <summary>A section that isn't there leads to the top of its page.</summary>
    void StartScrolling(ShopPlace place)
    {
        scrollTarget = null;
        content.Rebuild();
        var range = content.Height - content.Parent!.Height;
        var depth = SectionAt(place)?.Node is { Active: true } node ? DepthOf(node) + DepthOf(node.Parent!) : 0;
        scrollTween?.Stop();
        scrollTween = scrollRect.ScrollTo(new(0, range > 0 ? 1 - Math.Clamp(depth / range, 0, 1) : 1), ScrollSeconds);

        // Summed up, since the popup may be too small to measure while it opens.
        static float DepthOf(Node row) =>
            row.Parent!.Children.TakeWhile(other => other != row).Where(static other => other.Active).Sum(static other => other.Height + SectionGap);
    }
}
