/*
 * Lays out a popup that sets the player's duplicate photos against the price of a chest. The
 * constructor builds the frame once with an empty button label, and SetAmounts then fills in the
 * count, the price and whether the button can be pressed, so call it before the window is shown.
 * The exchange itself is left to the callback handed to the constructor.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Offers a chest for some duplicates.</summary>
public sealed class AlbumExchangeDuplicatesWindow : FramedPopup
{
    readonly Label textDuplicatePhotos = new(Theme.Heading);
    readonly TwoStateAButton exchangeBtn;

    public AlbumExchangeDuplicatesWindow(Action exchange)
    {
        exchangeBtn = new("", Surfaces.Go, ButtonRole.Buy, () =>
        {
            // The trade waits for TryHide to agree, so a press that cannot close the window
            // exchanges nothing.
            if (TryHide()) exchange();
        });
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_albums_exchange_header"),
            Dismiss,
            new Node("Trade", Layout.Top(340))
            {
                Sunburst.Build(Layout.Size(520, 520).Move(230, 0), 20),
                AlbumLook.Icon("photo pile", Layout.Size(300, 300).Move(-250, 0)),
                new Node("Arrow", Layout.Size(90, 90).Move(-20, 0)) { new Picture("arrow") { Tint = Theme.FaintInk, Touchable = false } },
                AlbumLook.Icon("album chest", Layout.Size(340, 340).Move(230, 10)),
            },
            PopupParts.Text(MergeLocalization.Localized("ui_albums_exchange_description")),
            PopupParts.Text(textDuplicatePhotos),
            new Node("Trade button", Layout.Size(460, 140)) { exchangeBtn });
    }

    /// <summary>
    /// The button works from the exact price upwards: at a price of 50, 49 duplicates leave it
    /// disabled and 50 enable it.
    /// </summary>
    public void SetAmounts(int duplicates, int price)
    {
        textDuplicatePhotos.LocalizedText = AlbumLook.Duplicates(duplicates);
        (exchangeBtn.Face.Text, exchangeBtn.interactable) = ($"{price} <sprite name=\"photo\">", duplicates >= price);
    }
}
