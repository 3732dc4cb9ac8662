/*
 * Holds a reward as plain data, which ItemPack builds from its code and can turn back into one.
 * The type decides which fields count: chainName and order identify an item, id a random chest.
 */
using System.Text.Json.Serialization;
using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>A typed reward.</summary>
public sealed class Reward
{
    public RewardType type;
    public ChainType chainType;
    public string chainName = "";
    public int order;
    public int count;

    /// <summary>Which random chest it is.</summary>
    [JsonIgnore] public string id = "";

    /// <summary>The board that the item belongs to.</summary>
    [JsonIgnore] public FieldGroup fieldGroup;

    /// <summary>
    /// Ignores count, so 5 coins and 50 coins match.
    /// </summary>
    public bool IsSameType(Reward other) =>
        type == other.type && (type is not RewardType.Item || (chainName == other.chainName && order == other.order));
}

public enum RewardType
{
    Unknown = -1,
    Coins,
    Gems,
    Energy,
    Item,
    EndlessEnergy,
    AlbumChest,
    EventToken,
    GrandPrize,
    RandomChest,
    NoAds,
}
