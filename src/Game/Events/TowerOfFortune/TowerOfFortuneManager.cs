/*
 * Owns the stored run and connects the tower's screen, popups, badge and shop section. StartRun
 * fills and saves the state, ShowScreen opens it, and the screen reports back through the
 * callbacks given to it in Init. A run ends in EndRun, reached from Claim, GiveUp or
 * TryClaimSavedRewards. Leaving the screen ends in OnLeft, called either when the screen is hidden
 * or by the chest, with leavesByChest deciding which.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>
/// The tower of fortune: on each floor the player lifts one of four covers and finds a prize or a fish bone. The prizes are theirs
/// when they leave or reach the top, and lost when they give up after a fish bone.
/// </summary>
public sealed partial class TowerOfFortuneManager : Feature, ITimerUpdater
{
    public const string STATE = "TowerOfFortuneManager.STATE", RECEIVED_REWARDS_KEY = "TowerOfFortuneManager.ReceivedRewards";
    public const string REMOTE_TOF_ENABLED = "tof_enabled";
    const string REMOTE_TOF_LEVEL_START = "tof_level_start", REMOTE_TOF_KEEP_PLAYING_FOR_RV_AMOUNT = "tof_keep_playing_for_RV_amount";
    const string REMOTE_TOF_BALANCE_CONFIG = "tof_remote_balance_config", REMOTE_TOF_ROUNDS_BALANCE_ID = "tof_rewards";

    static readonly RewardOrigin origin = new(EnumCurrencySourceType.HotPlates, EnumCurrencySource.HP_win)
    {
        tokenSource = EventTokenEarnData.CurrencySource.towerOfFortune,
        whenDoubled = new(EnumCurrencySourceType.Chest, EnumCurrencySource.Custom)
        {
            tokenSource = EventTokenEarnData.CurrencySource.towerOfFortune,
        },
    };

    readonly bool tofEnabled = FlexValues.GetBool(REMOTE_TOF_ENABLED);
    readonly long tofStartLevel = FlexValues.GetLong(REMOTE_TOF_LEVEL_START);
    TowerOfFortuneBalance? balance;
    VillageBadge? badge;
    PopupOpener<TowerOfFortuneScreenView> screen = null!;
    PopupOpener<TowerOfFortuneExitClaimRewardsPopupView> exitClaimPopup = null!;
    PopupOpener<TowerOfFortuneMegaWinPopupView> megaWinPopup = null!;
    /// <summary>
    /// Null until the opener first builds the screen; the callbacks that use it belong to popups
    /// that follow from the screen.
    /// </summary>
    TowerOfFortuneScreenView? screenView;
    /// <summary>
    /// Whether ShowScreen hid the shop, so that OnLeft can bring it back.
    /// </summary>
    bool shopWasOpened;

    /// <summary>The player leaves the tower by the chest with their prizes.</summary>
    bool leavesByChest;

    public State state { get; } = State.Load();

    public TowerOfFortuneFreeEntries FreeEntries { get; } = new();

    public TowerOfFortuneEntryPopupLogic entryPopupLogic { get; private set; } = null!;

    public TowerOfFortuneFailPopupLogic failPopupLogic { get; private set; } = null!;

    public bool Available => tofEnabled && ProfileStorage.numLevels >= tofStartLevel;

    public bool HaveSavedState => state.rounds is not null;

    public bool MainScreenIsVisible => screenView is { IsShown: true };

    ShopInstantiator Shop => Scene.Get<ShopFeature>().Instantiator;

    public void Init()
    {
        entryPopupLogic = AddPopup(new TowerOfFortuneEntryPopupLogic(this));
        // The lambda looks up screenView when it is called, since the opener that builds the
        // screen is created only below.
        failPopupLogic = AddPopup(new TowerOfFortuneFailPopupLogic(state, () => screenView!.KeepPlaying(), GiveUp));
        screen = AddPopup(new PopupOpener<TowerOfFortuneScreenView>(
            () => screenView = new(state, failPopupLogic.ShowPopup, ShowExitClaimPopup, ShowMegaWinPopup, OnScreenHidden)));
        exitClaimPopup = AddPopup(new PopupOpener<TowerOfFortuneExitClaimRewardsPopupView>(() => new(Claim, () => screenView!.AnimationInProgress)));
        megaWinPopup = AddPopup(new PopupOpener<TowerOfFortuneMegaWinPopupView>(() => new(Claim)));

        ModalWindowsPriorityManager.AddListener(entryPopupLogic, ModalWindowsTriggerType.AppStart);
        Shop.AddSection(ShopPlace.HotPlates, () => new TowerOfFortuneShopSectionView(this));
        Scene.Get<AnalyticsFeature>().IsTowerAvailable = () => Available;
        Scene.Get<MailFeature>().MustStay = () => MainScreenIsVisible;
        // The player may reach the start level during play, so the badge is tried after each level
        // end as well as now.
        Scene.Get<LevelEndFeature>().Closed += ShowTrigger;
        ShowTrigger();
    }

    /// <summary>
    /// Pays out prizes stored under their own key. A missing object, a missing list and an empty
    /// list all fail the pattern and leave the run untouched.
    /// </summary>
    public void TryClaimSavedRewards()
    {
        if (DataStorage.GetObject<CurrentRewards>(RECEIVED_REWARDS_KEY, JsonUtil.SerializerMode.Fast, deviceSpecific: false)
            is not { rewards: [_, ..] rewards })
        {
            return;
        }

        // EndRun deletes the key, so it waits for the callback of Grant; deleting first could lose
        // the prizes if the grant were cut short.
        RewardDistributor.Grant(rewards.Select(static reward => reward.ToPack()), origin, () => EndRun("giveup"));
    }

    /// <summary>Fills the dishes of a new run and stores it. Call it in the same frame as the payment.</summary>
    public void StartRun(int price)
    {
        // Built at the first run and kept, so later runs use the same balance data. The id of the
        // rounds is read anew each time.
        balance ??= new(FlexValues.GetObject<TofBalanceDataRemoteConfig>(REMOTE_TOF_BALANCE_CONFIG));
        // Has to precede the assignments, which would otherwise be lost; Save comes last so that
        // the stored run is complete.
        state.Reset();
        state.startPrice = price;
        state.rounds = balance.GenerateNewRounds(FlexValues.GetString(REMOTE_TOF_ROUNDS_BALANCE_ID).ToLowerInvariant());
        ProfileStorage.towerOfFortuneRVForFailsNumber = (int)FlexValues.GetLong(REMOTE_TOF_KEEP_PLAYING_FOR_RV_AMOUNT);
        state.Save();
    }

    /// <summary>Opens the stored run where it stands.</summary>
    public void ShowScreen()
    {
        shopWasOpened = Shop.TryHideShopPopup();
        Scene.Gameplay.View.GetBelow<InventoryPopupView>()?.TryHide();
        // A claim by chest leaves this true. Without the reset, the next ordinary exit would skip
        // OnLeft.
        leavesByChest = false;
        screen.Show();
    }

    /// <summary>
    /// The badge exists here because ShowTrigger registers the timer only after creating it. A
    /// stored run takes the caption before a free entry, and the countdown shows only when there is
    /// neither; the news mark depends on free entries alone.
    /// </summary>
    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        FreeEntries.Update();
        var look = badge!.Look;
        look.HasNews = FreeEntries.Count > 0;
        look.Caption = HaveSavedState ? MergeLocalization.GetLocalization("ui_continue")
            : FreeEntries.Count > 0 ? MergeLocalization.GetLocalization("ui_shop_button_text_free")
            : FreeEntries.UntilRefill.FormatDoubleToSingleSec();
    }

    protected override void Destroyed() => TimerController.RemoveListener(this);

    void ShowTrigger()
    {
        // The check for an existing badge makes repeated calls harmless: there is one badge and
        // one timer registration.
        if (!Available || badge is not null) return;
        badge = new(Scene.Badges, BadgesType.TowerOfFortune, "tower of fortune", () => entryPopupLogic.ShowPopup("badge"))
        {
            Side = BadgesSide.Left,
            IsShown = true,
        };
        TimerController.AddListener(this);
    }

    void ShowExitClaimPopup() => exitClaimPopup.Show(popup => popup.Rewards.Fill(state.GetCurrentRewards()));

    void ShowMegaWinPopup() => megaWinPopup.Show(popup => popup.Rewards.Fill(state.GetCurrentRewards()));

    /// <summary>
    /// Serves both the exit popup and the top of the tower. Without a prize, as when leaving on the
    /// first floor, there is nothing for the chest, so the run ends directly.
    /// </summary>
    void Claim()
    {
        if (state.GetCurrentRewards() is not [_, ..] rewards)
        {
            LeaveEmptyHanded("claim");
            return;
        }
        // Set before hiding, because OnScreenHidden reads it; otherwise OnLeft would run at the
        // hiding and again from the chest.
        leavesByChest = true;
        screenView!.TryHide();
        Scene.ChestScreen.Give(ChestClaimType.TowerOfFortune, rewards, origin, () => EndRun("claim"), OnLeft);
    }

    void GiveUp() => LeaveEmptyHanded("giveup");

    void LeaveEmptyHanded(string completion)
    {
        // Ends the run before hiding, because OnLeft reopens the shop only when no run is stored.
        EndRun(completion);
        screenView!.TryHide();
    }

    void EndRun(string completion)
    {
        // The report reads the state, so the completion is set before it and the Reset follows it.
        state.completion = completion;
        AnalyticsHub.Report(() => new EventHotplatesComplete(state));
        DataStorage.DeleteKey(RECEIVED_REWARDS_KEY);
        state.Reset();
        state.Save();
    }

    void OnScreenHidden()
    {
        if (!leavesByChest) OnLeft();
    }

    void OnLeft()
    {
        // A run that goes on later was left for another screen, which the shop would cover.
        if (shopWasOpened && !HaveSavedState) Shop.ShowShopPopup();
        entryPopupLogic.OnToFHidden();
    }
}
