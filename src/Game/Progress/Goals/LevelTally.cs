using Kestova.Game.Screens;

namespace Kestova.Game.Progress;

/// <summary>A per-level counter that only counts while the level is played on a season's board.</summary>
/// <param name="key">The prefix of its storage keys.</param>
sealed class LevelTally(string key)
{
    public int Get(Level level) => DataStorage.GetInt(key + level.id, false, 0);

    public void Increment(Level level, int value)
    {
        DataStorage.SetInt(key + level.id, Get(level) + value, false);
        DataStorage.Save(false);
    }

    public void Count(Seasons seasons, int value)
    {
        if (GameplayInterfaceManager.state is GameplayInterfaceState.Main && seasons.CurrentEpisode?.CurrentLevel is { } level) Increment(level, value);
    }
}
