using Kestova.Game.Content;

namespace Kestova.Game.Albums;

/// <summary>An episode's picture, which players may keep once they have reached the episode.</summary>
/// <param name="FinishLevel">The level after which the episode begins.</param>
/// <param name="EpisodeNumber">Counts from 1 through all seasons.</param>
/// <param name="NameLocKey">The text key of its title.</param>
public sealed record WallpaperData(int FinishLevel, int EpisodeNumber, RemoteSprite? WallpaperBig, RemoteSprite? WallpaperSmall, string NameLocKey)
{
    public bool Opened => FinishLevel < ProfileStorage.numLevels;
}
