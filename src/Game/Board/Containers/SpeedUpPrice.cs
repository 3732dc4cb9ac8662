using Kestova.Game.Activities;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Board;

/// <summary>The price in gems or energy to skip a container's timer. It falls with the remaining time.</summary>
public sealed class SpeedUpPrice
{
    /// <summary>The places whose discounts lower a price in gems.</summary>
    public const string ContainerPlacement = "speed_up_container", ChestPlacement = "speed_up_chest";

    const string Rate = "container_speedup_cost_multiplier";
    const string EnergyRate = "container_speedup_cost_multiplier_energy";
    const string FreeThreshold = "container_speedup_free_threshold_energy";
    const string SpeedUpKey = "ui_top_up_description_speed_up";

    readonly string energyRateKey;
    readonly string? discountPlacement;
    readonly string shortageKey;
    readonly Func<CurrencySinkDataContainer> sink;

    /// <summary>In percent of the price.</summary>
    float rate, energyRate;

    /// <summary>Prices up to this one are waived.</summary>
    long freeThreshold;

    SpeedUpPrice(string energyRateKey, string? discountPlacement, string shortageKey, Func<CurrencySinkDataContainer> sink)
    {
        this.energyRateKey = energyRateKey;
        this.discountPlacement = discountPlacement;
        this.shortageKey = shortageKey;
        this.sink = sink;
    }

    /// <summary>The price of the whole wait.</summary>
    public int Full { get; set; }

    public bool IsEnergy { get; set; }

    public DiscountCost Gems { get; private set; }

    public int Energy { get; private set; }

    public int Now => IsEnergy ? Energy : Gems.cost;

    /// <summary>Creates the price for recharging an infinite container.</summary>
    public static SpeedUpPrice ForRecharge() => new(EnergyRate, ContainerPlacement, "ui_top_up_description_recharge", SinkOfContainers);

    /// <summary>Creates the price for opening a chest.</summary>
    public static SpeedUpPrice ForChest() => new(Rate, ChestPlacement, SpeedUpKey, SinkOfChests);

    /// <summary>
    /// Creates the price for a filled container's cooldown. It has no discounts, and one free threshold for gems and energy.
    /// </summary>
    public static SpeedUpPrice ForCooldown() => new(Rate, null, SpeedUpKey, SinkOfChests);

    /// <summary>Reads the current rates, which then stay fixed until the timer ends.</summary>
    public void ReadRates()
    {
        rate = (float)FlexValues.GetDouble(Rate);
        energyRate = (float)FlexValues.GetDouble(energyRateKey);
        freeThreshold = FlexValues.GetLong(FreeThreshold);
    }

    /// <summary>Sets the price for the time that is left.</summary>
    /// <param name="share">The time left as a fraction of the total duration.</param>
    public void Update(float timeLeft, float share) => Set(timeLeft, MathF.Max(1, share * Full) * (IsEnergy ? energyRate : rate) * 0.01f);

    /// <summary>Sets the price of a timer that hasn't started. Rates don't apply to it.</summary>
    public void Reset()
    {
        freeThreshold = FlexValues.GetLong(FreeThreshold);
        Set(0, Full);
    }

    /// <summary>Takes the price from the player.</summary>
    /// <param name="payer">The item from which event tickets fly.</param>
    /// <param name="energyIsShort">Called when the price is in energy and the player has too little.</param>
    /// <param name="retry">Called after a refusal, when the player has bought the missing gems and the item is still there.</param>
    /// <param name="complete">Called with whether it is paid.</param>
    public void Pay(Item payer, Action? energyIsShort, Action retry, Action<bool> complete)
    {
        if (!IsEnergy)
        {
            var (gems, id, shortage) = (Gems, payer.id, MergeLocalization.GetLocalization(shortageKey));
            CurrencyManager.instance.gemsSystem.SpendGems(gems, isPaid => Complete(isPaid, gems.cost, 0), shortage, sink(), () =>
            {
                if (payer.isAlive && payer.id == id && ProfileStorage.numGems >= Gems.cost) retry();
            });
        }
        else if (ProfileStorage.numEnergy < Energy)
        {
            energyIsShort?.Invoke();
            complete(false);
        }
        else
        {
            ContainerEnergy.PayForSpeedUp(Energy);
            Complete(true, 0, Energy);
        }

        void Complete(bool isPaid, int gems, int energy)
        {
            complete(isPaid);
            if (!isPaid) return;
            var position = Stage.Current.Screen.FromWorld(payer.Node.WorldPosition);
            MergeTreasuresPlayerActionsManager.ReportPlayerAction(new(MTPlayerActionType.SpeedUp, 0, gems, energy, position, 0.9f));
        }
    }

    static CurrencySinkDataContainer SinkOfContainers() => new(
        EnumNotEnoughTrigger.not_enough_gems_speedup_container,
        EnumCurrencySink.GF_SpeedUpContainer,
        EnumCurrencySink.Q_SpeedUpContainer,
        EnumCurrencySink.W_SpeedUpContainer);

    static CurrencySinkDataContainer SinkOfChests() => new(
        EnumNotEnoughTrigger.not_enough_gems_speedup_container,
        EnumCurrencySink.GF_SpeedUpChest,
        EnumCurrencySink.Q_SpeedUpChest,
        EnumCurrencySink.W_SpeedUpChest);

    void Set(float timeLeft, float price)
    {
        if (IsEnergy)
        {
            Energy = WaiveSmall(price);
        }
        else if (discountPlacement is null)
        {
            Gems = new(hasDiscount: false, WaiveSmall(price));
        }
        else
        {
            var discount = DiscountManager.GetDiscountForPlace(discountPlacement);
            var factor = discount.hasDiscount ? discount.priceMultiplier : 1;
            Gems = new(discount.hasDiscount, ResourcesPack.instance.speedUpCostsConfig.GetSpeedUpCost(timeLeft, price * factor));
        }
    }

    int WaiveSmall(float price) => price.RoundToInt() is var whole && whole > freeThreshold ? Math.Max(1, whole) : 0;
}
