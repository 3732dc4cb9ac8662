/*
 * Shows one wallpaper at full size and saves a stamped copy on request. SetWallpaper resets the
 * popup and starts loading, Shown uncovers the picture from the top, and Share hands the slow work
 * to a background task. The result comes back on the main thread, where the caller is told of a
 * success and a note shows the path or the failure.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>A whole wallpaper, with a button that saves it as a file and then says where that lies.</summary>
public sealed class SharingOfWallpapersScreen : FramedPopup
{
    /// <summary>
    /// The width comes to 576, a ratio of 6 to 13.
    /// </summary>
    const float ANIMATION_TIME = 0.35f, PictureHeight = 1248, PictureWidth = PictureHeight * 6 / 13;

    readonly Action<int> shared;
    readonly Label title = new(Theme.Title), result = new(Theme.Small) { Lines = 0, IsPlain = true, Touchable = false };
    readonly RemoteImage episodeImage = new();
    readonly Node mask, note;
    int episode;
    bool isSaving;

    /// <param name="shared">Gets the number of the episode whose wallpaper was saved.</param>
    public SharingOfWallpapersScreen(Action<int> shared)
    {
        this.shared = shared;
        episodeImage.Picture.FitMode = FitMode.Cover;
        // The wallpaper keeps its full height inside the growing mask, so it is uncovered rather
        // than stretched.
        mask = new("Reveal", Layout.Top(0)) { new Mask(), new Node("Wallpaper", Layout.Top(PictureHeight)) { episodeImage } };
        note = new("Note", Layout.Bottom(340, -90).Move(0, 30).WithPivot(0.5f, 0))
        {
            new Panel(Surfaces.Bubble),
            new Node("Text", Layout.Fill(30, 20, 30, 28)) { result },
        };
        Frame = PopupFrame.Column(
            title,
            Dismiss,
            new Node("Picture", Layout.Size(PictureWidth, PictureHeight)) { new Node("Paper", Layout.Fill(-14)) { new Panel(AlbumLook.Print) }, mask, note },
            PopupParts.Button(MergeLocalization.Localized("ui_collection_wallpaper_share"), Surfaces.Go, ButtonRole.Other, Share));
    }

    public void SetWallpaper(WallpaperData wallpaper)
    {
        // A reveal still running would go on changing the height that is set to 0 below.
        Stage.Tweens.StopAll(mask);
        (episode, title.LocalizedText) = (wallpaper.EpisodeNumber, MergeLocalization.Localized(wallpaper.NameLocKey));
        (episodeImage.Picture.Sprite, mask.Height, note.Active) = (null, 0, false);
        episodeImage.StartLoading(wallpaper.WallpaperBig);
    }

    protected override void Shown() =>
        Motions.Animate(mask, static node => node.Height, static (node, height) => node.Height = height, PictureHeight, ANIMATION_TIME).Ease(Ease.InSine);

    /// <summary>Painting and packing the picture takes longer than a frame.</summary>
    void Share()
    {
        // Does nothing during a save or before the picture has loaded.
        if (isSaving || episodeImage.Picture.Sprite is not { } wallpaper) return;
        // These are read before the task starts: the popup may get another episode meanwhile, and
        // Create uses the current stage.
        var (number, folder, watermark) = (episode, Stage.Folders.Pictures, SharingWatermark.Create());
        isSaving = true;
        Task.Run(() => SharingWatermark.Save(wallpaper, watermark, folder, number)).ContinueWithOnMainThread(saving =>
        {
            isSaving = false;
            // The file is kept if the popup has gone, but neither the callback nor the note
            // follows.
            if (!Exists) return;
            if (saving.Exception is { } error) Log.Error("The wallpaper can't be saved", error.GetBaseException());
            else shared(number);
            // Result is read only after a success, as it would throw for a failed task.
            ShowNote(saving.IsFaulted
                ? MergeLocalization.Localized("ui_collection_wallpaper_not_saved", folder)
                : MergeLocalization.Localized("ui_collection_wallpaper_saved", saving.Result));
        });
    }

    void ShowNote(LocalizedText words)
    {
        (result.LocalizedText, note.Active) = (words, true);
        note.Appear();
    }
}
