namespace Kestova.Game.Economy;

/// <summary>The bounds of what a player can own and be given.</summary>
public static class Amounts
{
    /// <summary>A balance grows no further. Two such balances can still be added.</summary>
    public const int MaxOwned = 999_999_999;

    /// <summary>Of an item at once. The rewards box holds each by itself.</summary>
    public const int MaxItems = 100;

    /// <summary>In one reward or price. Endless energy is counted in seconds.</summary>
    const int MaxOfCurrency = 1_000_000;

    public static int Add(int balance, int amount) => (int)Math.Min((long)balance + amount, MaxOwned);

    /// <summary>Says what is wrong with an amount in a remote value, if anything is.</summary>
    public static string? FindFault(string code, int amount) => FindFault(amount, code, new ItemPack(code, 0).IsItCurrency() ? MaxOfCurrency : MaxItems);

    /// <inheritdoc cref="FindFault(string, int)"/>
    public static string? FindFault(int amount, string name = "something", int most = MaxOfCurrency) =>
        amount > most ? $"has {amount} of '{name}', where {most} is the most"
        : amount < 0 ? $"has {amount} of '{name}', where 0 is the least"
        : null;
}
