using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Progress;

/// <summary>The file format of seasons, for both built-in and remote ones.</summary>
public sealed class SeasonsRemoteConfig
{
    public const string CONFIG_KEY = "seasons_config";

    public SeasonsConfigEntry[]? seasons;

    /// <summary>The remote seasons, if there are any.</summary>
    public static SeasonsRemoteConfig? Load() => FlexValues.GetObject<SeasonsRemoteConfig>(CONFIG_KEY);
}

public sealed class SeasonsConfigEntry : ICheckedRecord
{
    /// <summary>The season's place in the list, from 1.</summary>
    public int order;

    public string title = "";
    public string carouselArtSprite = "";
    public FieldData? field;
    public EpisodeConfig[]? episodes;
    public SeasonChallengesConfigEntry? challenges;

    public string? FindFault() => SeasonRules.FaultsOfOrders(this).FirstOrDefault() is { } fault ? $"{order} {fault}" : null;
}
