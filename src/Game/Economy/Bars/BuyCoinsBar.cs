/*
 * Shows the coin balance at once when created, then counts to each value the coins system reports.
 */
namespace Kestova.Game.Economy;

/// <inheritdoc/>
public sealed class BuyCoinsBar(Action? showShop) : BalanceBar("🪙", showShop)
{
    static CoinsSystem Coins => CurrencyManager.instance.coinsSystem;

    protected override void Created()
    {
        base.Created();
        Show(Coins.balance);
        Coins.onCoinsUpdated += CountTo;
    }

    protected override void Destroyed()
    {
        // Coins goes through the manager's instance, so it is used only while that exists.
        if (CurrencyManager.exists) Coins.onCoinsUpdated -= CountTo;
    }
}
