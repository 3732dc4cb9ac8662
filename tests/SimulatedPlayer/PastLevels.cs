using Kestova.Game.Config;

namespace Kestova.SimulatedPlayer;

/// <summary>Makes somebody who has just begun one who has come far.</summary>
public static class PastLevels
{
    /// <summary>Leaves a season and all before it behind. Call it before the game starts.</summary>
    /// <param name="levelsLeft">How many levels of the season are still to be played.</param>
    public static void FinishSeason(int order, int levelsLeft = 0)
    {
        DataStorage.SetInt("first_v2_completed", 1, false);
        DataStorage.SetInt("ftue_complete_level", 4, true);
        var seasons = ResourcesPack.Load().builtInSeasons.seasons!.Where(season => season.order <= order);
        var levels = seasons.SelectMany(static season => season.episodes!).SelectMany(static episode => episode.levels!).SkipLast(levelsLeft).ToArray();
        foreach (var level in levels) DataStorage.SetBool($"{ProfileStorage.GOAL_COMPLETED_STATE}/{level.id}", true, false);
        ProfileStorage.numLevels = levels.Length + 1;
    }
}
