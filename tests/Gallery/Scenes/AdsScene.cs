using Kestova.Ads;
using Kestova.Engine;
using Kestova.Game.Economy;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>The test ads, and what is offered for a video.</summary>
static class AdsScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Test ad", () => Build(0), Seconds: 2),
        new("Test ad watched", () => Build(1), Seconds: TestAd.Seconds + 1),
        new("Test ad between moves", () => Build(2, isRewarded: false), Seconds: 1),
        new("Test ad between moves watched", () => Build(3, isRewarded: false), Seconds: TestAd.Seconds + 1),
        Exhibit.InGame("Energy for a video", new() { Level = 6, OnBoard = true, Values = { ["energy_for_rv_threshold"] = -1 } }, static host =>
        {
            host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
            host.Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
            host.Wait(1);
        }),
    ];

    static Node Build(int turn, bool isRewarded = true) => new("Test ad", Layout.Fill()) { new TestAdView(new(isRewarded), VillageNotice.At(turn)) };
}
