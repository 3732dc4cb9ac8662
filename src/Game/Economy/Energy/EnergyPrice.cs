using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>What a pack of energy costs in gems: more with each one bought on the same day.</summary>
public static class EnergyPrice
{
    /// <summary>The discount placement for energy.</summary>
    internal const string Placement = "buy_energy";

    const string BOUGHT_PER_DAY = "BuyEnergyPopup.BOUGHT_PER_DAY";
    const string LAST_RESET = "BuyEnergyPopup.LAST_RESET_DAY_INV";
    const string Prices = "energy_for_gems_prices";

    public static DiscountCost Current
    {
        get
        {
            var price = ParsedPrices is { Length: > 0 } prices ? prices[Math.Min(BoughtPerDay, prices.Length - 1)] : (int)FlexValues.GetLong("energy_cost");
            var discount = DiscountManager.GetDiscountForPlace(Placement);
            return discount.hasDiscount ? new(true, Math.Max(1, (price * discount.priceMultiplier).RoundToInt())) : new(false, price);
        }
    }

    static int BoughtPerDay => DataStorage.GetCount(BOUGHT_PER_DAY, deviceSpecific: false);

    /// <summary>The prices for successive purchases. An invalid list is logged and gives a flat price.</summary>
    static int[] ParsedPrices
    {
        get
        {
            var text = FlexValues.GetString(Prices, "");
            var steps = text.Split(';', StringSplitOptions.RemoveEmptyEntries);
            var prices = new int[steps.Length];
            for (var i = 0; i < steps.Length; i++)
            {
                if (int.TryParse(steps[i], CultureInfo.InvariantCulture, out prices[i])) continue;
                Log.Error(new InfoException($"{Prices} should be numbers with semicolons between them: {text}"));
                return [];
            }

            return prices;
        }
    }

    /// <summary>Resets the price when a new day has begun.</summary>
    public static void StartDay()
    {
        var now = Stage.Current.Clock.Now;
        if (WasResetToday(now)) return;
        DataStorage.SetString(LAST_RESET, now.ToString(CultureInfo.InvariantCulture), false);
        Store(0);
    }

    /// <summary>Advances to the next price after a purchase.</summary>
    public static void Climb() => Store(BoughtPerDay + 1);

    /// <summary>Whether the price was reset today. A new day begins at a set hour, or 24 hours after the last reset.</summary>
    static bool WasResetToday(DateTime now)
    {
        if (!DateTime.TryParse(DataStorage.GetString(LAST_RESET, false, ""), CultureInfo.InvariantCulture, out var last)) return false;
        if (now - last >= TimeSpan.FromDays(1)) return false;
        return now.DayOfYear == last.DayOfYear || now.Hour < FlexValues.GetDouble("energy_reset_hour");
    }

    static void Store(int bought)
    {
        DataStorage.SetInt(BOUGHT_PER_DAY, bought, false);
        DataStorage.Save(false);
    }
}
