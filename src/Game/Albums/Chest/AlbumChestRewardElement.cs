using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>A photo that comes out of a chest, with a tag that says whether it is new or one more duplicate.</summary>
sealed class AlbumChestRewardElement
{
    readonly PhotoCard card;
    readonly Particles sparks = new(Effects.Merge("#FFC21F"));
    readonly Node tag;
    readonly bool isBlank, isNew;

    /// <param name="photo">None while no album runs.</param>
    public AlbumChestRewardElement(float width, PhotoResource? photo, bool isNew)
    {
        (card, isBlank, this.isNew) = (new(width), photo is null, isNew);
        if (photo is null) card.ShowBlank("📷");
        else card.Show(photo);
        card.Cover();

        var surface = isNew ? AlbumLook.RedTag : AlbumLook.Tag;
        var words = isNew ? MergeLocalization.Localized("ui_info_popup_new") : "+1 <sprite name=\"photo\">";
        tag = AlbumLook.Plate(new(Theme.OnColor(72, surface), words), surface, Layout.At(1, 1, 300, 116).Move(40, 40).WithPivot(0.5f, 0.5f));
        (tag.Active, tag.Rotation) = (false, -10);
        Node.Add(tag);
        Node.Add(new Node("Sparks", Layout.Fill()) { sparks });
    }

    public Node Node => card.Node;

    /// <summary>Flies in an arc from a point of the world to its place.</summary>
    public void Fly(Vector2 from, Vector2 position, float scale, float turn, float seconds, float delay)
    {
        (Node.WorldPosition, Node.Scale, Node.Rotation) = (from, default, -10 * turn);
        Node.MoveXTo(position.X, seconds).Ease(Ease.InOutSine).Delay(delay);
        Node.MoveYTo(position.Y, seconds).Ease(Ease.OutBack).Delay(delay);
        Node.ScaleTo(scale, seconds).Ease(Ease.OutBack).Delay(delay);
        Node.RotateTo(turn, seconds).Ease(Ease.OutBack).Delay(delay);
    }

    public void Develop(float seconds)
    {
        if (!isBlank) card.Develop(seconds);
        tag.Active = true;
        tag.Appear(delay: seconds / 2);
        if (isNew) Motions.After(seconds / 2, sparks.Play).Of(Node);
    }
}
