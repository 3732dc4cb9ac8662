using Kestova.Game.Config;

namespace Kestova.Game.Economy;

/// <summary>A random chest that jumps out of another chest. It isn't doubled with the rest.</summary>
public sealed class LootItemRandomChest(ChestClaimPopupReward row) : LootItem(row)
{
    readonly ChestClaimPopupReward chest = row;

    public override void ShowX2(float delay)
    {
    }

    /// <summary>The tile shows the amount itself.</summary>
    protected override Component BuildIcon()
    {
        if (ResourcesPack.randomChestsPoolConfig?.GetConfigById(chest.id) is not { } config) return base.BuildIcon();
        var randomChestView = new RandomChestView();
        randomChestView.Setup(config, chest.amount, tooltipEnabled: false, amountEnabled: false);
        return randomChestView;
    }
}
