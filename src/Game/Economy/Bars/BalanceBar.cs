using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Shows how much the player has of a currency. Whatever changes that is counted through.</summary>
/// <param name="showShop">Leads to more; without it the bar offers none.</param>
public abstract class BalanceBar(string picture, Action? showShop) : Component
{
    readonly Counter counter = new(picture, showShop);
    int targetValue;

    /// <summary>Where what flies in lands.</summary>
    public Node Target => counter.Icon;

    protected override void Created() => Node.Add(counter);

    private protected void Show(int balance)
    {
        counter.Stop();
        counter.Amount = targetValue = balance;
    }

    private protected void CountTo(int balance)
    {
        if (balance == targetValue) return;
        targetValue = balance;
        counter.CountTo(balance);
    }
}
