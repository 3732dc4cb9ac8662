/*
 * Extends the drop list with up to four slots for the items that a container needs to be filled.
 * Show lets the base class open and fill the list, then sets each slot from the fill parameters,
 * or leaves it hidden if the container is already filled.
 */
namespace Kestova.Game.Board;

/// <summary>Lists a chargeable container's drops and the items that it needs.</summary>
public sealed class ChargeableContainerDropPopupView : DropsListPopupView
{
    const int MaxWishes = 4;
    const float WishWidth = 170;

    readonly ChargeableContainerPopupFillElement[] wishes = new ChargeableContainerPopupFillElement[MaxWishes];
    Action<ItemData> openItemInfo = static _ => { };

    public ChargeableContainerDropPopupView()
    {
        // The base constructor has already built Head with the picture as its first child; it
        // moves left to make room for the slots at 280, 450, 620 and 790.
        Head.Children[0].Layout = Layout.At(0, 0.5f, 230, 230).Move(20, 0);
        for (var i = 0; i < MaxWishes; i++)
        {
            wishes[i] = new();
            Head.Add(new Node("Wish", Layout.At(0, 0.5f, WishWidth - 20, 193).Move(280 + i * WishWidth, 0)) { wishes[i] });
        }
    }

    public static new Node Build() => new("Chargeable drops", Layout.Fill()) { new ChargeableContainerDropPopupView() };

    /// <param name="openItemInfo">Opens the information popup for a required item.</param>
    public void Init(Action<ItemData> openItemInfo) => this.openItemInfo = openItemInfo;

    /// <param name="item">The container on the board; null shows it unfilled.</param>
    public void Show(ItemData itemData, ItemChargeableContainer? item)
    {
        var isFilled = item?.IsFilled() ?? false;
        if (!Open(itemData, isFilled ? itemData.GetChargedSprite : itemData.GetSprite, itemData.containerItems ?? [])) return;
        for (var i = 0; i < MaxWishes; i++)
        {
            wishes[i].Hide();
            if (isFilled || i >= itemData.fillParameters.Count || itemData.fillParameters[i].GetItemObject()?.currentItemData is not { } wanted) continue;
            // Without a container or saved fill data, the slot shows 0 of the required x.
            var amount = item?.fillData.data?.ElementAtOrDefault(i)?.GetAmount() ?? (0, itemData.fillParameters[i].x);
            wishes[i].Show(wanted.GetSprite, amount, () => TryHide(() => openItemInfo(wanted)));
        }
    }
}
