/*
 * Asks the delegate given to Init which containers drop the item and links each to its own
 * information. Before Init the default delegate returns an empty list, so the section stays
 * hidden.
 */
using Kestova.Game.Shop;

namespace Kestova.Game.Board;

/// <summary>Finds the containers that drop an item.</summary>
public delegate List<ItemData> GetItemSources(ItemData itemData);

/// <summary>Shows the containers that drop an item.</summary>
public sealed class InfoPopupSectionSourceView() : InfoPopupSectionWithItems<InfoPopupElementWithInfoButton>("ui_info_popup_header_sources", 193)
{
    GetItemSources getItemSources = static _ => [];
    BuyShopItem? buyShopItem;
    Action<ItemData> openItemInfo = static _ => { };

    public void Init(GetItemSources getItemSources, BuyShopItem buyShopItem, Action<ItemData> openItemInfo) =>
        (this.getItemSources, this.buyShopItem, this.openItemInfo) = (getItemSources, buyShopItem, openItemInfo);

    public void Show(ItemData itemData)
    {
        // Keeps the first four sources, a single row, in the order the delegate returns them.
        foreach (var source in getItemSources(itemData).Take(ElementsPerLine)) Add().Show(source, null, openItemInfo, buyShopItem);
        EnableSection();
    }
}
