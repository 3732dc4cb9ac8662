/*
 * Shows one photo's place as an empty numbered slot, a loose tilted photo with its reward, or a
 * straight photo held by corners. Show reads the state from the album and compares it, with album
 * and ID, to what was shown last, so repeated calls cost nothing. Only the step from ready to
 * claimed of the same photo plays SlideIn, whose Land then finishes the look; other changes are
 * set at once. Cells can therefore be reused for other photos.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>The place of one photo in an album. A found photo lies loose on it, and slides into the corners when it is claimed.</summary>
public sealed class AlbumPhotoElement
{
    const float Width = 332, LooseTurn = 6, LooseScale = 0.9f;

    readonly PhotoCard card = new(Width);
    readonly Button button = new();
    readonly Label number = new(Theme.Heading with { Color = Theme.FaintInk }) { Touchable = false };
    readonly Label rewardAmount = new(Theme.Number) { Align = new(0.8f, 0.5f) };
    readonly Picture rewardIcon = new((Sprite?)null) { Touchable = false };
    readonly Particles sparks = new(Effects.Merge("#FF8FC4"));
    readonly Node slot, rays, corners, rewardTag;
    (Album? Album, string ID, PhotoState State) shown;

    public AlbumPhotoElement()
    {
        slot = new("Slot", Layout.Fill(6))
        {
            new Panel(AlbumLook.Slot),
            new Node("Camera", Layout.Size(130, 130).Move(0, 50)) { new Picture("📷") { Touchable = false, IsGrey = true, Alpha = 0.3f } },
            new Node("Number", Layout.Size(240, 70).Move(0, -64)) { number },
        };
        rays = Sunburst.Build(Layout.Size(560, 560), 16);
        // One picture serves all four places: unturned it fits the top left, and each turn fits it
        // to another corner.
        corners = new("Corners", Layout.Fill(-8)) { Corner(0, 1, 0), Corner(1, 1, -90), Corner(1, 0, 180), Corner(0, 0, 90) };
        rewardTag = AlbumLook.Plate(rewardAmount, Surfaces.ReadyCard, Layout.At(0.5f, 1, 210, 84).Move(0, 14));
        rewardTag.Add(new Node("Icon", Layout.At(0, 0.5f, 62, 62).Move(20, 4)) { rewardIcon });
        rewardTag.Add(IdleMotion.Hop(10));
        card.Node.Get<Panel>()!.Touchable = true;
        Node = new("Photo cell", PhotoCard.Size(Width))
        {
            button, slot, rays, corners, card.Node, rewardTag, new Node("Sparks", Layout.Size(200, 260)) { sparks },
        };
    }

    public Node Node { get; }

    /// <summary>
    /// When nothing has changed, the new click is dropped and the old one stays, so a click for the
    /// same album, photo and state must do the same thing.
    /// </summary>
    public void Show(Album album, PhotoData photo, Action click)
    {
        var (before, state) = (shown, album.State.GetPhotoState(photo.id));
        shown = (album, photo.id, state);
        // This also keeps a refresh during the slide from cutting it off, since the claimed state
        // is already stored by then.
        if (shown == before) return;

        // Ready and claimed both count as found. The button's Interactable flag carries that
        // through the rest of the method.
        var (isReady, isClaimed) = (state is PhotoState.ReadyForClaim, state is PhotoState.Claimed);
        (button.OnClick, button.Interactable, button.Role) =
            (click, isReady || isClaimed, isReady ? ButtonRole.Continue : ButtonRole.Other);
        rays.Active = rewardTag.Active = isReady;
        if (isClaimed && before == (album, photo.id, PhotoState.ReadyForClaim))
        {
            // The earlier call for the ready state has already loaded the picture and left the
            // slot, rim and low corners in place, so the slide can start from there.
            SlideIn();
            return;
        }

        // A slide still running for the previous photo would go on moving the card after its pose
        // is set below.
        Stage.Current.Tweens.StopAll(card.Node);
        (card.Node.Position, card.Node.Rotation, card.Node.Scale) = (default, isReady ? LooseTurn : 0, new(isReady ? LooseScale : 1));
        (card.Node.Active, slot.Active, number.On) = (button.Interactable, !isClaimed, !button.Interactable);
        card.HasRim = isReady;
        Layer(isClaimed);
        // The index counts from zero: index 4 of 27 photos reads "5/27".
        if (button.Interactable) card.Show(album.Data.GetResourcesByID(photo.id));
        else number.Text = $"{album.Data.GetPhotoIndex(photo.id) + 1}/{album.Data.GetPhotosAmount()}";
        if (!isReady) return;
        rewardAmount.Text = $"+{photo.reward.x}";
        photo.reward.GetRewardSprite(sprite => rewardIcon.Sprite = sprite);
    }

    static Node Corner(float x, float y, float turn)
    {
        var corner = AlbumLook.Icon("photo corner", Layout.At(x, y, 58, 58).WithPivot(0.5f, 0.5f));
        corner.Rotation = turn;
        return corner;
    }

    /// <summary>The corners hold a photo that is in the album, and lie under a loose one.</summary>
    void Layer(bool isHeld)
    {
        // Moves the corners only when they lie on the wrong side. With corners at 3 and the card
        // at 4, holding puts the corners at 4 and the card drops to 3; a second call changes
        // nothing.
        if (isHeld == corners.Index < card.Node.Index) corners.Index = card.Node.Index;
    }

    /// <summary>
    /// Lifts, enlarges and tilts the card to -3 degrees in 0.22 s, then drops it straight in 0.2 s.
    /// Land runs at the drop's end, before the small bounce.
    /// </summary>
    void SlideIn()
    {
        var photo = card.Node;
        SoundController.PlaySound(Tracks.WindowSlideIn);
        new Sequence(photo)
            .Append(photo.MoveYTo(46, 0.22f).Ease(Ease.OutQuad))
            .Join(photo.ScaleTo(1.14f, 0.22f).Ease(Ease.OutQuad))
            .Join(photo.RotateTo(-LooseTurn / 2, 0.22f))
            .Append(photo.MoveYTo(0, 0.2f).Ease(Ease.InCubic))
            .Join(photo.ScaleTo(1, 0.2f).Ease(Ease.InCubic))
            .Join(photo.RotateTo(0, 0.2f))
            .Call(Land)
            .Append(photo.PunchScale(new Vector2(-0.04f), 0.25f, vibrato: 4));

        void Land()
        {
            slot.Active = card.HasRim = false;
            Layer(isHeld: true);
            sparks.Play();
            SoundController.PlaySound(Tracks.RewardGained);
        }
    }
}
