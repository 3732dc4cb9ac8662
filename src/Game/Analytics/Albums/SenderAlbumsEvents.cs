/*
 * Follows albums from start to completion and reports claimed photos and milestones on the way.
 * Starts that come while the albums page is locked wait in a list until SaveAlbumPageState opens
 * it. Flags in DataStorage, keyed by album, keep starts and completions from being repeated across
 * runs, while the page state, the waiting list and the reward source live only in memory.
 */
using Kestova.Game.Albums;

namespace Kestova.Analytics;

/// <summary>Reports photos and milestones, and once for each album its start and its completion.</summary>
public static class SenderAlbumsEvents
{
    const string StartedKey = "SenderAlbumsEvents_started_album_", FinishKey = "SenderAlbumsEvents_finish_album_";

    static readonly List<AlbumID> distributedActiveAlbumsBeforeUnlockPage = [];
    static bool isAlbumsPageUnlock;

    /// <summary>The source reported with the next rewards; set it before granting them.</summary>
    public static SourceOfRewards source { get; set; }

    /// <summary>Albums that began while the page was locked count as started when it opens.</summary>
    public static void SaveAlbumPageState(bool isActive)
    {
        isAlbumsPageUnlock = isActive;
        if (!isActive) return;
        // The list may hold an album twice; the stored start flag lets only the first one through.
        distributedActiveAlbumsBeforeUnlockPage.ForEach(TrySendStart);
        distributedActiveAlbumsBeforeUnlockPage.Clear();
    }

    /// <summary>
    /// An active album is reported as started, or queued while the page is locked. A passed one is
    /// reported as completed only if the page is open, its start was reported and no completion
    /// was.
    /// </summary>
    public static void TrySendChangedAlbumState(AlbumStateContainer album, AlbumStatus status)
    {
        var id = album.albumID;
        if (status is AlbumStatus.Active)
        {
            if (isAlbumsPageUnlock) TrySendStart(id);
            else distributedActiveAlbumsBeforeUnlockPage.Add(id);
        }
        else if (status is AlbumStatus.Passed && isAlbumsPageUnlock && IsSet(StartedKey + id) && !IsSet(FinishKey + id))
        {
            DataStorage.DeleteKey(StartedKey + id);
            // Lists the found photos with a comma before each, such as ",p1,p4"; with none found
            // the text is empty.
            var found = album.photosData.Where(static photo => photo.IsFound).Select(static photo => "," + photo.photoID);
            SendComplete(album, string.Concat(found), "auto");
        }
    }

    public static void TrySendManualCompletedAlbumState(AlbumStateContainer album)
    {
        // The finish flag is shared with the automatic way, so whichever completion comes first is
        // the one reported.
        if (album.IsComplete && !IsSet(FinishKey + album.albumID)) SendComplete(album, "all", "manual");
    }

    /// <summary>
    /// A photo counts as a duplicate unless it was closed before the claim, so the caller must pass
    /// the state from before the change. The source is whatever was set last.
    /// </summary>
    public static void SendPhotoClaimedEvent(AlbumStateContainer album, PhotoState previousPhotoState, string photoID) =>
        Analytics.Report(() => new AnalyticsEvent("album_photo_claimed")
        {
            data =
            {
                ["album_id"] = album.albumID.ToString(),
                ["photo_collected"] = photoID,
                ["duplicate"] = (previousPhotoState is not PhotoState.Closed).ToString(),
                ["source_type"] = source.ToString(),
                ["album_completed"] = album.IsComplete.ToString(),
            },
        });

    /// <summary>
    /// The index starts at 0 and is reported from 1, so index 0 becomes milestone 1. It must be
    /// valid in both the album's rewards and the state's progress data.
    /// </summary>
    public static void SendMilestoneClaimedEvent(AlbumData album, int milestoneIdx, AlbumStateContainer state) =>
        Analytics.Report(() => new AnalyticsEvent("album_milestone_claimed")
        {
            data =
            {
                ["album_id"] = album.id.ToString(),
                ["milestone_number"] = milestoneIdx + 1,
                ["milestone_energy"] = album.progressRewards[milestoneIdx].amountOfRewardsPerTap,
                ["milestone_number_sum"] = state.rewardsProgressData[milestoneIdx].amountOfTaps,
            },
        });

    /// <summary>
    /// Clears only what is in memory; the stored start and finish flags stay.
    /// </summary>
    public static void ResetAll()
    {
        (source, isAlbumsPageUnlock) = (SourceOfRewards.Unknown, false);
        distributedActiveAlbumsBeforeUnlockPage.Clear();
    }

    static bool IsSet(string key) => DataStorage.GetBool(key, false, false);

    static void TrySendStart(AlbumID id)
    {
        if (IsSet(StartedKey + id)) return;
        DataStorage.SetBool(StartedKey + id, true, false);
        Analytics.Report(() => new AnalyticsEvent("album_start") { data = { ["album_id"] = id.ToString() } });
    }

    static void SendComplete(AlbumStateContainer album, string photos, string reason)
    {
        // Set here for both ways of completion, so neither can send a second event for the album.
        DataStorage.SetBool(FinishKey + album.albumID, true, false);
        Analytics.Report(() => new AnalyticsEvent("album_complete")
        {
            data =
            {
                ["album_id"] = album.albumID.ToString(),
                ["photo_collected"] = photos,
                ["completion_way"] = reason,
                ["completion_result"] = album.AmountReadyForClaimAndClaimedPhotos,
            },
        });
    }

    /// <summary>The member names are sent to analytics.</summary>
    public enum SourceOfRewards
    {
        Unknown,
        Exchange,
        Purchase,
        Mailbox,
        Other,
        NewAlbumPopup,
        OrderCompleted,
        Sidejob,
        Workshop,
        MergeTreasures,
    }
}
