using System.Text;
using Kestova.Game.Board;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Progress on the orders of this level and the next, for offers that sell missing items.</summary>
public sealed partial class GameState
{
    /// <summary>Copies of the orders that are shown, with what the player holds for them.</summary>
    /// <param name="checkRewardBox">Whether items count that still wait in the rewards box.</param>
    public List<Goal> GetCurrentLevelGoalsProgress(bool checkRewardBox) => Counted(CurrentGoals, checkRewardBox);

    /// <summary>Copies of the next level's orders, without progress. In an episode's last level, returns that level's orders.</summary>
    public static List<Goal> GetNextLevelGoals()
    {
        if (!HasNextLevel() || CurrentEpisode is not { levels.Count: > 0 } episode) return [];
        return episode.levels[Math.Min(episode.levels.Count - 1, episode.CurrentLevelIdx + 1)].Clone().goals;
    }

    /// <summary>Like <see cref="GetCurrentLevelGoalsProgress"/> for the level that follows in this season; nothing when none does.</summary>
    public List<Goal>? GetNextLevelGoalsProgressFlashSale(bool checkRewardBox) => NextLevelOfSeason is { } level ? Counted(level.goals, checkRewardBox) : null;

    /// <summary>Every level there is with its completion, such as "1_1:True;1_2:False;".</summary>
    public static string GetProgressionSnapshot()
    {
        var text = new StringBuilder();
        foreach (var level in progressionConfig.seasonsList.SelectMany(static season => season.EpisodeList).SelectMany(static episode => episode.levels))
        {
            text.Append(level.id).Append(':').Append(level.Completed).Append(';');
        }

        return text.ToString();
    }

    /// <summary>Starts tutorials whose board conditions are now met.</summary>
    public void CheckForFtue()
    {
        if (FTUEChestUnlock.NotCompleted && fieldItems.Find(static item => item.interactable && item.chainName == nameof(ChainType.chestClassic)) is { } chest)
        {
            FTUEChestUnlock.SetChestPosition(chest.coordinates);
            ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.GotTimedChestOnField);
        }

        CheckForMergeFridgesFtues();
    }

    static Level? NextLevelOfSeason
    {
        get
        {
            if (CurrentEpisode is not { } episode || episode.CurrentLevel is not { } level) return null;
            if (level != episode.levels[^1]) return episode.levels[episode.levels.IndexOf(level) + 1];
            return currentSeason.EpisodeList[^1] == episode ? null : episodeNext?.levels.FirstOrDefault();
        }
    }

    List<Goal> Counted(List<Goal> goals, bool checkRewardBox)
    {
        var copies = goals.ConvertAll(static goal => goal.Clone());
        var held = GetSeasonHoldings(checkRewardBox);
        foreach (var target in copies.SelectMany(static goal => goal.goalTarget))
        {
            target.currentAmount = CountInSavedData(held, target.item!.currentItemData.activeData);
        }

        return copies;
    }
}
