/*
 * Shows the gem balance at once when created, then counts to each value the gems system reports.
 */
namespace Kestova.Game.Economy;

/// <inheritdoc/>
public sealed class BuyGemsBar(Action? showShop) : BalanceBar("💎", showShop)
{
    static GemsSystem Gems => CurrencyManager.instance.gemsSystem;

    protected override void Created()
    {
        base.Created();
        Show(Gems.balance);
        Gems.onGemsUpdated += CountTo;
    }

    protected override void Destroyed()
    {
        // Gems goes through the manager's instance, so it is used only while that exists.
        if (CurrencyManager.exists) Gems.onGemsUpdated -= CountTo;
    }
}
