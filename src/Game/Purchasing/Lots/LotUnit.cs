using System.Text.Json.Serialization;
using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>One line of what a lot gives or costs. A feature adds a kind through <see cref="LotUnitFactory.Register"/>.</summary>
public abstract class LotUnit(string id, int value, int? max = null)
{
    [JsonPropertyOrder(-3)] public string id { get; } = id;
    [JsonPropertyOrder(-2)] public int value { get; } = value;
    [JsonPropertyOrder(-1)] public int max { get; } = max ?? 0;

    /// <summary>The code and the amount of its <see cref="ItemPack"/>; null for a unit that is no reward.</summary>
    protected internal virtual (string Code, int Amount)? AsReward => (id, value);

    public override bool Equals(object? obj) => obj is LotUnit other && (id, value, max) == (other.id, other.value, other.max);

    public override int GetHashCode() => HashCode.Combine(id, value, max);
}

public sealed class LotUnitEnergy(int value) : LotUnit(KEY, value)
{
    public const string KEY = ItemPack.ENERGY;
}

public sealed class LotUnitGems(int value) : LotUnit(KEY, value)
{
    public const string KEY = ItemPack.GEMS;
}

public sealed class LotUnitCoins(int value) : LotUnit(KEY, value)
{
    public const string KEY = ItemPack.COINS;
}

public sealed class LotUnitEnergyEndless(int value) : LotUnit(KEY, value)
{
    public const string KEY = ItemPack.ENDLESS_ENERGY;
}

public sealed class LotUnitEventToken(int value) : LotUnit(KEY, value)
{
    public const string KEY = ItemPack.EVENT_TOKENS;
}

public sealed class LotUnitNoAds(int value) : LotUnit(KEY, value)
{
    public const string KEY = ItemPack.NO_ADS;
}

/// <summary>A video to watch, as the price of an offer.</summary>
public sealed class LotUnitRewardedVideo(int value) : LotUnit(KEY, value)
{
    public const string KEY = "rv";

    protected internal override (string Code, int Amount)? AsReward => null;
}

/// <summary>An item of the board; the id is its code behind <see cref="Prefix"/>.</summary>
public sealed class LotUnitItem(string id, int value) : LotUnit(id, value)
{
    public const string KEY = "item", Prefix = KEY + "_";

    public string itemId => id.Replace(Prefix, "", StringComparison.Ordinal);

    protected internal override (string Code, int Amount)? AsReward => (itemId, value);
}

public sealed class LotUnitRandomChest(string id, int value, RandomChestConfig config) : LotUnit(id, value)
{
    public RandomChestConfig config { get; } = config;
}
