/*
 * Renders the player's progress, currencies, orders, board items, inventory and rewards as text
 * lines, so that two moments of play can be compared even across processes. Of puts energy at
 * index 0, and Compare depends on that place. It reads this entry as a number and matches the
 * others as whole lines.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Newcomer;

/// <summary>A text snapshot of what the player owns at the board, one line per entry.</summary>
static class PlayerSnapshot
{
    const string Energy = "Energy ";

    public static string[] Of(GameplayScene scene) =>
    [
        $"{Energy}{ProfileStorage.numEnergy}",
        $"Level {ProfileStorage.numLevels} of the game, {GameState.CurrentLevel?.id} of its season",
        $"Coins {ProfileStorage.numCoins}",
        $"Gems {ProfileStorage.numGems}",
        $"Experience {ProfileStorage.numExp} on player level {CurrencyManager.instance.expSystem.level}",
        .. scene.goalsController.CurrentGoals.Select(static order =>
        {
            var wishes = order.goalTarget.Select(static wish => $"{wish.currentAmount}/{wish.targetAmount} {wish.item!.GetItemCode()}");
            return $"Order {order.id}: {(order.Completed ? "served" : string.Join(", ", wishes))}";
        }).Order(),
        .. scene.gameState.fieldItems.Select(static item => $"On {item.coordinates}: {item.GetItemCode()}{(item.isLocked ? ", locked" : "")}").Order(),
        .. scene.inventorySmall.Items.Select(static (tile, index) => $"Place {index} of the inventory: {tile.InventoryItem.ItemData?.itemCode}"),
        .. scene.rewardsBox.currentFieldRewards.items.Select(static (item, index) => $"Place {index} of the rewards box: {item.chainName} {item.order}"),
    ];

    /// <summary>Returns the differences. Only energy may increase while the game is not played.</summary>
    public static IEnumerable<string> Compare(string[] before, string[] now)
    {
        // A rise from 40 to 55 passes, while a drop from 40 to 39 is reported.
        if (EnergyIn(now) < EnergyIn(before)) yield return $"Lost energy: {EnergyIn(before)} before, {EnergyIn(now)} now";
        // Position doesn't matter to Except. Coins going from 100 to 90 give "Lost: Coins 100"
        // here and "New: Coins 90" below.
        foreach (var line in before[1..].Except(now)) yield return $"Lost: {line}";
        foreach (var line in now[1..].Except(before)) yield return $"New: {line}";
    }

    /// <summary>
    /// Skips the prefix's 7 characters, so "Energy 57" gives 57.
    /// </summary>
    static int EnergyIn(string[] snapshot) => int.Parse(snapshot[0].AsSpan(Energy.Length), provider: null);
}
