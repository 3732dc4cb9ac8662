using Kestova.Game.Progress;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Opens the popup that explains an item: its chain, what it gives, and where it comes from.</summary>
public sealed class InfoPopupInit() : PopupInstantiateAsync<InfoPopupView>(InfoPopupView.Build)
{
    Func<string, int, bool> wasItemReceived = static (_, _) => false;
    GetItemSources getItemSources = static _ => [];
    BuyShopItem buyShopItem = static (_, _, _) => false;
    DropsListPopupInit? dropsList;
    ChargeableContainerDropPopupInit? chargeableDrops;

    public event Action? onShow;

    public event Action? onHide;

    /// <param name="wasItemReceived">Returns whether the player has ever had the item with that chain and index.</param>
    public void Init(Func<string, int, bool> wasItemReceived, GetItemSources getItemSources, BuyShopItem buyShopItem) =>
        (this.wasItemReceived, this.getItemSources, this.buyShopItem) = (wasItemReceived, getItemSources, buyShopItem);

    public void ShowInfoForFieldItem(ItemData itemData) => GetView(popup => popup.ShowInfoForFieldItem(itemData));

    public void ShowInfoForCurrentEpisode(ItemData itemData) => GetView(popup => popup.ShowInfoForCurrentEpisode(itemData));

    public void ShowInfoForChargeableContainer(ItemData itemData, ChargeableContainerFillData fillData) =>
        GetView(popup => popup.ShowInfoForChargeableContainer(itemData, fillData));

    public void Hide() => View?.Close();

    /// <summary>Enables or disables everything but the close button.</summary>
    public void SetSectionInteractable(bool isInteractable) => View?.SetSectionInteractable(isInteractable);

    /// <summary>The popup's interface for the new-item tutorial; null until the popup has been opened.</summary>
    public IInfoPopupFTUENewItem? GetInterfaceFTUENewItem() => View;

    public Node GetCloseButtonTransform() => View?.closeButtonTransform ?? Node;

    protected override void Prepare(InfoPopupView view) =>
        view.Init(wasItemReceived, getItemSources, buyShopItem, ShowDrops, () => onShow?.Invoke(), () => onHide?.Invoke());

    /// <summary>Lists what another container of the chain gives, in front of the popup.</summary>
    void ShowDrops(ItemData container)
    {
        if (container.fillParameters.Count == 0)
        {
            (dropsList ??= Node.With(new DropsListPopupInit())).Show(container, GameState.currentEpisodeIndex);
            return;
        }

        chargeableDrops ??= Node.With(new ChargeableContainerDropPopupInit());
        chargeableDrops.Init(ShowInfoForCurrentEpisode);
        chargeableDrops.Show(container, null);
    }
}
