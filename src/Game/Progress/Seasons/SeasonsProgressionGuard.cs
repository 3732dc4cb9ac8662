using Kestova.Game.App;

namespace Kestova.Game.Progress;

/// <summary>
/// Reloads when the save is ahead of the configured seasons, to fetch newer ones. If there are none, the player continues with
/// what is here.
/// </summary>
public static class SeasonsProgressionGuard
{
    const string TriedFor = "SeasonsProgressionGuard.triedFor";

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
        $"Overfilled levels detected: profile={ProfileStorage.numLevels}, completed+1={Expected(progressionConfig)}, total={progressionConfig?.LastLevelIdx ?? 0}";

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
    static int Expected(Seasons? config) =>
        1 + (config?.seasonsList.SelectMany(static season => season.EpisodeList).SelectMany(static episode => episode.levels).Count(static level => level.Completed) ?? 0);
}
