namespace Kestova.Game.Board;

/// <summary>Shows the items that a container requires.</summary>
public sealed class InfoPopupSectionFillingItemView() : InfoPopupSectionWithItems<ChargeableContainerPopupFillElement>("ui_info_popup_header_filling", 193)
{
    Action<ItemData> openItemInfo = static _ => { };

    public void Init(Action<ItemData> openItemInfo) => this.openItemInfo = openItemInfo;

    /// <param name="fillData">The fill data of a container on the board; null shows it unfilled.</param>
    public void Show(ItemData itemData, ChargeableContainerFillData? fillData)
    {
        if (fillData?.IsFullyFilled() is true) return;
        for (var index = 0; index < Math.Min(ElementsPerLine, itemData.fillParameters.Count); index++)
        {
            var wanted = itemData.fillParameters[index];
            if (wanted.GetItemObject()?.currentItemData is not { } item) continue;
            var amount = fillData?.data?.ElementAtOrDefault(index)?.GetAmount() ?? (0, wanted.x);
            Add().Show(item.GetSprite, amount, () => openItemInfo(item));
        }

        EnableSection();
    }
}
