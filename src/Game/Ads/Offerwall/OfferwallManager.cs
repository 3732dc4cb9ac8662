using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Game.Values;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>
/// Opens the offerwall and turns its credits into gems. A credit is stored as a debt first, and paid when the wall no longer
/// covers the game. Without an offerwall in the settings it is available nowhere.
/// </summary>
public static class OfferwallManager
{
    const string GEMS_DEBT = "OfferwallManager.GEMS_DEBT";

    static TapjoyOfferwallProvider? provider;
    static Config? config;
    static Placement lastPlacement;
    static bool opened, overlayHeld;

    public enum Placement
    {
        Unknown,
        DefaultOfferWall,
        badge,
        shop_gems,
        shop_offers,
        offerwall_offer,
    }

    static int Debt
    {
        get => DataStorage.GetInt(GEMS_DEBT, deviceSpecific: true, 0);
        set => DataStorage.SetInt(GEMS_DEBT, value, deviceSpecific: true);
    }

    public static void Init()
    {
        if (Outside.Services.Offerwall is not { } sdk) return;
        if (sdk is LocalOfferwall local) local.ShowPage = TestPageDialog.Show;
        provider = new TapjoyOfferwallProvider(sdk);
        provider.onOpened += static _ => opened = true;
        provider.onClosed += OnProviderClosed;
        provider.onShowFailed += OnProviderShowFailed;
        provider.onRewardCredited += OnProviderRewardCredited;
        provider.onUserIdApplied += UserIdentifiers.SetTapjoyId;
        provider.Initialize();
        provider.SetUserId(UserIdentifiers.tapjoyId is { Length: > 0 } known ? known : $"{UserIdentifiers.userId}::{UserIdentifiers.deviceId}");
        EngineEventsHelper.onApplicationUnpaused.Add(provider.RefreshCredits);
        config = FlexValues.GetObject<Config>("offerwall_config");
        CTAController.MarkReminder(CTAType.Offerwall);
    }

    public static bool GetAvailable(Placement placement) =>
        config is { placements: { } placements }
        && ProfileStorage.numLevels >= config.level_from && ProfileStorage.numLevels < config.level_to
        && placements.Contains(placement.ToString());

    public static void Show(Placement placement)
    {
        CTAController.ResetReminder(CTAType.Offerwall);
        if (provider is null || overlayHeld || !ApplicationValues.internetAvailable) return;
        lastPlacement = placement;
        overlayHeld = true;
        InterruptiveOverlay.Begin();
        provider.Open(placement.ToString());
    }

    /// <summary>Pays what the offerwall has credited, also in an earlier run. It waits for the counter that the gems fly to.</summary>
    public static void ReturnDebt()
    {
        if (opened || CurrencyBar.IsInstanceNull || Debt is not (> 0 and var gems)) return;
        var origin = new RewardOrigin(EnumCurrencySourceType.offerwall, EnumCurrencySource.Custom) { pathCustom = "offerwall" };
        RewardDistributor.GrantSilently([new(ItemPack.GEMS, gems)], origin, static () => Debt = 0);
        var middle = Stage.Current.Screen.ToWorld(UIPoppingAlert.center);
        FlyingCurrency.CreateAndFlyCanvas(
            ConsumableType.gems, middle, null, 1, gems, CurrencyManager.instance.gemsSystem.UpdateAfterSilentAddition, EnumCurrencySourceType.Unknown);
    }

    public static void ResetAll()
    {
        Interlocked.Exchange(ref provider, null)?.Dispose();
        ReleaseOverlay();
        (config, lastPlacement, opened) = (null, Placement.Unknown, false);
    }

    static void OnProviderClosed(string placementId)
    {
        opened = false;
        ReleaseOverlay();
        EventOfferwallUse.Send(lastPlacement.ToString(), "true");
        ReturnDebt();
    }

    static void OnProviderShowFailed(string placementId, string error)
    {
        if (!opened) ReleaseOverlay();
        EventOfferwallUse.Send(lastPlacement.ToString(), "false");
    }

    /// <summary>The service has given the credits up already, so they go to the disk at once.</summary>
    static void OnProviderRewardCredited(OfferwallReward reward)
    {
        if (reward.credits <= 0) return;
        Debt += reward.credits;
        DataStorage.Save(true);
        EventOfferwallRewardReceived.Send(reward.credits);
        ReturnDebt();
    }

    static void ReleaseOverlay()
    {
        if (overlayHeld) InterruptiveOverlay.End();
        overlayHeld = false;
    }

    /// <param name="level_to">The first level without the offerwall.</param>
    public sealed record Config(int level_from = 0, int level_to = 0, string[]? placements = null);
}
