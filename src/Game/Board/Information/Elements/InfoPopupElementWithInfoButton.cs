using System.Globalization;
using Kestova.Game.Shop;

namespace Kestova.Game.Board;

/// <summary>An item related to the popup's item: one of its drops or sources.</summary>
public sealed class InfoPopupElementWithInfoButton : InfoPopupElement
{
    readonly PackagesExternalBuyButton packagesBuyButton = new();

    /// <param name="chance">The drop probability, if it is random.</param>
    public void Show(ItemData data, float? chance, Action<ItemData> openInfo, BuyShopItem? buyItem)
    {
        ShowPicture(data.GetSprite);
        OpenInfo = () => openInfo(data);
        Caption.Text = chance switch
        {
            null => "",
            < 0.01f => "<1%",
            { } share => string.Create(CultureInfo.InvariantCulture, $"{(share * 100).RoundToInt()}%"),
        };
        packagesBuyButton.Offer(data, buyItem);
    }

    /// <summary>Shows a picture that is not a board item, so it has no info button.</summary>
    public void SetStateWithoutInfoButton(Sprite? sprite)
    {
        ShowPicture(sprite);
        OpenInfo = null;
        Caption.Text = "";
        packagesBuyButton.Offer(null, null);
    }

    protected override void Created()
    {
        base.Created();
        Node.Add(new Node("Buy", ExternalShopBuyButtonBase.Layout) { packagesBuyButton });
    }
}
