/*
 * Builds the list of albums and keeps it current while the page is enabled. AlbumsChanged rebuilds
 * all entries through SetupData, while a save only calls Refresh. Photo rows are also kept in
 * photoRows, so that opening the page can scroll to the first one with a photo to claim. Clicks on
 * photos go to the feature's handler.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>The player's albums in one list: for each a header, then its photos in rows of three.</summary>
public sealed class AlbumsView(AlbumsInitializer feature) : ListPage
{
    const float SetGap = 60;

    readonly List<ScrollableListElement> photoRows = [];

    AlbumsController Albums => feature.Albums;

    protected override void Enabled()
    {
        Albums.AlbumsChanged += SetupData;
        Albums.SaveSystem.onSavePerformed += Refresh;
        // Changes made while the page was disabled were not heard, so the list is built anew each
        // time.
        SetupData();
        // Find gives null when no photo waits. The delay belongs to this page, so Disabled can
        // cancel it.
        Motions.After(0.1f, () => ScrollTo(photoRows.Find(static row => row.HasCTA), animate: true)).Of(this);
    }

    protected override void Disabled()
    {
        Albums.AlbumsChanged -= SetupData;
        Albums.SaveSystem.onSavePerformed -= Refresh;
        Stage.Tweens.StopAll(this);
    }

    void SetupData()
    {
        // Clearing comes first because BuildRow fills this list. The spread runs the whole
        // iterator here, so the rows are complete when SetupData returns.
        photoRows.Clear();
        List.SetElements([.. BuildEntries()]);
    }

    IEnumerable<ScrollableListElement> BuildEntries()
    {
        if (Albums.ActiveAlbum is null) yield return ListHeading.Entry(MergeLocalization.Localized("ui_albums_future"));
        var isAfterActive = false;
        foreach (var album in Albums.Albums)
        {
            // Relies on running albums coming first. For one active and two past albums, the
            // heading appears once, before the first past one; with no active album it doesn't
            // appear.
            if (isAfterActive && !album.IsActive) yield return ListHeading.Entry(MergeLocalization.Localized("ui_albums_past"));
            isAfterActive = album.IsActive;

            yield return new ListEntry<AlbumElement>(
                AlbumElement.Height, view => view.Show(album, feature), () => album.State.HasMilestoneToClaim || Albums.CountExchanges(album) > 0);
            foreach (var (number, set) in album.Data.photoSets.Index())
            {
                if (number > 0) yield return ListHeading.Entry("", SetGap);
                // Rows are cut within a set, so sets never share one: 7 photos give rows of 3, 3
                // and 1.
                foreach (var photos in set.photosData.Chunk(AlbumThreePhotosElement.Columns)) yield return BuildRow(album, photos);
            }
        }
    }

    ScrollableListElement BuildRow(Album album, PhotoData[] photos)
    {
        // Looked up once per row; the check below reads the live state from these same objects.
        // Each photo must already have a saved entry.
        var saved = Array.ConvertAll(photos, photo => album.State.FindPhoto(photo.id)!);
        photoRows.Add(new ListEntry<AlbumThreePhotosElement>(AlbumThreePhotosElement.Height, view => view.Show(album, photos, feature), HasPhotoToClaim));
        return photoRows[^1];

        bool HasPhotoToClaim() => Array.Exists(saved, static photo => photo.state is PhotoState.ReadyForClaim);
    }
}

/// <summary>A row of an album's photos.</summary>
sealed class AlbumThreePhotosElement : Component
{
    /// <summary>
    /// Must equal the number of cells below, or photos of a longer row would not be shown.
    /// </summary>
    public const int Columns = 3;
    public const float Height = 484;

    readonly AlbumPhotoElement[] photoElements = [new(), new(), new()];

    public void Show(Album album, PhotoData[] photos, AlbumsInitializer feature)
    {
        foreach (var (i, cell) in photoElements.Index())
        {
            cell.Node.Active = i < photos.Length;
            if (i < photos.Length) cell.Show(album, photos[i], () => feature.PhotoClickHandler(album, photos[i].id, cell.Node));
        }
    }

    protected override void Created()
    {
        Node.Add(new Row { Spacing = 36 });
        foreach (var cell in photoElements) Node.Add(cell.Node);
    }
}
