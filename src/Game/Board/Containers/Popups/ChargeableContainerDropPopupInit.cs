using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Opens the list of a chargeable container's possible drops.</summary>
public sealed class ChargeableContainerDropPopupInit() : PopupInstantiateAsync<ChargeableContainerDropPopupView>(ChargeableContainerDropPopupView.Build)
{
    Action<ItemData> openItemInfo = static _ => { };

    /// <param name="openItemInfo">Opens the information popup for a required item.</param>
    public void Init(Action<ItemData> openItemInfo) => this.openItemInfo = openItemInfo;

    /// <param name="item">The container on the board; null shows it unfilled.</param>
    public void Show(ItemData itemData, ItemChargeableContainer? item) => GetView(popup =>
    {
        popup.Init(openItemInfo);
        popup.Show(itemData, item);
    });
}
