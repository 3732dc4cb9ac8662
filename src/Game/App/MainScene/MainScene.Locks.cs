/*
 * Turns a set of lock flags into the state of the bars, buttons and menus. Each call applies the
 * complete set, so a part whose flag is absent becomes usable again and a tutorial has to pass
 * everything it still wants locked.
 */
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>Lets tutorials leave the player only what they are about.</summary>
public sealed partial class MainScene
{
    (LockUIFlags Flag, Group Group)[]? locks;

    void LockUI(LockUIFlags flags)
    {
        // Built at the first call and kept, so that later calls reuse the same groups.
        locks ??=
        [
            (LockUIFlags.ExpBar, currencies.Level.GetOrAdd<Group>()),
            (LockUIFlags.EnergyBar, currencies.Energy.GetOrAdd<Group>()),
            (LockUIFlags.CoinsBar, currencies.Coins.GetOrAdd<Group>()),
            (LockUIFlags.GemsBar, currencies.Gems.GetOrAdd<Group>()),
            (LockUIFlags.GoalsSmallWindow, gameplay.orders.Bar.GetOrAdd<Group>()),
            (LockUIFlags.GoalsPopup, gameplay.orders.Popup.Node.GetOrAdd<Group>()),
            (LockUIFlags.InfoWindow, gameplay.Information.GetOrAdd<Group>()),
            (LockUIFlags.InventorySmall, gameplay.inventorySmall.Node.GetOrAdd<Group>()),
        ];
        foreach (var (flag, group) in locks) group.Interactable = !flags.HasFlag(flag);
        gameplay.backButton.interactable = !flags.HasFlag(LockUIFlags.BackButton);
        gameplay.rewardsBox.SetInputLock(flags.HasFlag(LockUIFlags.RewardBoxButton));
        // The small inventory is locked twice: its group above stops input to the node, and this
        // call sets the block of the window class itself.
        InventorySmallWindow.SetBlock(flags.HasFlag(LockUIFlags.InventorySmall));
        seasons.SetButtonsLockedState(flags.HasFlag(LockUIFlags.SeasonsButtons));
        menu.Selector.SetInteractable(flags);
        menu.Home.SetLockedState(flags);
    }
}
