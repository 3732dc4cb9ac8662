using Kestova.Game.Config;
using Kestova.Game.Values;

namespace Kestova.Game.Board;

/// <summary>The current speed-up prices, and the rule that makes short waits or small prices free.</summary>
public sealed class ItemsSpeedUpCostsConfigObject
{
    const string FreeKey = "container_speedup_free_config";

    readonly ItemsSpeedUpCostsConfig defaultConfig;
    SpeedupFreeConfig? speedupFreeConfig;

    public ItemsSpeedUpCostsConfigObject(params IEnumerable<ItemSpeedUpCost> costs) => currentConfig = defaultConfig = new(costs);

    public static ItemsSpeedUpCostsConfigObject instance => ResourcesPack.instance.speedUpCostsConfig;

    public ItemsSpeedUpCostsConfig currentConfig { get; set; }

    /// <summary>Reads the rule for free speed-ups, now and whenever remote values change.</summary>
    public void Init()
    {
        FlexValues.onUpdated -= FlexValuesUpdated;
        FlexValues.onUpdated += FlexValuesUpdated;
        FlexValuesUpdated();
    }

    /// <summary>The price to pay, after the rule for free ones.</summary>
    /// <param name="timeLeft">In seconds.</param>
    public int GetSpeedUpCost(float timeLeft, float price)
    {
        if (speedupFreeConfig is { valueType: "gems" } && price is > 0 and < 1) price = 1;
        var isFree = speedupFreeConfig switch
        {
            { valueType: "time", amount: var seconds } => timeLeft <= seconds,
            { valueType: "gems", amount: var gems } => price <= gems,
            _ => false,
        };
        return isFree ? 0 : ExtensionMethods.RoundToInt(price);
    }

    /// <summary>Applies a balance set's prices. An unknown item rejects the whole set.</summary>
    public bool Import(ResourcesPack resourcesPack, IReadOnlyDictionary<string, ItemsSpeedupConfig> configs, out string errorMessage)
    {
        errorMessage = "";
        var adjusted = defaultConfig.Clone();
        foreach (var (code, costs) in configs)
        {
            if (resourcesPack.GetItemObjectByCode(code) is not { } item)
            {
                errorMessage = $"[{nameof(ItemsSpeedUpCostsConfigObject)}] Item not found for code: {code}";
                DebugEx.LogError(LogModule.Configs, errorMessage);
                return false;
            }

            adjusted.Set(new(item, costs));
        }

        currentConfig = adjusted;
        return true;
    }

    public void Reset() => currentConfig = defaultConfig;

    /// <summary>Keeps the previous rule if the new one is missing or unreadable.</summary>
    void FlexValuesUpdated() => speedupFreeConfig = FlexValues.GetObject<SpeedupFreeConfig>(FreeKey) ?? speedupFreeConfig;

    public sealed class SpeedupFreeConfig
    {
        public string valueType = "";
        public int amount;
    }
}
