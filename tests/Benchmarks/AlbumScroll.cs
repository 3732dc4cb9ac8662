/*
 * Times a frame of each scrolling collections page except the first upper tab's. Measure first
 * raises the level, claims the album's photos and opens the collection items, so that the pages
 * are full before ScrollBench asks Scroll for a list.
 */
using Kestova.Game.Albums;
using Kestova.Game.Core;
using Kestova.Game.Screens;

namespace Kestova.Benchmarks;

/// <summary>A full album, the item collections and the wallpapers while they scroll.</summary>
static class AlbumScroll
{
    public const string Option = "--album-scroll";

    public static IEnumerable<Comparison> Measure()
    {
        using var bench = new ScrollBench(new() { Albums = true }, TabIds.Collections);
        var feature = bench.Scene.Get<CollectionsFeature>();
        var albums = feature.AlbumsInitializer.Albums;

        // The level rises only now, so that no window announces the album.
        ProfileStorage.numLevels = 30;
        albums.ActiveAlbum!.State.photosData.ForEach(static photo => photo.state = PhotoState.Claimed);
        albums.TriggerHandler();
        foreach (var entry in feature.Collections.GetItems()) feature.Collections.ChangeItemStateToOpen(entry.claimChainName, entry.Order);
        // The spread runs each measurement before Measure returns, while bench is still open.
        return [.. Enum.GetValues<CollectionsUpperTabType>()[1..].Select(Scroll)];

        Comparison Scroll(CollectionsUpperTabType page) => bench.Measure($"A frame of the scrolling {page.ToString().ToLowerInvariant()}", () =>
        {
            feature.Tab.SetTab(page);
            // Single throws unless exactly one page is running, so a wrong page can't be timed
            // unnoticed.
            return bench.Stage.Root.AllBelow<ListPage>().Single(static shown => shown.IsRunning).List;
        });
    }
}
