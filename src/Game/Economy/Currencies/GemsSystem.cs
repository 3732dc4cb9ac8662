using Kestova.Game.Activities;
using Kestova.Game.Audio;
using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>The gem wallet. Gems are the hard currency, rarely earned and mostly bought.</summary>
public sealed class GemsSystem() : Wallet(new(CURRENCY, CURRENCY_SPENT, CURRENCY_EARNED, CURRENCY_PAID, CURRENCY_PAID_SPENT, CURRENCY_PAID_EARNED))
{
    public const string CURRENCY = "ProfileStorage_num_gems";
    public const string CURRENCY_SPENT = "spent_gems";
    public const string CURRENCY_EARNED = "earned_gems";
    public const string CURRENCY_PAID = "ProfileStorage_num_gems_paid";
    public const string CURRENCY_PAID_SPENT = "spent_gems_paid";
    public const string CURRENCY_PAID_EARNED = "earned_gems_paid";
    public const string GEMS_CONFIG = "gems_amount_initial";
    public const int START_GEMS_AMOUNT = 100;

    const string Parameter = "currency_hard";

    /// <summary>Raised with the new balance.</summary>
    public event Action<int>? onGemsUpdated;

    public event Action<int>? onGemsEarned;

    public event Action<int>? onGemsSpent;

    /// <summary>Raised when gems are short, so that an offer can be shown.</summary>
    public event NotEnoughGems? onNotEnoughGems;

    public static Func<CurrentOpenedActivity> getCurrentOpenedActivity { get; set; } = NoActivity;

    static int StoredOrInitial => DataStorage.HasKey(CURRENCY)
        ? DataStorage.GetCount(CURRENCY, deviceSpecific: false, most: Amounts.MaxOwned)
        : (int)FlexValues.GetLong(GEMS_CONFIG, START_GEMS_AMOUNT);

    /// <inheritdoc cref="CoinsSystem.AddCoins"/>
    public void AddGems(
        int amount,
        EnumCurrencySourceType pathType,
        EnumCurrencySource path,
        string pathCustom = "",
        bool silent = false,
        bool isFromIap = false,
        string activityVariant = "",
        int wsMilestone = -1)
    {
        // The starting gems only apply while no balance is stored.
        if (!DataStorage.HasKey(CURRENCY)) ApplyCurrency();
        var added = Add(amount, MergeAnalytics.CheckFreePaymentType(pathType, path, isFromIap));
        PaymentLog.Add($"gems +{amount} = {balance}", new(pathType, path) { pathCustom = pathCustom });
        if (!silent) UpdateAfterSilentAddition();
        AnalyticsHub.AddParameter(Parameter, balance);
        AnalyticsHub.Report(() => new EventCurrencyHardEarn(added.Free, added.Paid, currencyFreeEarned, currencyPaidEarned,
            pathType, path, pathCustom, getCurrentOpenedActivity(), activityVariant, wsMilestone));
        onGemsEarned.Raise(amount);
    }

    /// <summary>Spends gems, or changes nothing if there are too few.</summary>
    /// <param name="complete">Called once, with whether it was paid.</param>
    /// <param name="notes">What the gems are for; passed to the shortage offer.</param>
    /// <param name="offerPurchased">Called after that when the player has bought the missing gems, to try again.</param>
    public void SpendGems(int amount, Action<bool>? complete, string notes, CurrencySinkDataContainer sinkData, Action? offerPurchased = null) =>
        SpendGems(new DiscountCost(false, amount), complete, notes, sinkData, offerPurchased);

    /// <inheritdoc cref="SpendGems(int, Action{bool}, string, CurrencySinkDataContainer, Action)"/>
    public void SpendGems(DiscountCost discountCost, Action<bool>? complete, string notes, CurrencySinkDataContainer sinkData, Action? offerPurchased = null)
    {
        var amount = discountCost.cost;
        if (amount < 0) Log.Error(new InfoException($"Negative gems spend! {sinkData.source} costs {amount}."));
        if (amount <= 0)
        {
            complete?.Invoke(amount == 0);
            return;
        }

        if (balance < amount)
        {
            Haptic.Play(Haptic.HapticType.Warning);
            if (onNotEnoughGems is null) complete?.Invoke(false);
            else onNotEnoughGems(amount - balance, Refused, notes, sinkData);
            return;
        }

        if (discountCost.hasDiscount) DiscountManager.UpdatedNextDiscount();
        Pay(amount, sinkData);
        complete?.Invoke(true);

        void Refused(bool hasBought)
        {
            complete?.Invoke(false);
            if (hasBought) offerPurchased?.Invoke();
        }
    }

    protected override void Created()
    {
        ProfileStorage.getGems = () => balance;
        if (DataStorage.HasKey(CURRENCY)) currencyFree = StoredOrInitial;
        LoadCounters();
    }

    protected override void Enabled() => FlexValues.onUpdated += ApplyCurrency;

    protected override void Disabled() => FlexValues.onUpdated -= ApplyCurrency;

    internal static void ResetAll() => getCurrentOpenedActivity = NoActivity;

    private protected override void Announce(int value) => onGemsUpdated.Raise(value);

    /// <summary>The starting gems are a remote value, so they are applied once it has loaded.</summary>
    void ApplyCurrency()
    {
        currencyFree = StoredOrInitial;
        DataStorage.SetInt(CURRENCY, currencyFree, false);
        Announce(balance);
    }

    void Pay(int amount, CurrencySinkDataContainer sinkData)
    {
        var taken = Take(amount);
        AnalyticsHub.AddParameter(Parameter, balance);
        AnalyticsHub.Report(() => new EventCurrencyHardSpend(taken.Free, taken.Paid, currencyFreeSpent, currencyPaidSpent,
            sinkData.sourceType, sinkData.source.ToString(), getCurrentOpenedActivity()));
        onGemsSpent.Raise(amount);
        UpdateAfterSilentAddition();
    }

    /// <param name="missing">The number of missing gems.</param>
    /// <param name="complete">To be called once, with whether the player has bought something.</param>
    public delegate void NotEnoughGems(int missing, Action<bool> complete, string notes, CurrencySinkDataContainer sinkData);
}
