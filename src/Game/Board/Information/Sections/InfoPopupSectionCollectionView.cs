using Kestova.Game.Shop;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>Shows the item's chain, revealing the items that the player has had.</summary>
public sealed class InfoPopupSectionCollectionView() : InfoPopupSectionWithItems<CombinationLineElement>("ui_info_popup_header_chain", 199)
{
    Func<string, int, bool>? wasItemReceived;
    BuyShopItem? buyShopItem;
    Action<ItemData> showDrops = static _ => { };

    /// <param name="wasItemReceived">Returns whether the player has ever had the item with that chain and index.</param>
    /// <param name="showDrops">Lists what one of the chain's other containers gives.</param>
    public void Init(Func<string, int, bool> wasItemReceived, BuyShopItem buyShopItem, Action<ItemData> showDrops) =>
        (this.wasItemReceived, this.buyShopItem, this.showDrops) = (wasItemReceived, buyShopItem, showDrops);

    public void Show(ItemData data)
    {
        if (!FTUEFirstController.FTUEIsCompleted || data.chain is not { } chain) return;
        for (var index = 0; index < chain.currentItems.Length; index++)
        {
            if (chain.GetItemAt(index)?.currentItemData is not { } item) continue;
            var isCurrent = item.Order == data.Order;
            var isReceived = isCurrent || wasItemReceived?.Invoke(chain.chainName, item.Order) is true;
            Action? openDrops = isReceived && !isCurrent && item.containerItems is { Length: > 0 } ? () => showDrops(item) : null;
            Add().Show(item, index, isFirstOfLine: index % ElementsPerLine == 0, isReceived, isCurrent, buyShopItem, openDrops);
        }

        EnableSection();
    }

    /// <summary>Shows a filled container alone, without its chain.</summary>
    public void ShowForChargeable(ItemData data, ChargeableContainerFillData? fillData)
    {
        if (fillData?.IsFullyFilled() is not true || data.itemType is ItemType.energyGenerator)
        {
            Show(data);
            return;
        }

        if (!FTUEFirstController.FTUEIsCompleted) return;
        Add().ShowCharged(data);
        EnableSection();
    }
}
