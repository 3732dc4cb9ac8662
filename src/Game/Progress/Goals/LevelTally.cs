using Kestova.Game.Screens;

namespace Kestova.Game.Progress;

/// <summary>Adds up something for each level, as long as that level is played on the board of a season.</summary>
/// <param name="key">Begins the keys under which it is stored.</param>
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
