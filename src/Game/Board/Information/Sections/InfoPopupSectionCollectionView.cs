using Kestova.Game.Shop;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>Shows the item's chain, revealing the items that the player has had.</summary>
public sealed class InfoPopupSectionCollectionView() : InfoPopupSectionWithItems<CombinationLineElement>("ui_info_popup_header_chain", 199)
{
    Func<string, int, bool>? wasItemReceived;
    BuyShopItem? buyShopItem;

    /// <param name="wasItemReceived">Returns whether the player has ever had the item with that chain and index.</param>
    public void Init(Func<string, int, bool> wasItemReceived, BuyShopItem buyShopItem) => (this.wasItemReceived, this.buyShopItem) = (wasItemReceived, buyShopItem);

    public void Show(ItemData data)
    {
        if (!FTUEFirstController.FTUEIsCompleted || data.chain is not { } chain) return;
        for (var place = 0; place < chain.currentItems.Length; place++)
        {
            if (chain.GetItemAt(place)?.currentItemData is not { } item) continue;
            var isCurrent = item.Order == data.Order;
            var isReceived = isCurrent || wasItemReceived?.Invoke(chain.chainName, item.Order) is true;
            Add().Show(item, place, isFirstOfLine: place % ElementsPerLine == 0, isReceived, isCurrent, buyShopItem);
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
