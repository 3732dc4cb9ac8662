using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>Marks an item that an order asks for while the flash sale offers it.</summary>
public sealed class FlashSalesIndicator : Component
{
    readonly Picture tag = new("🏷️") { Touchable = false, On = false };
    ItemData? currentItemData;
    bool showEnabled;

    public void SetItemData(ItemData? itemData) => currentItemData = itemData;

    /// <summary>Enables or disables the indicator.</summary>
    public void SetShowEnabled(bool isEnabled) => showEnabled = isEnabled;

    public void UpdateState() => tag.On = showEnabled && currentItemData is { } item && Shop.Shop.IsFlashSaleItemAvailable(item);

    protected override void Created() => Node.Add(tag);

    protected override void Enabled()
    {
        Shop.Shop.onFlashSaleUpdated += UpdateState;
        UpdateState();
    }

    protected override void Disabled() => Shop.Shop.onFlashSaleUpdated -= UpdateState;
}
