using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;
using Kestova.Game.Economy;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Events;

/// <summary>The chain of piggy banks, as remote values describe it.</summary>
public sealed class ConfigPiggyBank : ICheckedRecord
{
    public const string KEY = "piggy_bank_config";

    public bool isActive;
    public int level_from;
    public List<ChainStatePiggyBank> chain = [];

    /// <summary>The hours between the end of a chain and the start of the next.</summary>
    public float chain_cooldown;

    /// <summary>The gold for each unit of energy spent.</summary>
    public int exchange_rate;

    /// <summary>What the gold is paid out as: gems or energy.</summary>
    public RewardType rewards_type = RewardType.Gems;

    /// <summary>Whether every piggy bank in it can be sold and paid out.</summary>
    [JsonIgnore]
    public bool IsUsable => rewards_type is RewardType.Gems or RewardType.Energy
        && chain.TrueForAll(static state => state is { lot.isValidProduct: true, lotUnit.max: > 0 });

    public string? FindFault() => Amounts.FindFault(exchange_rate, "gold");

    public static ConfigPiggyBank Read() => FlexValues.GetObject<ConfigPiggyBank>(KEY) ?? new();
}

/// <summary>One piggy bank of the chain.</summary>
public sealed class ChainStatePiggyBank
{
    public Lot lot = new();

    /// <summary>In hours.</summary>
    public float duration;

    /// <summary>The percentages at which a card above the board tells how full it is.</summary>
    public List<float> info_trigger = [10, 60, 100];

    [JsonIgnore] public LotUnitPiggyBank? lotUnit => lot.GetUnits().OfType<LotUnitPiggyBank>().FirstOrDefault();

    [JsonIgnore] public IProduct? product => LotsManager.TryGetProduct(lot.id, out var found) ? found : null;

    [JsonIgnore] public int getFullCapacity => lotUnit?.max ?? 0;

    /// <summary>The least gold that can be bought.</summary>
    [JsonIgnore] public int getMilestone => lotUnit?.value ?? 0;
}

/// <summary>Marks a lot as a piggy bank. Its value is the least gold that can be bought, and its maximum the capacity.</summary>
public sealed class LotUnitPiggyBank(int value, int max) : LotUnit(KEY, value, max)
{
    public const string KEY = "gold_pb";

    public static int currentCollectedGold { get; internal set; }

    protected internal override (string Code, int Amount)? AsReward => (ItemPack.GEMS, currentCollectedGold);

    public static void ResetAll() => currentCollectedGold = 0;

    internal static LotUnit? Create(string id, int value, int? max)
    {
        if (id != KEY) return null;

        if (max is null) Log.Error("Max value for piggy bank is not set");
        return new LotUnitPiggyBank(value, max ?? value);
    }
}

/// <summary>Puts the configured piggy banks on sale, and those of a running chain that the configuration no longer has.</summary>
public sealed class PiggyLotsProvider : LotsManager.IFeatureLotsProvider
{
    public static void Register()
    {
        LotUnitFactory.Register(LotUnitPiggyBank.Create);
        var provider = new PiggyLotsProvider();
        if (provider.TryGetLots(out _)) PurchaserInitializer.AddLots(provider);
    }

    public bool TryGetLots([NotNullWhen(true)] out List<ILot>? lots)
    {
        var running = PiggyBankSave.Read() is { isStateInProgress: true } save ? save.config.chain : [];
        List<ChainStatePiggyBank> states = [.. running, .. ConfigPiggyBank.Read().chain];
        lots = [.. states.Select(static state => state.lot).DistinctBy(static lot => lot.lotId)];
        return lots.Count > 0;
    }
}
