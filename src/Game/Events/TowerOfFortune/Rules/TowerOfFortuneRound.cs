using System.Text.Json.Serialization;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>One floor of the tower: four covered dishes, and what the player has done there.</summary>
public sealed class TowerOfFortuneRound
{
    public const int DishCount = 4;

    /// <summary>No dish holds a fish bone.</summary>
    public bool onlyWinItems;

    /// <summary>In the order of the screen; null is a fish bone.</summary>
    public List<Reward?> generatedRewards = [];
    public int selectedReward;

    /// <summary>The round was won.</summary>
    public bool played;

    /// <summary>A fish bone was picked.</summary>
    public bool failed;

    /// <summary>The player has paid to pick again after the fish bone.</summary>
    public bool continued;

    /// <summary>Whether the player has yet to choose between playing on and giving up.</summary>
    [JsonIgnore] public bool IsFailPending => failed && !played && !continued;

    /// <summary>Whoever has paid to play on picks among the prizes only, also after a restart.</summary>
    public bool CanPick(int dish) => !played && (!failed || (continued && generatedRewards[dish] is not null));

    public ItemPack? PrizeOf(int dish) => generatedRewards[dish] is { } reward ? new(reward, ResourcesPack.instance) : null;
}
