namespace Kestova.Game.Board;

/// <summary>What a container wants to be fed with.</summary>
public sealed class InfoPopupSectionFillingItemView() : InfoPopupSectionWithItems<ChargeableContainerPopupFillElement>("ui_info_popup_header_filling", 193)
{
    Action<ItemData> openItemInfo = static _ => { };

    public void Init(Action<ItemData> openItemInfo) => this.openItemInfo = openItemInfo;

    /// <param name="fillData">Of a container on the board; without it, nothing has been fed yet.</param>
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
