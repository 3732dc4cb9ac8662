/*
 * Earns and spends coins on top of Wallet, whose Add and Take change the balance and split each
 * amount into a free and a paid part. Both paths change the balance first, so that analytics and
 * listeners see the new one. Created loads the stored coins and lets ProfileStorage read the
 * balance.
 */
using Kestova.Game.Activities;
using Kestova.Game.Audio;

namespace Kestova.Game.Economy;

/// <summary>The coin wallet. Coins are the soft currency, earned by playing.</summary>
public sealed class CoinsSystem() : Wallet(new(CURRENCY, CURRENCY_SPENT, CURRENCY_EARNED, CURRENCY_PAID, CURRENCY_PAID_SPENT, CURRENCY_PAID_EARNED))
{
    /// <summary>
    /// These keys name saved values and go to the base constructor by position. Renaming one would
    /// lose what players have stored under it.
    /// </summary>
    public const string CURRENCY = "num_coins";
    public const string CURRENCY_SPENT = "spent_coins";
    public const string CURRENCY_EARNED = "earned_coins";
    public const string CURRENCY_PAID = "num_coins_paid";
    public const string CURRENCY_PAID_SPENT = "spent_coins_paid";
    public const string CURRENCY_PAID_EARNED = "earned_coins_paid";

    const int StartAmount = 100;
    const string Parameter = "currency_soft";

    /// <summary>Raised with the new balance.</summary>
    public event Action<int>? onCoinsUpdated;

    public event Action<int>? onCoinsEarned;

    public event Action<int>? onCoinsSpent;

    public event Action? onNotEnoughCoins;

    /// <summary>
    /// Static, so it outlives a wallet until ResetAll puts the empty provider back.
    /// </summary>
    public static Func<CurrentOpenedActivity> getCurrentOpenedActivity { get; set; } = NoActivity;

    /// <param name="pathCustom">A custom source name for analytics.</param>
    /// <param name="silent">Doesn't update the counter; the caller does that later.</param>
    /// <param name="wsMilestone">The level of the workshop that gave it, or -1.</param>
    public void AddCoins(
        int amount,
        EnumCurrencySourceType pathType,
        EnumCurrencySource path,
        string pathCustom = "",
        bool silent = false,
        bool isFromIap = false,
        string activityVariant = "",
        int wsMilestone = -1)
    {
        var added = Add(amount, MergeAnalytics.CheckFreePaymentType(pathType, path, isFromIap));
        PaymentLog.Add($"coins +{amount} = {balance}", new(pathType, path) { pathCustom = pathCustom });
        // A silent addition skips only this step; the analytics and onCoinsEarned still follow.
        if (!silent) UpdateAfterSilentAddition();
        AnalyticsHub.AddParameter(Parameter, balance);
        AnalyticsHub.Report(() => new EventCurrencySoftEarn(added.Free, added.Paid, currencyFreeEarned, currencyPaidEarned,
            pathType, path, pathCustom, getCurrentOpenedActivity(), activityVariant, wsMilestone));
        onCoinsEarned.Raise(amount);
    }

    /// <summary>Pays, or changes nothing and returns false.</summary>
    public bool SpendCoins(int amount, EnumCurrencySinkType pathType, EnumCurrencySink path)
    {
        // Has to come before the balance check, which a negative price would pass: 50 < -10 is
        // false.
        if (amount < 0)
        {
            Log.Error(new InfoException($"Negative coins spend! {path} costs {amount}."));
            return false;
        }

        // A price equal to the balance is accepted, so 100 coins can pay 100 and leave 0.
        if (balance < amount)
        {
            Haptic.Play(Haptic.HapticType.Warning);
            onNotEnoughCoins.Raise();
            return false;
        }

        var taken = Take(amount);
        AnalyticsHub.AddParameter(Parameter, balance);
        AnalyticsHub.Report(() => new EventCurrencySoftSpend(taken.Free, taken.Paid, currencyFreeSpent, currencyPaidSpent,
            pathType, path, getCurrentOpenedActivity().Variant));
        onCoinsSpent.Raise(amount);
        UpdateAfterSilentAddition();
        return true;
    }

    protected override void Created()
    {
        // The lambda reads the balance at each call, so it can be set before the coins are loaded.
        ProfileStorage.getCoins = () => balance;
        currencyFree = DataStorage.GetCount(CURRENCY, deviceSpecific: false, StartAmount, Amounts.MaxOwned);
        LoadCounters();
    }

    internal static void ResetAll() => getCurrentOpenedActivity = NoActivity;

    private protected override void Announce(int value) => onCoinsUpdated.Raise(value);
}
