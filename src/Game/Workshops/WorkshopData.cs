using System.Text.Json.Serialization;
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Workshops;

/// <summary>One variant of a workshop: its board, its levels and its face.</summary>
public sealed class WorkshopData : ICheckedRecord
{
    const int MaxPercent = 1000;

    public string variantID = "";

    /// <summary>The board as it is written. <see cref="field"/> is made from it once the types are known.</summary>
    [JsonPropertyName("field")] public WorkshopField writtenField = new();
    [JsonIgnore] public FieldData field = new();

    /// <summary>The experience that completes each level.</summary>
    public List<int> scores = [];

    /// <summary>What each level pays. There are as many levels as entries.</summary>
    public List<ItemsList> rewards = [];

    /// <summary>How much of the written coins and energy each episode gets. The last entry holds for later ones; empty pays as written.</summary>
    public int[] percentByEpisode = [];

    public bool hasBubbleReward, showNewContainerPopup, isFourDay;

    /// <summary>The name of the welcome screen's layout.</summary>
    public string welcomeScreen = "";

    public string garlandTabElementSprite = "", garlandTeaserSprite = "", tabPortraitSprite = "", popupKeyArtSprite = "";
    public string badgeSprite = "", widgetSprite = "";

    /// <summary>What lies behind its board; empty for the episode's picture.</summary>
    public string scenerySprite = "";

    /// <summary>The colours of its ribbon: top, bottom and lower edge.</summary>
    public string[] ribbon = [];

    public string nameTitle = "", tabDescription = "", welcomeScreenDes = "", welcomeScreenTip = "";
    public string titleBaseStyle = "", titleOutlineStyle = "", subTitleStyle = "", descriptionStyle = "", badgeTextStyle = "";

    [JsonIgnore] public int LevelCount => rewards.Count;

    [JsonIgnore] public bool HasAllScores => LevelCount > 0 && scores.Count >= LevelCount;

    [JsonIgnore]
    public IEnumerable<string> SpriteNames => new[]
    {
        garlandTabElementSprite, garlandTeaserSprite, tabPortraitSprite, popupKeyArtSprite, badgeSprite, widgetSprite, scenerySprite,
    }.Where(static name => !string.IsNullOrEmpty(name));

    public string? FindFault()
    {
        if (!HasAllScores || scores.Exists(static score => score < 1)) return $"{variantID} needs a score above 0 for each level";
        return Array.Exists(percentByEpisode, static percent => percent is < 1 or > MaxPercent)
            ? $"{variantID} needs percentages from 1 to {MaxPercent}"
            : null;
    }

    /// <param name="level">From 1; one that doesn't exist pays nothing.</param>
    public IEnumerable<ItemPack> GetRewards(int level, int episode)
    {
        var percent = percentByEpisode.Length == 0 ? 100 : percentByEpisode[Math.Clamp(episode, 0, percentByEpisode.Length - 1)];
        return (rewards.ElementAtOrDefault(level - 1)?.items ?? [])
            .Select(pack => pack.s is ItemPack.COINS or ItemPack.ENERGY ? new(pack.s, pack.x * percent / 100) : pack);
    }

    public ActivityLook ToLook() => new(nameTitle, tabDescription, tabPortraitSprite, badgeSprite)
    {
        Widget = widgetSprite,
        Ribbon = ActivityLook.RibbonOf(ribbon),
    };
}
