/*
 * Shows a locked item's level texts and a button with its gem price, which passes the item to the
 * callback from Init.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>An item behind a lock, which gems can open.</summary>
public sealed class InfoWindowStateLocked : InfoWindowState
{
    readonly PricedButton unlockButton;
    Action<Item>? unlockItem;

    public InfoWindowStateLocked() => unlockButton = AddButton(Surfaces.Paid);

    public void Init(Action<Item> unlockItem) => this.unlockItem = unlockItem;

    public override void Animate(float t, bool stateChanged)
    {
        // Just one of the two fades runs at a time: the whole panel when the state changed,
        // otherwise the words and prices.
        base.Animate(stateChanged ? t : 1, stateChanged);
        AnimateWords(stateChanged ? 1 : t);
    }

    private protected override void Fill(Item item)
    {
        SetLevelTexts(item);
        unlockButton.Caption = Caption(UNLOCK_BUTTON_HEADER_LOC);
        unlockButton.Price = $"{item.activeData.GetCostGems()} <sprite=1>";
        unlockButton.OnClick = () => unlockItem?.Invoke(item);
    }
}
