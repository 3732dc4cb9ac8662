using Kestova.Game.Economy;

namespace Kestova.SimulatedPlayer;

/// <summary>Adds up what the game reports as earned and spent, over all starts, and compares it with what the player holds.</summary>
public sealed class ReportedBalances : IAnalyticsSystem
{
    readonly Account coins = new("coins", "soft", static () => ProfileStorage.numCoins);
    readonly Account gems = new("gems", "hard", static () => ProfileStorage.numGems);
    readonly Account energy = new("energy", "energy", static () => ProfileStorage.numEnergy);

    /// <summary>The energy that has come back by itself, which no report names.</summary>
    public int Regenerated { get; private set; }

    public Account[] All => [coins, gems, energy];

    /// <summary>Comes before each start, since a start can pay out.</summary>
    public void Listen()
    {
        AnalyticsHub.Connect(this);
        EnergySystem.onEnergyEarnedAnalytics += (amount, _, _, hasReturned) =>
        {
            if (!hasReturned) return;
            Regenerated += amount;
            energy.Book("time", amount);
        };
    }

    /// <summary>Compares after a start. A killed game may have gone back to a balance that it had before.</summary>
    public List<string> Open(bool wasKilled) => [.. All.Select(account => account.Open(wasKilled)).OfType<string>()];

    public List<string> Check()
    {
        CurrencyManager.instance.energySystem.FlushEnergySpendBatch();
        return [.. All.Select(static account => account.Check()).OfType<string>()];
    }

    void IAnalyticsSystem.SendEvent(string name, IReadOnlyDictionary<string, object> data)
    {
        foreach (var account in All)
        {
            if (name == $"earned_currency_{account.Code}") account.Book($"{data["source_type"]}", Sum("amount_free", "amount_paid"));
            if (name == $"spent_currency_{account.Code}") account.Book($"{data["sink_type"]}", -Sum("amount_free", "amount_paid", "amount"));
        }

        int Sum(params string[] keys) => keys.Sum(key => data.GetValueOrDefault(key) as int? ?? 0);
    }

    void IAnalyticsSystem.AddParameter(string name, object value)
    {
        if (value is int balance) Array.Find(All, account => name == account.Code || name == $"currency_{account.Code}")?.Note(balance);
    }

    /// <param name="code">What the reports call the currency.</param>
    public sealed class Account(string name, string code, Func<int> getBalance)
    {
        readonly SortedDictionary<string, int> earned = [], spent = [];

        /// <summary>Each balance since the last start.</summary>
        readonly HashSet<int> held = [];

        int? checkedBalance;
        int change;

        public string Code => code;

        public override string ToString() => $"{name}: earned {List(earned)}; spent {List(spent)}";

        internal void Book(string reason, int amount)
        {
            var side = amount > 0 ? earned : spent;
            if (amount != 0) side[reason] = side.GetValueOrDefault(reason) + Math.Abs(amount);
            change += amount;
        }

        internal void Note(int balance) => held.Add(balance);

        internal string? Open(bool wasKilled)
        {
            var saved = getBalance() - change;
            if (checkedBalance is null || (wasKilled && held.Contains(saved))) checkedBalance = saved;
            held.Clear();
            held.UnionWith([saved, getBalance()]);
            return Check();
        }

        internal string? Check()
        {
            var (expected, balance) = (checkedBalance + change, getBalance());
            (checkedBalance, change) = (balance, 0);
            return expected == balance ? null : $"The reports add up to {expected} {name}, but the player holds {balance}.";
        }

        static string List(SortedDictionary<string, int> side) =>
            $"{side.Values.Sum()} ({string.Join(", ", side.OrderByDescending(static row => row.Value).Select(static row => $"{row.Key} {row.Value}"))})";
    }
}
