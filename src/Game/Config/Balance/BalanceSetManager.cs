/*
 * Runs all config groups, condenses their results into one outcome name and compares it with the
 * one stored by the previous run. Only a different outcome is sent to analytics and stored.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Config;

/// <summary>
/// Applies the player's assigned balance once per run and reports the result. Later changes take effect at the next start.
/// </summary>
public sealed class BalanceSetManager(params IReadOnlyList<IConfigGroup> configGroups)
{
    public const string BALANCE_SET_KEY = "balance_set";
    public const string BALANCE_SET_CACHE_KEY = "BalanceSetManager.balanceSet";

    const string BuiltIn = "built-in";
    const string Partial = "partial(";

    public BalanceSetManager(ResourcesPack resourcesPack)
        : this(new ConfigGroupGameplayBalances(resourcesPack), new ConfigGroupsActivityArtefacts(resourcesPack), new ConfigGroupPlayerReputation()) { }

    /// <summary>The last applied balance set, stored across runs.</summary>
    public static string cachedBalanceSet
    {
        get => DataStorage.GetString(BALANCE_SET_CACHE_KEY, false, "");
        private set => DataStorage.SetString(BALANCE_SET_CACHE_KEY, value, false);
    }

    /// <summary>
    /// If "A" is stored, the set is now "B" and 2 of 3 groups succeed, the outcome is "partial(B)":
    /// it is sent, logged as a change and stored. The same result at the next start is silent. On a
    /// first run nothing was stored, so the outcome is sent without the change being logged.
    /// </summary>
    public void TryApply()
    {
        var name = FlexValues.GetString(BALANCE_SET_KEY);
        var previous = cachedBalanceSet;
        if (previous.Length == 0) cachedBalanceSet = name;
        // Counting is what applies the groups. Each one runs, even after another has failed or
        // when the name is empty.
        var outcome = Outcome(name, configGroups.Count(Apply));
        if (name.Length == 0 || previous == outcome) return;

        AnalyticsHub.SendEvent("balance_set_applied", new Dictionary<string, object> { ["balance_set"] = outcome });
        if (previous.Length > 0) DebugEx.LogException(LogModule.Configs, $"Balance set has changed from {previous} to {outcome}");
        AnalyticsHub.AddParameter("test_group_balance", outcome);
        cachedBalanceSet = outcome;
    }

    static bool Apply(IConfigGroup group)
    {
        if (group.TryApply(out var error)) return true;
        DebugEx.LogException(LogModule.Configs, $"{group.GetType().Name}: {error}");
        return false;
    }

    string Outcome(string name, int applied)
    {
        // Compared before the zero check, so a manager without groups returns the name and not the
        // built-in outcome.
        if (applied == configGroups.Count) return name;
        if (applied == 0)
        {
            DebugEx.LogError(LogModule.Configs, $"No balances were applied. Balance set: {name}");
            return BuiltIn;
        }

        DebugEx.LogError(LogModule.Configs, $"Balances partially applied. Balance set: {name}");
        // A name that already has the prefix is kept, so the marker is not nested.
        return name.StartsWith(Partial, StringComparison.Ordinal) ? name : $"{Partial}{name})";
    }
}
