using System.Globalization;

namespace Kestova.Purchasing;

/// <summary>Converts store prices to US dollars with one stored rate, which is fetched at most once a day.</summary>
public static class CurrencyConverter
{
    const string KEY = "CurrencyConverter.save", Dollars = "USD";
    const int RetrySeconds = 60, TimeLimit = 30;

    static ConverterSave? save;

    public static event Action? onExchangeRateUpdated;

    /// <param name="currency">The store's; empty when there are no products.</param>
    public static void Init(string currency)
    {
        save = DataStorage.GetObject<ConverterSave>(KEY, JsonUtil.SerializerMode.Default, deviceSpecific: true);
        if (currency.Length > 0) EngineEventsHelper.StartRoutine(GetExchangeRate(Outside.Services.Settings.Store.ConversionHost, currency));
    }

    /// <summary>Uses the stored rate whatever its age; false and 0 for a currency without one.</summary>
    public static bool TryConvertToUsd(string currency, double val, out double result)
    {
        var rate = currency == Dollars ? 1 : save?.currency == currency ? save.exchangeRate : (double?)null;
        result = val * rate ?? 0;
        return rate is not null;
    }

    public static void ResetAll() => (save, onExchangeRateUpdated) = (null, null);

    static IEnumerator<Wait> GetExchangeRate(Uri? host, string currency)
    {
        var reported = "";
        while (currency != Dollars && save?.lastSave.Date != Stage.Current.Clock.Now.Date)
        {
            if (host is null) yield break;

            yield return Wait.Until(static () => ApplicationValues.internetAvailable);
            var address = $"{host.AbsoluteUri.TrimEnd('/')}/convertToUSD";
            var call = Stage.Current.Web.Send(
                WebRequest.Form(address, ("user_id", UserIdentifiers.userId), ("currency", currency), ("value", "1")) with { TimeLimit = TimeLimit });
            yield return Wait.Until(() => call.IsDone);

            if (call.Reply!.IsSuccess)
            {
                if (TryStore(currency, call.Reply.Text)) continue;
                yield break;
            }

            // A server that stays away fails once a minute, always for the same reason.
            var failure = $"{address} gave no exchange rate for {currency}, and is asked again every minute: {call.Reply.Error}";
            if (failure != reported) Log.Warning(reported = failure);
            yield return Wait.RealSeconds(RetrySeconds);
        }

        onExchangeRateUpdated.Raise();
    }

    static bool TryStore(string currency, string answer)
    {
        if (!double.TryParse(answer, NumberStyles.Float, CultureInfo.InvariantCulture, out var rate) || !double.IsFinite(rate) || rate <= 0)
        {
            DebugEx.LogError(LogModule.IAP, $"The exchange rate of {currency} is no positive number, so the old one stays.");
            return false;
        }

        save = new() { lastSave = Stage.Current.Clock.Now.Date, currency = currency, exchangeRate = rate };
        DataStorage.SetString(KEY, JsonUtil.Serialize(save, JsonUtil.SerializerMode.Default), true);
        DataStorage.Save(false);
        return true;
    }

    sealed class ConverterSave
    {
        public DateTime lastSave;
        public string currency = "";

        /// <summary>Dollars for one unit of the currency.</summary>
        public double exchangeRate;
    }
}
