using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>Gives the player an item of the flash sale for free, in the popup or in the tab, and leads on to the rewards box.</summary>
public sealed class FTUEFlashSale(ShopFeature shop) : ScriptedTutorial(EnumFtue.FlashSale, ModalWindows.ftue_flash_sale)
{
    const string FTUE_FLASH_SALE_ENDED_KEY = "FTUEFlashSale.ftue_flash_sale_ended";

    /// <summary>The game has opened the shop for something else, which the tutorial mustn't get in the way of.</summary>
    bool shopUsageBlocked;

    bool wasOutOfEnergy, hasTakenReward;

    protected override bool IsDone
    {
        get => DataStorage.GetBool(FTUE_FLASH_SALE_ENDED_KEY, false, false);
        set => DataStorage.SetBool(FTUE_FLASH_SALE_ENDED_KEY, value, false);
    }

    protected override bool IsSavedAtStart => false;

    protected override bool IsDue =>
        shop.FlashSale.IsFeatureEnabled() && !shop.FlashSale.IsFeatureUsed() && !shopUsageBlocked
        && (IsInShopTab || (IsOnSeasonField && (Screens.IsShopPopupOpened || (IsAtBoard && shop.FieldButton.IsLive))));

    static bool IsOnSeasonField =>
        GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay
        && GameplayInterfaceManager.currentFieldGroup.Type is FieldGroup.FIELD_TYPE_SEASONS;

    ShopInstantiator Screens => shop.Instantiator;

    bool IsInShopTab => IsInVillage && Screens.shopTab.IsShown;

    public void OnShopOpenedNonManually() => shopUsageBlocked |= !IsRunning;

    /// <summary>It begins when the player enters the shop, or has closed the popup that sells energy.</summary>
    internal void Watch()
    {
        Scene.Navigation.TabSelected += tab => TryStart(tab == TabIds.Shop);
        Scene.Navigation.TabShown += tab => shopUsageBlocked &= tab == TabIds.Shop;
        Screens.onOnShopPopupOpened += () => TryStart(true);
        Screens.onOnShopPopupClosed += () => shopUsageBlocked &= Screens.shopTab.IsShown;
        OpenedPopupTracker.FirstOpened += () => wasOutOfEnergy = OpenedPopupTracker.lastOpenedPopup?.Get<BuyEnergyPopupViewBasic>() is not null;
        OpenedPopupTracker.LastClosed += () => TryStart(wasOutOfEnergy && IsOnSeasonField);
    }

    protected override IEnumerator<Wait> Script()
    {
        var isInTab = IsInShopTab;
        if (!isInTab)
        {
            if (!Screens.IsShopPopupOpened) yield return Press(shop.FieldButton, Text(0), LockUIFlags.ShopButton, () => Screens.IsShopPopupOpened);
            KeepOpen(Screens.Popup);
            yield return Until(() => !Screens.Popup!.AnimationInProgress);
        }

        var view = Screens.ItemsView;
        shop.FlashSale.onStateUpdated += RenewGift;
        shop.FlashSale.GenerateFtueSlots();
        view.UpdateSections();
        view.SwitchToSection(ShopSection.flashSale);
        yield return Wait.RealSeconds(0.6);
        if (view.Section<FlashSalesSectionView>().Products is not [var gift, ..])
        {
            DebugEx.LogException(LogModule.FTUE, "Can't find flash sale slot buy button for FTUE");
            yield break;
        }

        yield return Take(gift, Text(1), shop.FlashSale.IsFeatureUsed);

        // Nobody is sent away from other gifts that are in sight.
        while (view.Node.AllBelow<ShopGameProduct>().FirstOrDefault(IsGiftInSight) is { } other)
        {
            yield return Take(other, null, () => !IsGiftInSight(other));
        }

        view.RestrictTo(null);
        yield return Wait.For(isInTab ? LeaveTab() : LeavePopup());
        yield return Until(static () => IsAtBoard);

        // On a full board the gift has to wait in the box.
        if (Scene.GameState.GetFreeCell() is null) yield break;
        Gameplay.rewardsBox.dropItem += NoteReward;
        yield return TakeReward(Text(2), () => hasTakenReward);
    }

    protected override void CleanUp()
    {
        shop.FlashSale.onStateUpdated -= RenewGift;
        Gameplay.rewardsBox.dropItem -= NoteReward;
        if (Screens.ShopItemsViewInstantiated) Screens.ItemsView.RestrictTo(null);
    }

    static string Text(int number) => $"ftue_text_flash_sale_{number}";

    bool IsGiftInSight(ShopGameProduct card) => card.IsFree && Screens.ItemsView.IsInSight(card.BuyButton);

    /// <summary>The sale may change its goods before the player has taken the gift.</summary>
    void RenewGift()
    {
        if (!shop.FlashSale.IsFeatureUsed() && shop.FlashSale.GetSlots() is not [{ paymentType.currencyType: ShopCurrencyType.free }, ..])
        {
            shop.FlashSale.GenerateFtueSlots();
        }
    }

    /// <summary>Has the player take a gift. A card that has a price by now is no target.</summary>
    Wait Take(ShopGameProduct card, string? text, Func<bool> until)
    {
        Screens.ItemsView.RestrictTo(card.BuyButton);
        return Press(() => card.IsFree ? card.BuyButton : null, text, LockUIFlags.ShopItemsView | LockUIFlags.MainMenuScreens, until);
    }

    IEnumerator<Wait> LeavePopup()
    {
        yield return Close(Screens.Popup!, null);
    }

    IEnumerator<Wait> LeaveTab()
    {
        yield return OpenTab(TabIds.Home, Text(4));
        yield return Until(() => Scene.Menu.Tabs.Position == TabIds.Home);
        yield return Press(
            Scene.Menu.Home.PlayButton, null, LockUIFlags.MainMenuPlayButton | LockUIFlags.MainMenuScreens,
            static () => !GameScreensTranslator.IsInVillage);
    }

    void TryStart(bool isMoment)
    {
        const ModalWindowsTriggerType trigger = ModalWindowsTriggerType.FTUEFlashSale;
        if (isMoment && IsReadyToShow(trigger)) ModalWindowsPriorityManager.CallTrigger(trigger);
    }

    void NoteReward(RewardItemData item, Cell cell, System.Numerics.Vector2 start) => hasTakenReward = true;
}
