/*
 * Shows the test ad by itself, and the places in the real game where a video or banner appears.
 * The first four exhibits put a TestAdView on the screen directly; the others start the game at
 * level 6 and steer it through parts found below the stage's root. Several scripts wait until an
 * ad is available before they open anything, because the offer depends on it.
 */
using Kestova.Ads;
using Kestova.Analytics;
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Core;
using Kestova.Game.Economy;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>The test ads, and what is offered for a video.</summary>
static class AdsScene
{
    /// <summary>
    /// The "watched" exhibits play one second longer than the ad lasts, so their pictures show its
    /// end state.
    /// </summary>
    public static Exhibit[] Exhibits =>
    [
        new("Test ad", () => Build(0), Seconds: 2),
        new("Test ad watched", () => Build(1), Seconds: TestAd.Seconds + 1),
        new("Test ad between moves", () => Build(2, isRewarded: false), Seconds: 1),
        new("Test ad between moves watched", () => Build(3, isRewarded: false), Seconds: TestAd.Seconds + 1),
        Exhibit.InGame("Energy for a video", new() { Level = 6, OnBoard = true, Values = { ["energy_for_rv_threshold"] = -1 } }, static host =>
        {
            // Opened any sooner, the popup could appear without its video.
            host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
            host.Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
            host.Wait(1);
        }),
        Exhibit.InGame("Energy and offers", new()
        {
            Level = 6,
            OnBoard = true,
            ShopOffers = true,
            Values = { ["energy_for_rv_threshold"] = -1, ["out_of_energy_v2"] = false },
        }, static host =>
        {
            host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
            host.Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
            host.Wait(1);
        }),
        Exhibit.InGame("Energy without a video", new()
        {
            Level = 6,
            OnBoard = true,
            Values = { ["energy_for_rv_threshold"] = -1, ["ad_formats_config"] = "[]" },
        }, static host =>
        {
            // There is no wait for a video here, because the empty ad_formats_config leaves none
            // to wait for.
            host.Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
            host.Wait(1);
        }),
        Exhibit.InGame("Chest doubled by a video", new() { Level = 6 }, static host =>
        {
            var rewards = new ItemPack[] { new("coins", 50), new("energy", 20) }.ConvertItemPackListToChestsItems();
            var source = new EnumCurrencySourceDataContainer(EnumCurrencySourceType.Chest, EnumCurrencySource.Custom);
            host.Stage.Root.GetBelow<ChestClaimPopup>()!.Show(ChestClaimType.Star, rewards, source, static (_, _) => { }, null, "", "");
            host.FastForward(TimeSpan.FromSeconds(10));
        }),
        Exhibit.InGame("Level doubled by a video", new() { Level = 6, OnBoard = true }, static host =>
        {
            host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
            GameplayExhibit.Clear(host);
            host.Stage.Root.GetBelow<GameplayScene>()!.orders.ShowGoalsPopup();
            host.Wait(1.5);
        }),
        Exhibit.InGame("Speed-up for a video", new() { Level = 6, OnBoard = true }, static host =>
        {
            host.WaitUntil(Ads.Ads.GetAvailabilityAuctionable);
            var scene = host.Stage.Root.GetBelow<MainScene>()!.parts;
            var cell = scene.Board.GetCells()[2, 4]!;
            // Read while the cell still holds its item: the sale below frees the cell, and the new
            // container goes into the same cell and layer.
            var layer = cell.item!.Node.Parent!;
            scene.Gameplay.itemInformation.Sell(cell.item);
            // A clone keeps the container from working on the item data that ResourcesPack shares.
            var data = ResourcesPack.instance.GetItemObjectByCode("fr5")!.currentItemData.Clone();
            // The loop after this uses up the capacity until hasCapacity turns false, so the later
            // tap lands on a container with nothing left to give.
            var container = (ItemContainer)scene.GameState.AddItem(data, false, cell, true, layer)!;
            while (container.hasCapacity) container.ReduceContainerCapacity();
            host.Wait(1);
            // A popup left open could take the tap meant for the container.
            host.ClosePopups();
            host.Tap(container.Node);
            host.Wait(1);
        }),
        Exhibit.InGame("Test banner", new()
        {
            Level = 6,
            OnBoard = true,
            Services = new() { Settings = new() { Ads = new() { BannerUnit = "banner" } } },
        }, static host =>
        {
            host.WaitUntil(Ads.Ads.GetAvailabilityBanner);
            // The banner is asked for by signal, which comes after the wait so that there is one
            // to show.
            Dispatcher.SendSignal("BANNER_SHOW?place=main");
            host.Wait(0.5);
        }),
    ];

    /// <summary>
    /// The turn selects the notice that is advertised, and the four exhibits pass 0 to 3.
    /// </summary>
    static Node Build(int turn, bool isRewarded = true) => new("Test ad", Layout.Fill()) { new TestAdView(new(isRewarded), VillageNotice.At(turn)) };
}
