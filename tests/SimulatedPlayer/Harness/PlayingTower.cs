using Kestova.Game.Events;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.SimulatedPlayer;

/// <summary>What a player does in the tower of fortune, who can see through the covers.</summary>
public static class PlayingTower
{
    public static TowerOfFortuneManager Tower(this HeadlessHost host) => host.Stage.Root.GetBelow<TowerOfFortuneManager>()!;

    /// <summary>Presses the entry popup's button, after opening it from the badge if need be.</summary>
    public static void EnterTower(this HeadlessHost host)
    {
        host.FastForward(TimeSpan.FromSeconds(1));
        if (host.Stage.Root.GetBelow<TowerOfFortuneEntryPopupView>() is not { IsShown: true })
        {
            host.Tap(host.Stage.Root.Find("TowerOfFortune")!);
        }
        host.FastForward(TimeSpan.FromSeconds(1));
        host.Tap(host.Stage.Root.GetBelow<TowerOfFortuneEntryPopupView>()!.Node.GetBelow<PricedButton>()!.Node);
        host.FastForward(TimeSpan.FromSeconds(3));
    }

    /// <param name="seconds">How long to watch in single frames; none to skip to the next decision.</param>
    public static void PickDish(this HeadlessHost host, bool wins, double? seconds = null)
    {
        var dish = host.Tower().state.Current!.generatedRewards.FindIndex(reward => reward is not null == wins);
        host.Tap(host.Stage.Root.GetBelow<TowerOfFortuneScreenView>()!.dishes[dish].Node);
        if (seconds is { } time) host.Wait(time);
        else host.FastForward(TimeSpan.FromSeconds(4.5));
    }

    /// <summary>Opens the shop's popup and scrolls to the tower.</summary>
    /// <returns>The section's button.</returns>
    public static Node OpenTowerSection(this HeadlessHost host)
    {
        host.FastForward(TimeSpan.FromSeconds(1));
        host.ClosePopups();
        host.Stage.Root.GetBelow<ShopFeature>()!.Instantiator.ShowShopPopup();
        host.Wait(1);
        var button = host.Stage.Root.Find("Enter the tower")!;
        var list = button.GetAbove<ScrollView>()!;
        list.Content.Y -= list.Content.Parent!.FromWorld(button.WorldPosition).Y - list.Content.Parent.FromWorld(list.Content.Parent.WorldCenter).Y;
        host.Wait(1);
        return button;
    }
}
