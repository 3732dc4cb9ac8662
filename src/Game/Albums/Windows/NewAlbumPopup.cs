/*
 * Presents a new album in a popup that is built once and filled by Init, which stores the two
 * callbacks, sets the name, picks the sample photos and starts the countdown. The claim button and
 * the end of the countdown both close it through TryHide, each with its own callback. Init must
 * come first, as until then there is no callback to run.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Announces a new album with three of its photos, and hands out its first chest.</summary>
public sealed class NewAlbumPopup : FramedPopup
{
    readonly Label albumName = new(Theme.Heading);
    readonly PhotoCard[] samples = [new(330), new(330), new(330)];
    readonly Countdown countdown;
    Action? claim, timeUp;

    public NewAlbumPopup()
    {
        var fan = new Node("Photos", Layout.Top(600));
        // The samples take the left, right and middle places in that order. Side -1 gives X -262,
        // Y 50 and a turn of 9, while side 0 gives 0, 80 and no turn.
        foreach (var (i, side) in ((int[])[-1, 1, 0]).Index())
        {
            (samples[i].Node.Position, samples[i].Node.Rotation) = (new(side * 262, 80 - 30 * Math.Abs(side)), -9 * side);
            fan.Add(samples[i].Node);
        }

        fan.Add(AlbumLook.Icon("album chest", Layout.At(0.5f, 0, 300, 300).Move(0, -34)));
        // The lambda reads timeUp when it runs, so the countdown can be made before Init sets the
        // callback.
        countdown = new(() => TryHide(timeUp));
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_collection_tab_albums"),
            null,
            PopupParts.Text(albumName),
            fan,
            PopupParts.Text(new Label(Theme.Heading, AlbumLook.Description)),
            PopupParts.Countdown(countdown),
            PopupParts.Continue(MergeLocalization.Localized("ui_chest_button_claim"), () => TryHide(claim)));
    }

    public void Init(Album album, Action onClaimClicked, Action onTimerEnd)
    {
        (claim, timeUp) = (onClaimClicked, onTimerEnd);
        var (data, name) = (album.Data, album.Data.viewResources.name);
        albumName.LocalizedText =
            new(() => MergeLocalization.GetLocalization("ui_album_promo_header", MergeLocalization.GetLocalization(name)));
        foreach (var (i, card) in samples.Index())
        {
            // Spreads the samples over the album: 9 photos give indexes 0, 3 and 6, and 2 photos
            // give 0, 0 and 1. The name is blanked on a copy, so the album's own resource keeps
            // it.
            card.Show(data.GetResourcesByID(data.Photos[i * data.Photos.Count / samples.Length].id) with { name = "" });
        }

        countdown.CountTo(album.State.endTime);
    }

    /// <summary>However it is closed, the player gets the chest.</summary>
    public override bool TryHide(Action? hiddenAction) => base.TryHide(hiddenAction ?? claim);
}
