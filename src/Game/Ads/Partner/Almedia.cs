/*
 * Ties the partner's SDK, the game server and the village together. Init builds the helpers and
 * looks for a waiting link reward, then sets up the badge, popups and SDK handlers if the config
 * admits the player. StartLink signs in where needed and starts the SDK under the player's id;
 * from then on its events drive the badge, the grants and the pause. The badge and the popups lead
 * to the partner's screens through the bridge. The payments themselves are in the class's reward
 * handlers.
 */
using Kestova.Game.Platform;
using Kestova.Game.Screens;
using Kestova.Game.Teams;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Connects the offerwall partner to the village: its badge, its two popups and its screens. Without a partner it does nothing.</summary>
public sealed partial class Almedia : Feature
{
    const double DELAY_NOTIFICATION_CHECK = 5;

    IPartnerLink? sdk;
    AlmediaLinkBridge bridge = null!;
    AlmediaConfig config = null!;
    AlmediaSave save = null!;
    /// <summary>
    /// Stays null without a partner, like the other fields that Init fills; Destroyed tests sdk for
    /// the same reason.
    /// </summary>
    AlmediaNakamaService? server;
    VillageBadge? badge;
    AlmediaPopup? popup, earnTabPopup;
    bool isBadgeClickPending, overlayHeld;

    public void Init()
    {
        if ((sdk = Outside.Services.Partner) is null) return;
        (bridge, config, save, server) = (new(sdk), AlmediaConfig.Load(), new(), new());
        // Attached before the first check, because a notice that is found while nobody listens
        // would not be handled.
        server.almediaRewardReady += RewardReadyHandler;
        save.CheckAlmediaState();
        Scene.Get<SocialController>().signedIn += () => _ = server.CheckNotificationList();

        // Who has linked gets the reward even if the partner has been switched off since.
        if (config.IsOpenToPlayer || save.state is AlmediaState.Open) Run(LookForLinkReward());
        // For a player the config doesn't admit, the SDK is not initialized here and there is no
        // badge or popup. The checks for a link reward set up above remain.
        if (!config.IsOpenToPlayer) return;

        if (sdk is LocalPartnerLink local) local.ShowPage = TestPageDialog.Show;
        badge = new(Scene.Badges, BadgesType.almedia, "🔗", () => Run(BadgeClickHandler()));
        InitLinkPopup();
        InitEarnTabPopup();
        // The handlers are in place before StartLink, so the first status the SDK reports isn't
        // missed.
        sdk.StatusChanged += StatusChangedHandler;
        sdk.LinkCompleted += LinkCompletedHandler;
        sdk.ScreenPresented += ScreenPresentedHandler;
        sdk.ScreenDismissed += ScreenDismissedHandler;
        sdk.RewardGranted += InGameRewardGrantRequestedHandler;
        Run(StartLink());
        // The badge depends on the connection and the user id, whose changes raise no event here,
        // so it is tested again at intervals.
        Motions.Every(1, TryShowBadge).Of(Node);
    }

    protected override void Destroyed()
    {
        // Init may have returned before adding the handlers; removing one that was never added
        // does nothing.
        if (sdk is null) return;
        ReleaseOverlay();
        server?.Close();
        sdk.StatusChanged -= StatusChangedHandler;
        sdk.LinkCompleted -= LinkCompletedHandler;
        sdk.ScreenPresented -= ScreenPresentedHandler;
        sdk.ScreenDismissed -= ScreenDismissedHandler;
        sdk.RewardGranted -= InGameRewardGrantRequestedHandler;
    }

    void InitLinkPopup()
    {
        // Without a reward popup stays null, which is why it is used with a null check elsewhere.
        if (config.LinkReward is not { } reward)
        {
            Log.Error("[Almedia] link.rewards is not configured.");
            return;
        }

        popup = AddPopup(new AlmediaPopup(bridge, AlmediaPopupView.Kind.Link, reward, PopupClickHandler));
        // After the reward is paid, the popup no longer opens by itself, but a click on the badge
        // can still bring it up.
        if (!save.IsRewarded()) Register(popup, config.link?.popup?.showCap ?? -1, ModalWindowsTriggerType.AppStart);
    }

