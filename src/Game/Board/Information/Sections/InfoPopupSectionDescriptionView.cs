/*
 * Shows a text only for a chain marked Descriptive that also has a key for it; in the other known
 * cases the section stays as hidden as HideAllView left it.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Shows a chain's description, if it has one.</summary>
public sealed class InfoPopupSectionDescriptionView : InfoPopupSectionBase
{
    readonly Label description = new(Theme.Body) { Lines = 0, Touchable = false };

    public void Show(ItemData itemData)
    {
        switch (itemData.chain?.infoPopupDescription)
        {
            case null or InfoPopupDescription.None:
                break;
            // The switch has already matched a non-null description kind, so the chain cannot be
            // null here. An empty key falls through to the next case, which shows nothing.
            case InfoPopupDescription.Descriptive when itemData.chain.infoPopupDescriptionLocKey.Length > 0:
                description.LocalizedText = Text(itemData.chain.infoPopupDescriptionLocKey);
                EnableSection();
                break;
            case InfoPopupDescription.Descriptive:
                break;
            case var kind:
                throw new ArgumentOutOfRangeException(nameof(itemData), kind, $"The chain {itemData.ChainName} is described in no known way.");
        }
    }

    protected override void Created()
    {
        base.Created();
        Node.Add(new Node("Words", Layout.Size(Width, 60)) { description, new Fit(width: false) });
    }
}
