using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Shows a currency's balance and counts to each new value.</summary>
/// <param name="showShop">Opens the shop; null for no button.</param>
public abstract class BalanceBar(string picture, Action? showShop) : Component
{
    readonly Counter counter = new(picture, showShop);
    int targetValue;

    /// <summary>The target for flying icons.</summary>
    public Node Target => counter.Icon;

    public void SetShadow(bool active) => counter.SetShadow(active);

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
