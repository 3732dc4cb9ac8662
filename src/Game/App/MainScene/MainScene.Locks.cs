using Kestova.Game.Economy;

namespace Kestova.Game.App;

/// <summary>Lets tutorials leave the player only what they are about.</summary>
public sealed partial class MainScene
{
    (LockUIFlags Flag, Group Group)[]? locks;

    void LockUI(LockUIFlags flags)
    {
        locks ??=
        [
            (LockUIFlags.ExpBar, GroupOf(currencies.Level)),
            (LockUIFlags.EnergyBar, GroupOf(currencies.Energy)),
            (LockUIFlags.CoinsBar, GroupOf(currencies.Coins)),
            (LockUIFlags.GemsBar, GroupOf(currencies.Gems)),
            (LockUIFlags.GoalsSmallWindow, GroupOf(gameplay.orders.Bar)),
            (LockUIFlags.GoalsPopup, GroupOf(gameplay.orders.Popup.Node)),
            (LockUIFlags.InfoWindow, GroupOf(gameplay.Information)),
            (LockUIFlags.InventorySmall, GroupOf(gameplay.inventorySmall.Node)),
        ];
        foreach (var (flag, group) in locks) group.Interactable = !flags.HasFlag(flag);
        gameplay.backButton.interactable = !flags.HasFlag(LockUIFlags.BackButton);
        gameplay.rewardsBox.SetInputLock(flags.HasFlag(LockUIFlags.RewardBoxButton));
        InventorySmallWindow.SetBlock(flags.HasFlag(LockUIFlags.InventorySmall));
        seasons.SetButtonsLockedState(flags.HasFlag(LockUIFlags.SeasonsButtons));
        menu.Selector.SetInteractable(flags);
        menu.Home.SetLockedState(flags);
    }

    static Group GroupOf(Node place) => place.Get<Group>() ?? place.With(new Group());
}
