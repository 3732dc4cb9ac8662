using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Progress;

/// <summary>The file format of seasons, for both built-in and remote ones.</summary>
public sealed class SeasonsRemoteConfig
{
    public const string CONFIG_KEY = "seasons_config";

    public SeasonsConfigEntry[]? seasons;

    /// <summary>Reads the remote seasons, compressed or not; returns null if they are missing or unreadable.</summary>
    public static SeasonsRemoteConfig? Load()
    {
        var text = FlexValues.GetString(CONFIG_KEY);
        if (text.Length == 0) return null;
        try
        {
            return JsonUtil.Deserialize<SeasonsRemoteConfig>(StringCompression.Unpack(text), JsonUtil.SerializerMode.Default);
        }
        catch (Exception exception)
        {
            Log.Error($"The seasons in {CONFIG_KEY} can't be read", exception);
            return null;
        }
    }
}

public sealed class SeasonsConfigEntry
{
    /// <summary>The season's place in the list, from 1.</summary>
    public int order;

    public string title = "";
    public string carouselArtSprite = "";
    public FieldData? field;
    public EpisodeConfig[]? episodes;
    public SeasonChallengesConfigEntry? challenges;
}
