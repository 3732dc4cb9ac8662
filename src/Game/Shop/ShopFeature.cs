using Kestova.Ads;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using static Kestova.Analytics.EventUiFirstUsedOutsideFtue;

namespace Kestova.Game.Shop;

/// <summary>Opens the shop: its goods, its tab and popup, and the ways that lead there.</summary>
public sealed class ShopFeature : Feature
{
    /// <summary>The level from which the board has a button for the shop.</summary>
    const int FieldButtonLevel = 3;

    FTUEFlashSale? tutorial;

    public ShopInstantiator Instantiator => field ??= new(Scene.Popups, Scene.Locks);

    /// <summary>Where offers sign up for their turn when gems are missing.</summary>
    public Shortages Shortages => field ??= new(currency => OpenShopTabOrWindow(currency));

    public Shop Shop { get; private set; } = null!;

    public FlashSale FlashSale { get; private set; } = null!;

    public PackagesSection Packages { get; private set; } = null!;

    /// <summary>The shop's button below the board. It has no parent until the player has reached its level.</summary>
    public Node FieldButton => field ??= new("Shop button", Layout.Size(BottomRow.Height, BottomRow.Height))
    {
        new Panel(Surfaces.Paid),
        new Button(Instantiator.ShowShopPopupFromGameField),
        new Node("Sign", Layout.Fill(16, 10, 16, 22)) { new Picture("shop tab") { Touchable = false } },
        CTAController.Build(CTAType.ShopButton),
    };

    public void Init()
    {
        var state = Scene.GameState;
        FlashSale = new(
            () => state.GetCurrentLevelGoalsProgress(true), () => state.GetNextLevelGoalsProgressFlashSale(true), state.FlashSaleItemValueStored);
        Packages = new(() => state.GetCurrentLevelGoalsProgress(false), GameState.GetNextLevelGoals, ShopConifg.instance.GetCrates);
        Shop = new(Shortages, FlashSale, Packages);
        Scene.Gameplay.itemInformation.BuyShopItem = Shop.BuyItem;
        CurrencyManager.instance.gemsSystem.onNotEnoughGems += Shortages.OnNotEnoughGems;
        CurrencyManager.instance.coinsSystem.onNotEnoughCoins += Shortages.OnNotEnoughCoins;

        Instantiator.AddOwnSections(FlashSale, Packages, new(Shop.BuyItem, Scene.InfoPopup.ShowInfoForCurrentEpisode, FlyBoughtItem));
        UIPackedShopOffers.AddTo(Instantiator);
        Instantiator.onShopEntered += Packages.TryInitializeFirstSlots;
        Instantiator.onShopEntered += ShopConifg.instance.ForceUpdateDailyDeals;
        Instantiator.onShopEntered += ApplovinUserEvents.TrackGameShopEnter;
        Instantiator.onOnShopPopupOpened += Scene.InfoPanel.ResetUndoState;
        Scene.Menu.Tabs.SetPage(TabIds.Shop, Instantiator.shopTab);
        Scene.Get<LevelEndFeature>().Closed += OnLevelUpPopupClosed;

        CTAController.onReminderChanged += () => Scene.Tabs.SetNews(TabIds.Shop, CTAController.IsReminderActive(CTAType.ShopButton));
        CTAController.ResetReminder(CTAType.ShopButton);
        AddFieldButton();
    }

    public void RegisterTutorial()
    {
        tutorial = new(this);
        Scene.Get<TutorialsFeature>().Manager.Add(tutorial, ModalWindowsTriggerType.FTUEFlashSale);
        tutorial.Watch();
    }

    /// <summary>Goes to the shop's tab in the village; at a board or over a popup, opens its popup.</summary>
    /// <param name="moveToCurrency">The packs to scroll to.</param>
    public void OpenShopTabOrWindow(ShopCurrencyType? moveToCurrency = null)
    {
        tutorial?.OnShopOpenedNonManually();
        if (OpenedPopupTracker.anyPopupsOpened || !GameScreensTranslator.IsInVillage)
        {
            Instantiator.ShowShopPopup(moveToCurrency);
            return;
        }

        Scene.Tabs.SetTab(TabIds.Shop);
        if (moveToCurrency is { } currency) Instantiator.ItemsView.SwitchToCurrencySection(currency);
    }

    /// <summary>What the buttons of the currency bar do.</summary>
    public void OpenFromBar(ShopCurrencyType currency)
    {
        Send(currency is ShopCurrencyType.coins ? UiId.coin_button : UiId.gem_button);
        OpenShopTabOrWindow(currency);
    }

    protected override void Destroyed()
    {
        FlashSale?.StopTimer();
        Packages?.StopTimer();
    }

    void OnLevelUpPopupClosed()
    {
        FlashSale.TryInitializeSlots();
        Packages.TryInitializeFirstSlots();
        ShopConifg.instance.ForceUpdateDailyDeals();
        Instantiator.OnLevelUpPopupClosed();
        AddFieldButton();
    }

    void AddFieldButton()
    {
        if (ProfileStorage.numLevels < FieldButtonLevel || FieldButton.Parent is not null) return;
        Scene.Gameplay.bottomRow.AddSign(FieldButton);
        Scene.Locks.Add(LockUIFlags.ShopButton, FieldButton);
    }

    /// <summary>To the rewards box where that is in sight, and otherwise towards home, which leads to it.</summary>
    void FlyBoughtItem(Sprite? sprite, Node from)
    {
        if (RewardsBox.FlyToBox is { } box) FlyingItem.CreateAndFlyCanvas(from, box, sprite, 0, 1, null);
        else FlyingItem.FlyToHomeBtn(sprite, from, Scene.Tabs.GetFtuePointer(TabIds.Home));
    }
}
