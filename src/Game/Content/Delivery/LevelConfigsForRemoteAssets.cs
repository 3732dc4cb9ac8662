using Kestova.Game.Values;

namespace Kestova.Game.Content;

/// <summary>The remote values' changes to the level gates of asset groups, by the group's name.</summary>
public sealed class LevelConfigsForRemoteAssets
{
    const string LEVEL_CONFIGS_FOR_REMOTE_ASSETS = "level_configs_for_remote_assets";

    readonly Dictionary<string, int> levelsData = [];

    /// <summary>Reads the value as it is now. Of two entries with one name the first counts.</summary>
    public static LevelConfigsForRemoteAssets Load()
    {
        var gates = new LevelConfigsForRemoteAssets();
        var entries = FlexValues.GetObject<Config>(LEVEL_CONFIGS_FOR_REMOTE_ASSETS)?.dataList;
        if (entries is null) Log.Error(new InfoException($"Config {LEVEL_CONFIGS_FOR_REMOTE_ASSETS} is undefined"));
        foreach (var entry in entries ?? [])
        {
            if (entry.name is not { } name || gates.levelsData.TryAdd(name, entry.level)) continue;
            Log.Error(new InfoException($"Double value with name: {name}"));
        }

        return gates;
    }

    public int GetLevel(string name, int defaultValue) => levelsData.GetValueOrDefault(name, defaultValue);

    sealed record Config(LevelData[]? dataList);

    sealed record LevelData(string? name, int level);
}
