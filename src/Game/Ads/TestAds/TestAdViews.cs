using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Gives the ads of the local mediation their look. They stand above every scene, as a real mediation's ads do.</summary>
static class TestAdViews
{
    const int Order = 500;
    const float BannerHeight = 44, BannerMargin = 240;

    public static void Init()
    {
        if (ApplovinHelper.Sdk is not LocalAdMediation mediation) return;
        var (shown, banner) = (0, (Node?)null);
        mediation.Opened += ad =>
            Show(new("Test ad", Layout.Fill()) { new TestAdView(ad, VillageNotice.At(ProfileStorage.numLevels + shown++)) }, ad);
        mediation.Banners.Changed += () =>
        {
            banner?.Destroy();
            banner = mediation.Banners.Visible is { } position ? AddLayer(BuildBanner(position), Order - 1) : null;
        };
    }

    static void Show(Node view, TestAd ad) => ad.Closed += AddLayer(view, Order).Destroy;

    static Node AddLayer(Node view, int order)
    {
        var layer = new Node("Ad layer") { new Canvas(new(Theme.Width, Theme.Height)) { Order = order }, view };
        Stage.Current.Root.Add(layer);
        return layer;
    }

    /// <summary>Small enough to leave the level's star, the counters and the tabs in sight, and it takes no touches.</summary>
    static Node BuildBanner(BannerPosition position) =>
        new("Test banner", position is BannerPosition.Top ? Layout.Top(BannerHeight, BannerMargin) : Layout.Bottom(BannerHeight, BannerMargin))
        {
            new Group { BlocksInput = false },
            new Panel(new() { Top = Theme.Ink, Bottom = Theme.Ink }),
            new Node("Text", Layout.Fill()) { new Label(Theme.Caption, MergeLocalization.Localized("ui_test_ad_banner")) },
        };
}
