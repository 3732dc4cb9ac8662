using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Opens the list of what may come out of a container that has to be filled.</summary>
public sealed class ChargeableContainerDropPopupInit() : PopupInstantiateAsync<ChargeableContainerDropPopupView>(ChargeableContainerDropPopupView.Build)
{
    Action<ItemData> openItemInfo = static _ => { };

    /// <param name="openItemInfo">Opens the information popup for a required item.</param>
    public void Init(Action<ItemData> openItemInfo) => this.openItemInfo = openItemInfo;

    /// <param name="item">The container on the board; without it, nothing has been fed yet.</param>
    public void Show(ItemData itemData, ItemChargeableContainer? item) => GetView(popup =>
    {
        popup.Init(openItemInfo);
        popup.Show(itemData, item);
    });
}
