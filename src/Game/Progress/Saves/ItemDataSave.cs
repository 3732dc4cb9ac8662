using System.Text.Json.Serialization;
using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>One item of a field or of the inventory, as it is saved.</summary>
public sealed class ItemDataSave
{
    public int id;

    /// <summary>The place in the chain, from 0; for a boxed item, that of what the box holds.</summary>
    public int order;

    public bool isLocked;
    public int gemsCost;
    public bool isItBubble;
    public ItemType itemType;

    /// <summary>The legacy chain id of the oldest saves; 0 in all others.</summary>
    public ChainType chainType;

    public string? chainName;

    /// <summary>The cell; in the inventory, x is the place.</summary>
    public Int2 coordinates;

    public bool isFtue;
    public int stimulusChestEpisode;

    public ItemDataSave() { }

    public ItemDataSave(Item item)
    {
        var data = item.itemData!;
        id = item.id;
        order = data.Order;
        isLocked = item.isLocked;
        gemsCost = data.gemsCost;
        isItBubble = item.isItBubble;
        itemType = data.itemType;
        chainType = data.OldChainType;
        chainName = data.ChainName;
        coordinates = item.coordinates;
        isFtue = item.isFtue;
        stimulusChestEpisode = data.stimulusChestEpisode;
    }

    /// <summary>False for an empty entry, as damaged saves have.</summary>
    [JsonIgnore]
    public bool IsValid =>
        id != 0 || order != 0 || isLocked || gemsCost != 0 || isItBubble || itemType != 0 || chainName is not null
        || coordinates != default || isFtue || stimulusChestEpisode != 0;

    [JsonIgnore] public ChainType OldChainType => chainType;

    /// <summary>Whether the item is neither locked nor in a bubble, so that it can be used at once.</summary>
    [JsonIgnore] internal bool IsFree => !isLocked && !isItBubble;
}
