using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Shop;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using Kestova.Game.Workshops;

namespace Kestova.Game.Qa;

/// <summary>The popups that a driver waits for and closes.</summary>
public sealed partial class AutotestProxy
{
    IAutotestPopup? currentPopup;

    /// <summary>Whether a window that has opened by itself is still open.</summary>
    public bool HasActivePopup => ModalWindowsPriorityManager.CurrentWindow is not null;

    public bool AppStartTriggerReceived => ModalWindowsPriorityManager.AppStartTriggerReceived;

    /// <summary>False without a current popup.</summary>
    public bool CurrentAutotestPopupAnimationIsProgress => currentPopup is { AnimationInProgress: true };

    public bool ChestClaimPopupIsShown => Scene.ChestScreen.IsShown;

    public bool ChestClaimPopupNoThanksBtnReady => Scene.ChestScreen.NoThanksBtnReady;

    public bool DoubleRewardPresenterInProgress => Scene.ChestScreen.DoubleRewardPresenterInProgress;

    public bool AlbumChestOpenScreenIsShown => Find<AlbumChestOpenScreen>().IsOpen;

    public bool AlbumChestOpenScreenContinueBtnReady => Find<AlbumChestOpenScreen>().ContinueBtnReady;

    /// <summary>Also true before the popup is built.</summary>
    public bool GetCollectionPopupIsProgress => TryFind<CollectionPopupView>()?.AnimationInProgress ?? true;

    /// <inheritdoc cref="GetCollectionPopupIsProgress"/>
    public bool ShopPopupAnimationInProgress => TryFind<ShopPopup>()?.AnimationInProgress ?? true;

    public bool GoalsPopupAnimationInProgress => Find<GoalsPopup>().AnimationInProgress;

    public bool NewContainerPopupAnimationIsProgress => Find<NewContainerPopupView>().AnimationInProgress;

    public bool SideJobGoalsPopupAnimationInProgress => Find<SidejobGoalsPopup>().AnimationInProgress;

    public bool SideJobGoalsPopupHasAlbumChest => QuestsRewardElement.HasAlbumChest(Find<SidejobGoalsPopup>().Node);

    public bool WorkshopGoalsPopupHasAlbumChest => QuestsRewardElement.HasAlbumChest(Find<WorkshopGoalsPopup>().Node);

    public string NewContainerPopupCloseButtonName => CloseButtonOf<NewContainerPopupView>().Name;

    public string ShopPopupCloseButtonName => CloseButtonOf<ShopPopup>().Name;

    public Node BuyEnergyPopupCloseButtonId => CloseButtonOf<BuyEnergyPopupViewBasic>();

    public Node GetOrderReadyPopupCompleteButtonId => Find<OrderReadyPopup>().CompleteButton;

    /// <summary>The rows of the mailbox's list that show a letter with rewards.</summary>
    public Node[] GetRewardsID =>
        [.. from row in Root.AllBelow<MailListElement>() where row is { IsRunning: true, Letter.kind: LetterKind.Rewards } select row.Node];

    public string GetCurrentWindowIDForAppStartTrigger() =>
        (ModalWindowsPriorityManager.CurrentWindow ?? throw Missing("current window")).GetID(ModalWindowsTriggerType.AppStart).ToString();

    /// <summary>Takes the popup that the current window has opened. A tutorial opens none, and then there is no current popup.</summary>
    public void SetCurrentIAutotestPopup()
    {
        if (HasActivePopup) currentPopup = TryFind<FramedPopup>() is { IsShown: true } popup ? popup : null;
        else Log.Error("CurrentWindow is Null");
    }

    public void SetMergeTreasuresInProgressScreenAsCurrentPopup() => currentPopup = Find<MergeTreasuresInProgressScreen>();

    public void SetWorkshopWelcomeScreenAsCurrentPopup() => currentPopup = Find<WorkshopWelcomeScreen>();

    public void SetSpecialOfferPopupAsCurrentPopup() => currentPopup = Find<SpecialOfferPopup>();

    /// <summary>Does nothing without a current popup.</summary>
    public void HideCurrentAutotestPopup() => currentPopup?.TryHide();

    public void CloseCollectionPopup() => Find<CollectionPopupView>().TryHide();

    /// <summary>Forgets the current popup, for example after a restart.</summary>
    public void ResetFilledFields() => currentPopup = null;

    static Node CloseButtonOf<T>() where T : FramedPopup => Find<T>().GetCloseButton ?? throw Missing($"close button in {typeof(T).Name}");
}
