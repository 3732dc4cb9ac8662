using Kestova.Game.Economy;

namespace Kestova.SimulatedPlayer;

/// <summary>
/// An independent ledger of what the player has earned and spent, by currency or item code. It records what the rules promise,
/// so a wrong counter in the game shows as a mismatch.
/// </summary>
public sealed class Ledger
{
    public const string Experience = "experience";

    readonly SortedDictionary<string, Account> accounts = new(StringComparer.Ordinal);

    public void Earn(string what, int amount = 1) => Open(what).Earned += amount;

    public void Spend(string what, int amount = 1) => Open(what).Spent += amount;

    /// <summary>Records a reward of an order or a level: the full amount of a currency, but only one of an item.</summary>
    public void Earn(ItemPack reward)
    {
        if (reward.IsItCurrency()) Earn(reward.s, reward.amount);
        else Earn(reward.GetItemObject()?.GetItemCode() ?? reward.s);
    }

    /// <summary>Lists every balance that differs from what was earned minus what was spent.</summary>
    public IEnumerable<string> Check(IReadOnlyDictionary<string, int> held)
    {
        foreach (var what in accounts.Keys.Union(held.Keys))
        {
            var (account, amount) = (accounts.GetValueOrDefault(what) ?? new(), held.GetValueOrDefault(what));
            var left = account.Earned - account.Spent;
            if (left != amount) yield return $"{what}: {account.Earned} earned - {account.Spent} spent = {left}, but {amount} held";
        }
    }

    Account Open(string what) => accounts.TryGetValue(what, out var account) ? account : accounts[what] = new();

    sealed class Account
    {
        public int Earned, Spent;
    }
}
