/*
 * Shows what a chargeable container still requires as a row of up to four elements, or a text
 * saying that it is filled. The elements are built once in the constructor, and Fill shows or
 * hides them anew for each item. A tap on an element passes its item data to the callback from
 * Init.
 */
namespace Kestova.Game.Board;

/// <summary>The state for a chargeable container; lists the items that it requires.</summary>
public sealed class InfoWindowStateChargeableContainer : InfoWindowState
{
    const string CH_CONT_NOT_MAX_LEVEL_DESCRIPTION = "ui_ch_cont_info_window_not_max_level_description";
    const string FILLED_DESCRIPTION = "ui_ch_cont_filled_description";
    const string UNFILLED_DESCRIPTION = "ui_ch_cont_unfilled_description";
    /// <summary>
    /// The row has this many elements; requirements after the fourth are not listed.
    /// </summary>
    const int Most = 4;

    readonly ChargeableContainerPopupFillElement[] fillElements = [.. Enumerable.Range(0, Most).Select(static _ => new ChargeableContainerPopupFillElement())];
    Action<ItemData>? showInfo;

    public InfoWindowStateChargeableContainer()
    {
        var row = new Node("Wanted", Layout.At(1, 0.5f, 460, 148).Move(-24, 4)) { new Row { Spacing = 12, Align = new(1, 0.5f) } };
        foreach (var element in fillElements) row.Add(new Node("Fill", Layout.Size(104, 148)) { element });
        Add(row);
    }

    /// <param name="showInfo">Opens the information popup for a required item.</param>
    public void Init(Action<ItemData> showInfo) => this.showInfo = showInfo;

    private protected override void Fill(Item item)
    {
        // An item of another type gives null here, which leads to the unfilled text and an empty
        // row.
        var container = item as ItemChargeableContainer;
        var isFilled = container?.IsFilled() is true;
        var level = Text(item.isMaxLevel ? MAX_LEVEL_DESCRIPTION : CH_CONT_NOT_MAX_LEVEL_DESCRIPTION);
        SetTexts(
            item.GetLocTitle(),
            isFilled ? Text(FILLED_DESCRIPTION) : $"{level} {Text(UNFILLED_DESCRIPTION)}",
            isFilled ? InfoWindow.DESCRIPTION_WIDTH_ONE_BUTTON : InfoWindow.DESCRIPTION_WIDTH_TWO_BUTTONS);
        for (var i = 0; i < Most; i++)
        {
            // Past the end of the list this is null, so with two requirements elements 2 and 3 are
            // hidden. A filled container hides all four.
            var wanted = isFilled ? null : container?.fillData.data?.ElementAtOrDefault(i);
            if (wanted?.item.GetItemObject()?.currentItemData is { } data)
            {
                fillElements[i].Show(data.GetSprite, wanted.GetAmount(), () => showInfo?.Invoke(data));
            }
            else fillElements[i].Hide();
        }
    }
}