    void InitEarnTabPopup()
    {
        if (config.earn_tab is not { popup: { isActive: true } rule } earnTab || ProfileStorage.numLevels < rule.level_from) return;
        // The popup shows the first reward of the list, whereas a milestone pays the whole list.
        if (earnTab.rewards is not [var reward, ..])
        {
            Log.Error("[Almedia] earn_tab.popup is active, but earn_tab.rewards is not configured.");
            return;
        }

        earnTabPopup = AddPopup(new AlmediaPopup(bridge, AlmediaPopupView.Kind.EarnMore, reward, EarnTabPopupClickHandler));
        Register(earnTabPopup, rule.show_cap, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.EnteredHomeTab);
    }

    static void Register(AlmediaPopup window, int cap, params ModalWindowsTriggerType[] triggers)
    {
        ModalWindowsPriorityManager.AddListener(window, triggers);
        ModalWindowsPriorityManager.SetShowCap(window, cap, triggers);
    }

    IEnumerator<Wait> StartLink()
    {
        // A failed sign-in is logged by the service and not thrown, so the bridge starts anyway.
        // It then binds to the internal user id, which keeps CanLink false.
        if (UserIdentifiers.nakamaUserId.Length == 0) yield return Wait.For(server!.SignIn());
        bridge.Initialize();
    }

    void TryShowBadge() => badge!.IsShown = ApplicationValues.internetAvailable && (bridge.CurrentStatus is PartnerStatus.Linked || bridge.CanLink);

    IEnumerator<Wait> BadgeClickHandler()
    {
        // Waiting for the status can take up to 5 seconds, and further clicks in that time are
        // dropped.
        if (isBadgeClickPending) yield break;
        isBadgeClickPending = true;
        yield return Wait.For(bridge.WaitForStatus());
        isBadgeClickPending = false;
        // The trigger None marks a window that the player asked for, so it is not counted as one
        // that opened by itself.
        if (bridge.CurrentStatus is PartnerStatus.Linked) OpenRewardProgression();
        else popup?.ShowWindow(ModalWindowsTriggerType.None);
    }

    void PopupClickHandler()
    {
        popup?.Hide();
        // The status may have changed since the popup opened, so it is read again: an account
        // linked meanwhile goes to its rewards.
        if (bridge.CanLink)
        {
            EventOfferwallPopupClick.Send("almedia_link");
            // Stored before the linking screen opens. The open state makes Init look for the link
            // reward on a later start even if the config no longer admits the player.
            save.SetOpenState();
            bridge.Show(PartnerScreen.Linking);
        }
        else if (bridge.CurrentStatus is PartnerStatus.Linked)
        {
            OpenRewardProgression();
        }
    }

    void EarnTabPopupClickHandler()
    {
        EventOfferwallPopupClick.Send("almedia_earn_more");
        // The popup stays open beneath the offer screen and is hidden when that screen is
        // dismissed.
        bridge.Show(PartnerScreen.Offer);
    }

    void OpenRewardProgression()
    {
        if (config.use_sdk_webview && bridge.CanShowRewardHub) bridge.Show(PartnerScreen.RewardHub);
        else if (WebLinks.Parse(config.default_url) is { } page) WebLinks.Open(page);
        else Log.Warning("[Almedia] default_url is no web address, so there is no page to show.");
    }

    void StatusChangedHandler(PartnerStatus status)
    {
        TryShowBadge();
        // The bridge ignores this unless the new status is Linked.
        bridge.FetchPendingGrants();
    }

    void LinkCompletedHandler()
    {
        save.SetOpenState();
        _ = server!.CheckNotificationList();
    }

    void ScreenPresentedHandler(PartnerScreen screen)
    {
        // Begin is called once even if a second screen is presented before the first is dismissed,
        // to match the single End in ReleaseOverlay.
        if (!overlayHeld) InterruptiveOverlay.Begin();
        overlayHeld = true;
        Stage.Application.Pause(true);
    }

    void ScreenDismissedHandler(PartnerScreen screen)
    {
        ReleaseOverlay();
        // Closing the linking screen fetches no grants; a completed link is handled by
        // LinkCompletedHandler.
        if (screen is not PartnerScreen.Linking) bridge.FetchPendingGrants();
        if (screen is PartnerScreen.Offer) earnTabPopup?.Hide();
    }

    void ReleaseOverlay()
    {
        // Both a dismissed screen and Destroyed come here, and the flag keeps End and the
        // unpausing from running without a matching Begin.
        if (!overlayHeld) return;
        overlayHeld = false;
        InterruptiveOverlay.End();
        Stage.Application.Pause(false);
    }
}
