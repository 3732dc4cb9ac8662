using System.Globalization;
using Kestova.Game.Shop;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>One step of a chain: the item, or a question mark until the player has had it.</summary>
public sealed class CombinationLineElement : InfoPopupElement
{
    readonly Label questionMark = new(Theme.Title with { Color = "#DDB47A", Outline = Color.Clear }, "?") { Touchable = false };
    readonly Picture frame = new("chosen") { Touchable = false };
    readonly FlashSaleExternalBuyButton flashSalesBuyButton = new();

    /// <param name="index">Counted from 0.</param>
    /// <param name="isReceived">Whether the player may see what it is.</param>
    /// <param name="isCurrent">Whether the popup is about this one.</param>
    public void Show(ItemData item, int index, bool isFirstOfLine, bool isReceived, bool isCurrent, BuyShopItem? buyItem, Action? openDrops)
    {
        OpenInfo = openDrops;
        if (isReceived) ShowPicture(item.GetSprite);
        else ShowPicture((Sprite?)null);
        questionMark.On = !isReceived;
        Link = isFirstOfLine ? null : "arrow";
        frame.On = isCurrent;
        Caption.Text = (index + 1).ToString(CultureInfo.InvariantCulture);
        flashSalesBuyButton.Offer(isReceived ? item : null, buyItem);
    }

    /// <summary>Shows a filled container by itself.</summary>
    public void ShowCharged(ItemData item)
    {
        ShowPicture(item.GetChargedSprite);
        questionMark.On = frame.On = false;
        Link = null;
        OpenInfo = null;
        Caption.Text = "";
        flashSalesBuyButton.Offer(null, null);
    }

    protected override void Created()
    {
        base.Created();
        Plate.Add(new Node("Question mark", Layout.Fill(20)) { questionMark });
        Plate.Add(new Node("Frame", Layout.Fill(-30)) { frame });
        Node.Add(new Node("Buy", ExternalShopBuyButtonBase.Layout) { flashSalesBuyButton });
    }
}
