/*
 * Pages through the photos of one album inside a popup. SetPhoto stores the album and the photo's
 * id, then refreshes the card, the description and the counter from them. An arrow calls Page,
 * which looks up the neighbour of the stored id, hands it to SetPhoto and slides the card in.
 * SetPhoto therefore has to run before an arrow is pressed, as the album is null until then.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>One photo of an album at full size, with arrows to page through the others.</summary>
public sealed class AlbumPhotoPreviewScreen : FramedPopup
{
    const float PhotoWidth = 800;

    readonly Label counter = new(Theme.Title), description = new(Theme.Body) { Lines = 2 };
    readonly PhotoCard card = new(PhotoWidth);
    Album album = null!;
    string currentPhotoId = "";

    public AlbumPhotoPreviewScreen() => Frame = PopupFrame.Column(
        counter,
        Dismiss,
        new Node("Page", PhotoCard.Size(PhotoWidth)) { card.Node, Arrow("Previous", -1), Arrow("Next", 1) },
        new Node("Description", Layout.Top(124, 20)) { description });

    public void SetPhoto(Album shown, PhotoResource photo)
    {
        (album, currentPhotoId) = (shown, photo.photoID);
        var state = album.State.GetPhotoState(photo.photoID);
        // A photo that still waits to be claimed is already shown; the other states get the lock
        // and the locked text.
        var isFound = state is PhotoState.ReadyForClaim or PhotoState.Claimed;
        if (isFound) card.Show(photo);
        else card.ShowBlank("lock");
        description.LocalizedText = MergeLocalization.Localized(isFound ? photo.description : "ui_albums_photo_closeup_locked");
        // The index counts from 0, so the first of 9 photos reads "1/9".
        counter.Text = $"{album.Data.GetPhotoIndex(photo.photoID) + 1}/{album.Data.GetPhotosAmount()}";
        EventTabCollectionExit.SaveLookedCloseUpPhotoAndAlbum(album.Data.id, photo.photoID, state);
    }

    Node Arrow(string name, int side)
    {
        var sign = new Node("Sign", Layout.Size(64, 64).Move(0, 5)) { new Picture("arrow") { Tint = Theme.Ink, Touchable = false } };
        sign.Rotation = side < 0 ? 180 : 0;
        return new(name, Layout.Size(130, 136).Move(side * 490, 80)) { new Panel(Surfaces.Pill), new Button(() => Page(side)) { Repeats = true }, sign };
    }

    void Page(int side)
    {
        SetPhoto(album, side > 0 ? album.Data.GetNextPhoto(currentPhotoId) : album.Data.GetPreviousPhoto(currentPhotoId));
        // The arrows repeat, so an earlier slide may still be running and would pull against the
        // new one. Next starts the card at X 70, turned by -4, and both values return to 0.
        Stage.Tweens.StopAll(card.Node);
        (card.Node.X, card.Node.Rotation) = (side * 70, -side * 4);
        card.Node.MoveXTo(0, 0.3f).Ease(Ease.OutBack);
        card.Node.RotateTo(0, 0.3f).Ease(Ease.OutBack);
    }
}
