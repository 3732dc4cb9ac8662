using Kestova.Ads;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>What the cards of items ask of the shop around them.</summary>
/// <param name="Fly">Shows a bought item leaving the node of its picture.</param>
public sealed record ShopActions(BuyShopItem Buy, Action<ItemData> ShowInfo, Action<Sprite?, Node> Fly);

/// <summary>The card of an item that is on sale: its picture, its stock and its price.</summary>
public sealed class ShopGameProduct(ShopSection section, ShopActions actions) : Component
{
    public const float Height = 420;

    /// <summary>How long a card with new goods ignores clicks, which were still meant for the old ones.</summary>
    const float ChangePause = 0.5f;

    readonly Panel plate = new(Surfaces.Bubble);
    readonly Picture itemImage = new((Sprite?)null) { Touchable = false };
    readonly Label productsCount = new(Theme.Faint) { Touchable = false };
    readonly PricedButton buyButton = new(Surfaces.Paid);
    double readyAt;
    bool awaitsDelivery;

    public ShopSlot data { get; private set; } = null!;

    public Node BuyButton => buyButton.Node;

    public bool IsFree => !IsSoldOut && data.paymentType.currencyType is ShopCurrencyType.free;

    /// <summary>A crate with a negative stock has no limit.</summary>
    bool IsSoldOut => data.GetProductsCount() == 0 || (data.GetProductsCount() < 0 && section is not ShopSection.crates);

    bool WaitsForVideo => data.paymentType.currencyType is ShopCurrencyType.rv && !RewardedAd.IsReady(AdsPlacement.DailyGift);

    ItemData Item => data.GetItemObject().currentItemData;

    public void Setup(ShopSlot slot)
    {
        if (slot != data) ShowItem(slot);
        productsCount.LocalizedText = slot.GetProductsCount() > 0 ? MergeLocalization.Localized("ui_counter_text_stock", slot.GetProductsCount()) : "";
        itemImage.Alpha = IsSoldOut ? 0.45f : 1;
        plate.Style = IsFree ? Surfaces.ReadyCard : Surfaces.Bubble;
        UpdatePrice();
        if (!slot.isJustBought) return;
        productsCount.Node.Pulse();
        if (awaitsDelivery) actions.Fly(itemImage.Sprite, itemImage.Node);
        awaitsDelivery = false;
    }

    /// <summary>Whether a video is ready changes without notice, so the section calls this regularly.</summary>
    public void UpdatePrice() => buyButton.Cost = data.paymentType switch
    {
        _ when IsSoldOut => new(ShopParts.Text("ui_shop_sold_out"), Surfaces.Idle, ButtonRole.Other),
        _ when WaitsForVideo => new(RewardedAd.WhyNotReady(), Surfaces.Idle, ButtonRole.Other),
        { currencyType: ShopCurrencyType.rv } => Cost.Video,
        { currencyType: ShopCurrencyType.free } => Cost.Free,
        { currencyType: ShopCurrencyType.coins } price => Cost.Coins(price.GetValue()),
        var price => Cost.Gems(price.GetValue()),
    };

    internal Node Build()
    {
        buyButton.OnClick = Buy;
        var info = InfoSign.Build(Layout.At(1, 1, 60, 62).Move(-16, -16));
        return new("Item card")
        {
            plate,
            new Node("About", Layout.Top(250))
            {
                new Panel(Surfaces.Bubble) { Alpha = 0 },
                new Button(() => actions.ShowInfo(Item)),
                ShopParts.Glow(Layout.Size(300, 300).Move(0, -10)),
                new Node("Item", Layout.Size(196, 196).Move(0, -10)) { itemImage },
                info,
            },
            new Node("Stock", Layout.Bottom(48, 20).Move(0, 128)) { productsCount },
            new Node("Buy", Layout.Bottom(100, 24).Move(0, 26)) { buyButton },
            this,
        };
    }

    void ShowItem(ShopSlot slot)
    {
        if (data is not null && Node.IsLive)
        {
            readyAt = Stage.Clock.UnscaledTime + ChangePause;
            itemImage.Node.Appear();
        }

        (data, awaitsDelivery) = (slot, false);
        Item.GetSprite(sprite =>
        {
            if (data == slot) itemImage.Sprite = sprite;
        });
    }

    void Buy()
    {
        if (IsSoldOut || WaitsForVideo || Stage.Clock.UnscaledTime < readyAt) return;
        // A purchase for coins is delivered before the call returns.
        awaitsDelivery = true;
        if (!actions.Buy(Item, data, section)) awaitsDelivery = false;
    }
}
