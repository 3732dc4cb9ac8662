using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Opens the list of an item's possible drops.</summary>
public sealed class DropsListPopupInit() : PopupInstantiateAsync<DropsListPopupView>(DropsListPopupView.Build)
{
    /// <param name="episode">Decides what is in the episodes' chest.</param>
    public void Show(ItemData itemData, int episode) => GetView(popup => popup.Show(itemData, episode));
}
