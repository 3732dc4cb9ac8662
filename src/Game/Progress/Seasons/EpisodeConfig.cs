using System.Text.Json.Serialization;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>
/// An episode in its file format, from a seasons document or a balance. The two name the same members differently; both names are read.
/// </summary>
public sealed class EpisodeConfig
{
    public string title = "";
    public string keyArtName = "";
    public string wallPaperArtName = "";
    public LevelConfig[]? levels;

    [JsonInclude] internal string bgArtSprite { set => keyArtName = value; }

    [JsonInclude] internal string wallpaperArtSprite { set => wallPaperArtName = value; }
}

public sealed class LevelConfig : ICheckedRecord
{
    public string id = "";
    public int levelNum;
    public int rewardExp;

    /// <summary>Absent when there are none; an empty list is a mistake.</summary>
    public ItemPack[]? rewardItems;

    public GoalConfig[]? goals;

    /// <summary>The pieces of the episode's picture that the level uncovers.</summary>
    public int[]? jigsaw;

    [JsonInclude] internal int exp { set => rewardExp = value; }

    // The JSON reader passes over a list without a getter.
    [JsonInclude] internal ItemPack[]? items { get => rewardItems; set => rewardItems = value; }

    public string? FindFault() => Amounts.FindFault(rewardExp, "experience");
}

public sealed class GoalConfig : ICheckedRecord
{
    public string id = "";
    public ItemPack[]? targets;
    public ItemPack[]? rewardItems;
    public int rewardsExp;

    /// <summary>Whose portrait the order shows.</summary>
    public string npc = "";

    [JsonInclude] internal int exp { set => rewardsExp = value; }

    // The JSON reader passes over a list without a getter.
    [JsonInclude] internal ItemPack[]? items { get => rewardItems; set => rewardItems = value; }

    public string? FindFault() => Amounts.FindFault(rewardsExp, "experience");
}
