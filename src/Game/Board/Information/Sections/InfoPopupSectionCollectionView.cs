using Kestova.Game.Shop;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>The whole chain, as far as the player has come with it.</summary>
public sealed class InfoPopupSectionCollectionView() : InfoPopupSectionWithItems<CombinationLineElement>("ui_info_popup_header_chain", 199)
{
    Func<string, int, bool>? wasItemReceived;
    BuyShopItem? buyShopItem;

    /// <param name="wasItemReceived">Tells by its chain and place whether the player ever had an item.</param>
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

    /// <summary>A container that is ready stands for itself.</summary>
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
