using Kestova.Game.Content;

namespace Kestova.Game.Progress;

/// <summary>
/// Compares the player's level with the completed ones. When the save is ahead of the configured seasons, it reloads to fetch newer
/// ones. If there are none, the player continues with what is here.
/// </summary>
public static class SeasonsProgressionGuard
{
    const string TriedFor = "SeasonsProgressionGuard.triedFor";

    /// <summary>
    /// Counts the level again when the stored number is damaged. Levels are played in their order, and never taken back. So when the
    /// number is right, it tells how many marks are missing between the completed levels.
    /// </summary>
    public static void MendLevel(Seasons progressionConfig)
    {
        var (stored, counted) = (ProfileStorage.numLevels, Expected(progressionConfig));
        List<Level> played = [.. LevelsOf(progressionConfig).Reverse().SkipWhile(static level => !level.Completed)];
        var unmarked = played.FindAll(static level => !level.Completed);
        if (unmarked.Count > 0 && unmarked.Count == stored - counted)
        {
            Log.Error($"The marks of completed levels are damaged, and are set again: {string.Join(", ", unmarked)}");
            unmarked.ForEach(static level => level.Completed = true);
            return;
        }

        if (stored >= counted && stored < ProfileStorage.MaxLevels) return;
        Log.Error($"The stored level can't be {stored}, because {counted - 1} levels are completed. It is {counted} now.");
        ProfileStorage.numLevels = counted;
    }

    public static bool IsProfileAheadOfConfig(Seasons? progressionConfig) => Expected(progressionConfig) < ProfileStorage.numLevels;

    /// <summary>Whether a reload may help, because none has been tried with this profile and these seasons.</summary>
    public static bool IsReloadWorthwhile(Seasons? progressionConfig)
    {
        if (!IsProfileAheadOfConfig(progressionConfig)) return false;
        var message = BuildMismatchMessage(progressionConfig);
        if (DataStorage.GetString(TriedFor, true, "") != message) return true;
        Log.Error(new InfoException($"{message}. There are no newer seasons."));
        return false;
    }

    public static string BuildMismatchMessage(Seasons? progressionConfig) =>
        $"Overfilled levels detected: profile={ProfileStorage.numLevels}, "
        + $"completed+1={Expected(progressionConfig)}, total={progressionConfig?.LastLevelIdx ?? 0}";

    /// <summary>Waits for a connection and restarts the game. The caller must stop loading.</summary>
    /// <param name="showAlert">Shows the no-connection alert and waits until the player retries.</param>
    public static IEnumerator<Wait> BlockAndReload(Seasons? progressionConfig, Func<IEnumerator<Wait>> showAlert)
    {
        var message = BuildMismatchMessage(progressionConfig);
        Log.Error(new InfoException(message));
        while (true)
        {
            bool? isOnline = null;
            InternetCheck.CheckInternet(answer => isOnline = answer);
            if (isOnline is null) yield return Wait.Until(() => isOnline is not null);
            if (isOnline is true) break;
            yield return Wait.For(showAlert());
        }

        DataStorage.SetString(TriedFor, message, true);
        DataStorage.Save(true);
        Stage.Current.Scenes.Load("Wait");
    }

    /// <summary>The next level number that these seasons' completed levels imply.</summary>
    static int Expected(Seasons? config) => 1 + LevelsOf(config).Count(static level => level.Completed);

    static IEnumerable<Level> LevelsOf(Seasons? config) =>
        config?.seasonsList.SelectMany(static season => season.EpisodeList).SelectMany(static episode => episode.levels) ?? [];
}
