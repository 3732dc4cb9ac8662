/*
 * One cell of the new container popup, reused each time the popup opens. The popup fills it with
 * Setup, or leaves it inactive after Hide, then calls ScaleToZero and AnimateAppearing in that
 * order and AnimateHiding on closing. The cell and its two marks have separate scales, so the
 * marks can pop in once the cells have started.
 */
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A cell that shows one drop of the new container, marked if it is new or more likely.</summary>
public sealed class NewContainerPopupDropElement : Component
{
    /// <summary>
    /// In seconds. With 8 drops, the cell at index 3 starts at 0.3 and its mark at 0.1 * (8 + 3) =
    /// 1.1.
    /// </summary>
    const float delayCoefficient = 0.1f, appearanceDuration = 0.2f, hidingDuration = 0.2f;

    readonly AsyncPicture icon = new();
    readonly Node newMark;
    readonly Node higherChanceMark = new("Better", Layout.At(1, 1, 64, 64).Move(14, 14)) { new Picture("better") { Touchable = false } };
    readonly Label newTitle = new(Theme.OnColor(Theme.Small.Size, Surfaces.Go)) { Touchable = false };

    /// <summary>
    /// Built here because it holds newTitle, and a field initializer can't refer to another
    /// instance field.
    /// </summary>
    public NewContainerPopupDropElement() => newMark = new("New", Layout.At(0.5f, 1, 120, 58).Move(0, 26))
    {
        new Panel(Surfaces.Go with { Roundness = 0.5f, EdgeHeight = 7, Shadow = 6 }) { Touchable = false },
        new Node("Title", Layout.Fill(8, 2, 8, 9)) { newTitle },
    };

    public void Setup(ItemData data, bool isNew, bool isHigherChance)
    {
        icon.Show(data.GetSprite);
        newTitle.LocalizedText = MergeLocalization.Localized("ui_info_popup_new");
        newMark.Active = isNew;
        // At most one mark shows, and "new" wins.
        higherChanceMark.Active = isHigherChance && !isNew;
        Node.Active = true;
    }

    public void Hide() => Node.Active = false;

    /// <summary>
    /// AnimateHiding leaves the marks at their full scale, so without this a reused cell would
    /// bring them in with it.
    /// </summary>
    public void ScaleToZero() => Node.Scale = newMark.Scale = higherChanceMark.Scale = Vector2.Zero;

    /// <summary>Scales the cell in after the previous ones. Its marks appear after all cells.</summary>
    public void AnimateAppearing(Sequence motion, int idx, int dropElementsAmount) => motion
        .Insert(delayCoefficient * idx, Node.ScaleTo(1, appearanceDuration).Ease(Ease.OutBack))
        .Insert(delayCoefficient * (dropElementsAmount + idx), newMark.ScaleTo(1, appearanceDuration).Ease(Ease.OutBack))
        .Insert(delayCoefficient * (dropElementsAmount + idx), higherChanceMark.ScaleTo(1, appearanceDuration).Ease(Ease.OutBack));

    /// <summary>
    /// The marks are children of the node and shrink with it.
    /// </summary>
    public void AnimateHiding() => Node.ScaleTo(0, hidingDuration).Ease(Ease.InBack);

    protected override void Created()
    {
        Node.Add(new Panel(Surfaces.LightCell) { Touchable = false });
        Node.Add(new Node("Icon", Layout.Fill(18)) { icon.Picture });
        Node.Add(newMark);
        Node.Add(higherChanceMark);
    }
}
