/*
 * Shows a closed chest's name, picture, progress and description in one column. The constructor
 * lays out empty parts, and Fill puts in the values of a given chest.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Tells what opens a chest that is still closed.</summary>
public sealed class ChestNotReadyPopup : FramedPopup
{
    readonly Label chestNameText = new(Theme.Title);
    readonly Label chestDescription = new(Theme.Body);
    readonly Label counter = new(Theme.Hint);
    readonly Picture chestImage = new((Sprite?)null);
    readonly ProgressBar bar = new();

    public ChestNotReadyPopup() => Frame = PopupFrame.Column(
        chestNameText,
        Dismiss,
        PopupParts.Picture(chestImage, 420),
        new Node("Progress", Layout.Size(620, 76)) { new Node("Bar", Layout.Fill()) { bar }, new Node("Counter", Layout.Fill()) { counter } },
        PopupParts.Text(chestDescription));

    /// <summary>
    /// Copies the chest's present values, so it must be called again to show later progress. Each
    /// part is overwritten, and nothing of the chest before remains.
    /// </summary>
    public void Fill(UIChest chest)
    {
        (chestNameText.LocalizedText, chestDescription.LocalizedText, counter.LocalizedText) =
            (chest.ChestName, chest.ChestDescription, chest.Counter);
        (chestImage.Sprite, bar.Value) = (Stage.Pictures[chest.Picture], chest.Progress);
    }
}
