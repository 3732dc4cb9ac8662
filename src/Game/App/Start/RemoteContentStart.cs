/*
 * Runs two download phases of start-up as coroutines. LoadAssetPacks syncs the asset packs and
 * retries silently a few times before it asks the player. DeliverAssets has the selection handlers
 * here pick sprites and episodes by level and progress, then waits until the delivery is playable.
 * Both poll their process and feed one loading bar, on which the packs take 0.1 to 0.6 and the
 * delivery 0.6 to 0.9, so the bar runs forward only if the packs come first.
 */
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Progress;
using Kestova.Game.Workshops;

namespace Kestova.Game.App;

/// <summary>The start-up's steps that download asset packs and remote files. Without remote content they end in the same frame.</summary>
static class RemoteContentStart
{
    const double PollSeconds = 0.1;
    /// <summary>
    /// Both are inclusive lower bounds for selection.Level: level 7 adds the scheduled workshops'
    /// items, level 8 their art as well.
    /// </summary>
    const int DEFAULT_LEVEL_TO_LOAD_WS_ITEMS = 7, DEFAULT_LEVEL_TO_LOAD_WS_ART = 8;

    /// <summary>After each failed pass over the packs, in seconds. When these are used up, the player is told.</summary>
    static readonly double[] retryPauses = [2, 4, 8];

    /// <param name="showAlert">Shows the no-connection alert and waits until the player retries.</param>
    public static IEnumerator<Wait> LoadAssetPacks(Func<IEnumerator<Wait>> showAlert)
    {
        RemoteAssetStorage.SetBuiltInAssetPacks(RemoteAssetStorage.ReadBuiltInAssetPacks());
        RemoteAssetStorage.SyncConfig(RemoteAssetStorage.FetchRemoteAssetGroups(), ProfileStorage.numLevels, Stage.Current.Clock.UtcNow);
        if (!RemoteAssetStorage.HasAssetsToSync()) yield break;

        var process = RemoteAssetStorage.CreateAssetsSyncProcess();
        // The same process is synced again on each pass, and failures is never set back, not even
        // after the alert.
        for (var failures = 0; ; failures++)
        {
            process.SyncAssets();
            while (!process.isSyncDone)
            {
                ShowProgress(0.1f + 0.5f * process.loadProgress, process.bytesLoadedCount, process.bytesTotalCount);
                yield return Wait.Seconds(PollSeconds);
            }

            // Only failed hardlock packs hold up the start; other failures are let through.
            if (!process.hasFailsForHardlockPacks) yield break;
            // Online, the first three failed passes are followed by pauses of 2, 4 and 8 seconds;
            // from the fourth on, failures is 3 or more and the alert comes each time. Offline,
            // the alert comes at once, and that pass still counts as a failure.
            var triesAlone = ApplicationValues.internetAvailable && failures < retryPauses.Length;
            yield return triesAlone ? Wait.RealSeconds(retryPauses[failures]) : Wait.For(showAlert());
        }
    }

    /// <inheritdoc cref="LoadAssetPacks"/>
    public static IEnumerator<Wait> DeliverAssets(Func<IEnumerator<Wait>> showAlert)
    {
        var delivery = AssetDeliveryManager.main;
        // Subscribed before the loop, so that the first Sync finds the handlers and a retry
        // doesn't add them twice.
        delivery.onSelecting += SelectItemsAndSeasons;
        delivery.onSelecting += SelectEpisodes;
        delivery.onSynced += static hashes => ResourcesPack.randomChestsPoolConfig?.LoadAssets(hashes);
        while (true)
        {
            delivery.Sync(checkNetwork: false, foregroundMode: true);
            while (!delivery.isDone)
            {
                ShowProgress(0.6f + 0.3f * delivery.progress, delivery.bytesLoaded, delivery.bytesTotal);
                yield return Wait.Seconds(PollSeconds);
            }

            // A delivery that didn't fully succeed is still enough if it is playable.
            if (delivery.succeed || delivery.playable) yield break;
            yield return Wait.For(showAlert());
            delivery.Stop();
        }
    }

    static void ShowProgress(float target, long bytesLoaded, long bytesTotal) =>
        LoadingScreenPlayerID.instance?.UpdateTargetLoadProgress(target, 0.5f, bytesLoaded, bytesTotal);

    static void SelectItemsAndSeasons(AssetSelection selection)
    {
        var pack = ResourcesPack.instance;
        var workshops = selection.Level >= DEFAULT_LEVEL_TO_LOAD_WS_ITEMS
            ? ScheduledWorkshopAssets.Resolve(ScheduledWorkshopAssets.PRELOAD_DAYS_AHEAD)
            : null;
        foreach (var sprites in pack.GetDynamicItemSprites(workshops?.FieldSubtypes).Concat(pack.GetDynamicSeasonSprites()))
        {
            if (sprites.levelToLoadFrom > selection.Level) continue;
            selection.AddSpriteToSoftLock(sprites.mainSpriteName);
            selection.AddSpriteToSoftLock(sprites.secondarySpriteName);
        }

        if (selection.Level < DEFAULT_LEVEL_TO_LOAD_WS_ART) return;

        // When no workshops were resolved, the variants in the workshop config supply the art
        // names instead.
        foreach (var name in workshops?.SpriteNames ?? WorkshopConfig.CollectVariantSpriteNames(WorkshopConfig.Read().variants))
        {
            selection.AddSpriteToSoftLock(name);
        }
    }

    /// <summary>The files of all episodes up to the second after the current one, and the key art from the one before it.</summary>
    static void SelectEpisodes(AssetSelection selection)
    {
        var seasons = ResourcesPack.instance.seasonsConfig.config.seasonsList;
        List<Episodes> episodes = [.. seasons.Where(static season => season.Valid).SelectMany(static season => season.EpisodeList)];
        var current = Math.Max(0, episodes.FindIndex(static episode => !episode.Completed));
        // With current at 4, Take(7) gives numbers 0 to 6: all seven episodes are added by title,
        // but only 3 to 6 with their key art.
        foreach (var (number, episode) in episodes.Take(current + 3).Index())
        {
            selection.AddEpisodeToSoftLock(episode.episodeTitle);
            if (number < current - 1) continue;
            selection.AddSpriteToSoftLock(episode.keyart?.name);
            selection.AddSpriteToSoftLock(episode.collectionKeyart?.name);
        }
    }
}
