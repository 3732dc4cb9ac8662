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
        for (var place = 0; place < Math.Min(ElementsPerLine, itemData.fillParameters.Count); place++)
        {
            var wanted = itemData.fillParameters[place];
            if (wanted.GetItemObject()?.currentItemData is not { } item) continue;
            var amount = fillData?.data?.ElementAtOrDefault(place)?.GetAmount() ?? (0, wanted.x);
            Add().Show(item.GetSprite, amount, () => openItemInfo(item));
        }

        EnableSection();
    }
}
