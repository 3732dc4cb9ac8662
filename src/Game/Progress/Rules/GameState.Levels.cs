using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Game.Platform;
using Kestova.Game.Values;

namespace Kestova.Game.Progress;

/// <summary>Completing levels, episodes and seasons.</summary>
public sealed partial class GameState
{
    /// <summary>Raised when a level is completed, with the number of the next level.</summary>
    public event Action<int>? CompleteLevelEvent;

    /// <summary>Raised after each level of the first season, with true after the last one.</summary>
    public event Action<bool>? CompleteSeasonEvent;

    /// <summary>Asks for a review after the levels that remote values name.</summary>
    public static void RateUsDialogCheckForShow(int completedLevel)
    {
        try
        {
            var levels = FlexValues.GetString("rate_us_config").Split(';', StringSplitOptions.RemoveEmptyEntries);
            if (Array.ConvertAll(levels, static level => int.Parse(level, CultureInfo.InvariantCulture)).Contains(completedLevel)) RateUsDialog.Show();
        }
        catch (FormatException exception)
        {
            Log.Error("The levels in rate_us_config can't be read", exception);
        }
    }

    /// <summary>Grants the current level's rewards and advances to the next level.</summary>
    /// <param name="doubleReward">Doubles experience and items, but no currency.</param>
    /// <returns>The episode that the player has reached, or else the one to come; none when nothing follows.</returns>
    public Episodes? CompleteLevel(bool doubleReward)
    {
        var (season, episode) = (currentSeason, CurrentEpisode);
        if (episode?.CurrentLevel is not { } level)
        {
            Log.Error("There is no level that could be completed.");
            return null;
        }

        var stopwatch = FieldStopwatch.Of(level);
        stopwatch.Stop();
        var copies = doubleReward ? 2 : 1;
        Pay(level, copies, level.rewardsExp * copies);
        level.Completed = true;
        Report(level, (int)stopwatch.seconds);

        var next = ++ProfileStorage.numLevels;
        DataStorage.Save(false);
        var presented = CurrentEpisode == episode ? episodeNext : CurrentEpisode;
        CompleteLevelEvent.Raise(next);
        Log.Guard(() => RateUsDialogCheckForShow(level.levelNum), nameof(RateUsDialog));
        AnalyticsHub.AddParameter("level", next.ToString(CultureInfo.InvariantCulture));
        Log.Guard(ReportContainers, this);
        Log.Guard(DiscountManager.OnLevelChanged, nameof(DiscountManager));
        if (season == progressionConfig.seasonsList[0]) CompleteSeasonEvent.Raise(seasonsUnlocked);
        return presented;
    }

    void ReportContainers() => ContainerAnalyzer.Analyze(
        gameStateSave.field, selectedSeason?.Field?.fieldGroup ?? default, ProfileStorage.numLevels, ProfileStorage.inventoryCapacity, resourcesPack);

    void Report(Level level, int seconds)
    {
        var number = ProfileStorage.numLevels;
        AnalyticsHub.Report(() => new EventLevelComplete(number, ProfileStorage.earnedExp, seconds, EnergyCounter.Get(level), mergeCounter.Get(level)));
    }
}
