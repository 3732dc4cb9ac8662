/*
 * Collects flags and viewed photos in static fields while the player is in the collections tab.
 * The Save methods only add to them; Sent turns them into one event and then clears them, so that
 * the next visit starts empty. Reset drops what was gathered without reporting it.
 */
using Kestova.Game.Albums;

namespace Kestova.Analytics;

/// <summary>Gathers what the player does in the collections tab, and reports it when they leave.</summary>
public static class EventTabCollectionExit
{
    static readonly List<(AlbumID Album, string Photo)> lookedPhotos = [];
    static bool visitWallpapersPage, visitAlbumsPage, claimItemsRewards;

    public static void SaveVisitingNotItemsTab(CollectionsUpperTabType tab)
    {
        // Or-ing keeps an earlier visit: going from albums to wallpapers leaves both flags set.
        visitAlbumsPage |= tab is CollectionsUpperTabType.Albums;
        visitWallpapersPage |= tab is CollectionsUpperTabType.Wallpapers;
    }

    public static void SaveLookedCloseUpPhotoAndAlbum(AlbumID albumID, string photoID, PhotoState state)
    {
        // Unknown and closed photos don't count as looked at, and a photo opened twice is listed
        // once.
        if (state is PhotoState.Unknown or PhotoState.Closed || lookedPhotos.Contains((albumID, photoID))) return;
        lookedPhotos.Add((albumID, photoID));
    }

    public static void SaveClaimingItemsRewards() => claimItemsRewards = true;

    public static void Sent(float timeSpent, IEnumerable<int> wallpaperShareIntent)
    {
        // Reports expect a comma before every id, and one more between an album and its photos.
        var photos = lookedPhotos.GroupBy(static look => look.Album, static look => look.Photo)
            .Select(static album => $",{album.Key},,{string.Join(',', album)}");
        // Photos p1 and p2 of album A and p3 of album B give ",A,,p1,p2,B,,p3". The grouping is
        // lazy and reads the list only while this event is built, so the reset has to come after
        // it.
        Analytics.SendEvent(new AnalyticsEvent("collection_exit")
        {
            data =
            {
                ["time_spent"] = timeSpent,
                ["without_reward"] = !claimItemsRewards,
                ["use_wallpaper_tab"] = visitWallpapersPage,
                ["wallpaper_share_intent"] = string.Join(", ", wallpaperShareIntent.Distinct()),
                ["use_album_tab"] = visitAlbumsPage,
                ["view_album_photo"] = string.Concat(photos),
            },
        });
        Reset();
    }

    public static void Reset()
    {
        visitWallpapersPage = visitAlbumsPage = claimItemsRewards = false;
        lookedPhotos.Clear();
    }
}
