/*
 * Lists what a container gives, one cell per drop, with a link to each item and its share of the
 * total chance. Energy containers get a single energy picture instead. Show relies on
 * DisableSection having reset the cells.
 */
using Kestova.Game.Shop;

namespace Kestova.Game.Board;

/// <summary>Shows a container's drops and their chances.</summary>
public sealed class InfoPopupSectionDropView() : InfoPopupSectionWithItems<InfoPopupElementWithInfoButton>("ui_info_popup_header_drops", 193)
{
    Action<ItemData> openItemInfo = static _ => { };
    BuyShopItem? buyShopItem;

    public void Init(Action<ItemData> openItemInfo, BuyShopItem buyShopItem) => (this.openItemInfo, this.buyShopItem) = (openItemInfo, buyShopItem);

    /// <param name="episode">Decides what is in the episodes' chest.</param>
    public void Show(ItemData itemData, int episode)
    {
        var isEnergy = itemData.dropType is DropType.energy;
        var drops = itemData.itemType is ItemType.stimulusChest ? itemData.GetStimulusItems(episode) : [.. itemData.containerItems ?? []];
        var all = drops.Sum(static drop => drop.chance);
        if (isEnergy)
        {
            Add().SetStateWithoutInfoButton(Stage.Pictures["⚡"]);
        }
        else
        {
            // Chances are weights, divided by their sum: 0.6 and 0.2 become 0.75 and 0.25. A drop
            // without item data gets no cell but still counts in the sum.
            foreach (var drop in drops) Show(drop.target, drop.chance / all);
            // These come without a chance, hence the null.
            foreach (var left in itemData.destructionItems ?? []) Show(left, null);
        }

        EnableSection();
    }

    public Node GetFirstElementInfoButtonRT() => First?.infoButtonRT ?? Node;

    void Show(ItemObject? drop, float? chance)
    {
        if (drop?.currentItemData is { } data) Add().Show(data.activeData, chance, openItemInfo, buyShopItem);
    }
}
