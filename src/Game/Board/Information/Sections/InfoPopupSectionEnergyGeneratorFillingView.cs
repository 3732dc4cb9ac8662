/*
 * Builds a three-cell equation from the generator's picture, the item it requires and its charged
 * picture, and links only the middle cell to its item. A fully filled generator leaves the section
 * hidden.
 */
namespace Kestova.Game.Board;

/// <summary>Shows how a generator works: the empty generator plus its required items make a charged one.</summary>
public sealed class InfoPopupSectionEnergyGeneratorFillingView()
    : InfoPopupSectionWithItems<ChargeableContainerPopupFillElement>("ui_info_popup_header_filling", 258)
{
    Action<ItemData> openItemInfo = static _ => { };

    public void Init(Action<ItemData> openItemInfo) => this.openItemInfo = openItemInfo;

    public void Show(ItemData itemData, ChargeableContainerFillData? fillData)
    {
        if (fillData?.IsFullyFilled() is true) return;
        // Only the first fill parameter is used; without one, or without its item data, no cell is
        // added.
        if (itemData.fillParameters is not [var wanted, ..] || wanted.GetItemObject()?.currentItemData is not { } fill) return;
        Add().Show(itemData.GetSprite, default, null);
        Add().Show(fill.GetSprite, default, () => openItemInfo(fill), "plus");
        Add().Show(itemData.GetChargedSprite, default, null, "arrow");
        EnableSection();
    }
}
