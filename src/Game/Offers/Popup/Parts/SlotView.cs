/*
 * Builds one slot of an offer and keeps it in step with the slot's purchase counter. The
 * constructor works from the bottom up: the button size and the notes give the footer, and what
 * the footer leaves is the room for the goods. The footer exists twice in the same place, once for
 * sale and once sold out, and Refresh switches between them. Refresh reads the slot anew on each
 * call, so it has to run after a purchase or a change of lock.
 */
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>
/// The constructor treats Tray and NoRewards as large: they get the 520 by 150 button at the very
/// bottom and no card panel behind them.
/// </summary>
public enum SlotShape
{
    /// <summary>The goods stand above the button.</summary>
    Card,

    /// <summary>The goods stand beside the button.</summary>
    Row,

    /// <summary>The goods lie in a tray of their own, above a large button.</summary>
    Tray,

    /// <summary>Only the large button.</summary>
    NoRewards,
}

/// <summary>What a style adds to a slot.</summary>
public sealed record SlotOptions
{
    /// <summary>Says how often it can still be bought.</summary>
    public bool ShowsAvailability { get; init; }

    /// <summary>Keeps a line free above the button, so that a card without a note matches its neighbours.</summary>
    public bool KeepsNoteLine { get; init; }

    public LocalizedText? Tag { get; init; }
    public PanelStyle Surface { get; init; } = Surfaces.Card;

    /// <summary>Null for the colour that belongs to the price.</summary>
    public PanelStyle? Button { get; init; }

    /// <summary>Lets a glint run over the button.</summary>
    public bool Blinks { get; init; }
}

/// <summary>One slot of an offer: its goods, its price, its lock, and whether it is sold out.</summary>
public sealed class SlotView
{
    const float Margin = 20, NoteHeight = 48, RowButtonWidth = 300, LargeButtonWidth = 520;

    readonly Slot slot;
    /// <summary>
    /// The counter when this view was built. IsBought compares against it, so a slot that may be
    /// bought five times counts as bought after one more purchase, though it isn't sold out.
    /// </summary>
    readonly int boughtBefore;
    readonly PricedButton button = new(Surfaces.Paid);
    readonly Label? availableText;
    readonly SlotLockView lockView;
    /// <summary>
    /// Sits on the node around the goods, so that Refresh can fade them together.
    /// </summary>
    readonly Group goodsGroup = new();
    readonly Node forSale, soldOut;
    readonly Cost cost;

    /// <param name="layout">It must have a fixed size, since the goods are fitted into it.</param>
    public SlotView(Slot slot, SlotShape shape, Layout layout, SlotOptions options, OfferScene scene, bool isLocked, Action buy)
    {
        (this.slot, boughtBefore) = (slot, slot.purchaseCounter);
        cost = CostOf(slot);
        // The field keeps the final cost as well, because Refresh takes the role from it when the
        // lock opens.
        button.Cost = cost = cost with { Surface = options.Button ?? cost.Surface };
        button.OnClick = buy;
        lockView = new(scene.IsCovered);
        availableText = options.ShowsAvailability ? new(Theme.Faint) { Touchable = false } : null;

        var size = layout.SizeDelta;
        var isLarge = shape is SlotShape.Tray or SlotShape.NoRewards;
        // A card's button fills its width less both margins: a card 408 wide gets 368.
        var buttonSize = isLarge ? new Vector2(LargeButtonWidth, 150) : new(shape is SlotShape.Row ? RowButtonWidth : size.X - 2 * Margin, 112);
        var notes = BuildNotes();
        // The footer grows by 48 for each note: a 112 high button with two notes takes 208. With
        // KeepsNoteLine and no note it still takes 160, which keeps goods in neighbouring cards
        // level.
        var footer = buttonSize with { Y = buttonSize.Y + NoteHeight * Math.Max(notes.Count, options.KeepsNoteLine ? 1 : 0) };
        var footerLayout = shape is SlotShape.Row
            ? Layout.At(1, 0.5f, footer.X, footer.Y).Move(-Margin - 4, 4)
            : Layout.At(0.5f, 0, footer.X, footer.Y).Move(0, isLarge ? 0 : Margin + 8);

        forSale = new("For sale", footerLayout) { BuildButton(buttonSize.Y, options.Blinks) };
        foreach (var (line, note) in notes.Index())
        {
            // Notes stack upwards from the button: above one 112 high, the first starts at 116 and
            // the second at 164.
            forSale.Add(new Node("Note", Layout.Bottom(NoteHeight).Move(0, buttonSize.Y + 4 + line * NoteHeight)) { note });
        }

        // It shares the layout of the button's footer, so nothing else moves when one replaces the
        // other.
        soldOut = new("Sold out", footerLayout) { BuildSoldOut(buttonSize.Y) };

        Node = new($"Slot {slot.id}", layout);
        if (!isLarge) Node.Add(new Panel(options.Surface));
        if (shape is not SlotShape.NoRewards) Node.Add(BuildGoods(shape, size, footer, scene));
        Node.Add(forSale);
        Node.Add(soldOut);
        if (options.Tag is { } tag)
        {
            Node.Add(shape is SlotShape.Row ? OfferTags.Pill(tag, 400, 0) : OfferTags.Pill(tag, Math.Min(300, size.X - 16), 0.5f));
        }

        // Must come last: it sets the state of nodes made above, and until then both footers are
        // active.
        Refresh(isLocked);
    }

    public Node Node { get; }

    public bool IsSoldOut => !slot.isWithinPurchaseLimit;

    /// <summary>Whether it is sold out, or has been bought since the popup opened.</summary>
    public bool IsBought => IsSoldOut || slot.purchaseCounter > boughtBefore;

    public void Refresh(bool isLocked)
    {
        (forSale.Active, soldOut.Active, goodsGroup.Opacity) = (!IsSoldOut, IsSoldOut, IsSoldOut ? 0.5f : 1);
        // While locked the button drops the role of its cost; unlocking restores it from the
        // stored cost.
        button.Role = isLocked ? ButtonRole.Other : cost.Role;
        lockView.SetLocked(isLocked);
        // Does nothing when the style shows no availability. With a limit of 5 and 2 bought, the
        // text receives 3 and 5.
        availableText?.LocalizedText =
            MergeLocalization.Localized("ui_album_offer_purchase_limit", slot.limit - slot.purchaseCounter, slot.limit);
    }

    /// <summary>
    /// Any pricing type without a case of its own is shown as free.
    /// </summary>
    static Cost CostOf(Slot slot) => slot.pricingType switch
    {
        PricingType.Iap => Cost.Store(""),
        PricingType.Resources => new(ResourcePrice.Describe(slot.GetAltPrice()), Surfaces.Go),
        PricingType.Ads => Cost.Video with
        {
            LocalizedText = new(static () => $"{MergeLocalization.GetLocalization("ui_chest_button_claim")} <sprite name=\"🎬\">"),
        },
        _ => Cost.Free,
    };

    static Node BuildSoldOut(float height) => new("Bought", Layout.Bottom(height))
    {
        new Panel(Surfaces.ReadyCard with { Shadow = 0 }) { Touchable = false },
        new Node("Text", Layout.Fill(14, 0, 14, 10))
        {
            new Label(Theme.SmallGood, MergeLocalization.Localized("ui_offer_purchased")) { Touchable = false },
        },
        new Node("Check", Layout.At(1, 1, 64, 64).Move(14, 22)) { new Picture("check") { Touchable = false } },
    };

    Node BuildButton(float height, bool blinks)
    {
        var node = new Node("Buy", Layout.Bottom(height)) { new Node("Button", Layout.Fill()) { button } };
        if (slot.isValidProduct)
        {
            // The price text arrives through this callback, so the button can change after the
            // slot has been built.
            node.Add(new AppchargeUpdatablePriceText(text => button.Price = text).Show(LotsManager.GetProductByLotId(slot.id)));
        }

        if (blinks) node.Add(BlinkAnimation.Build(height / 3));
        // Added after the button and the glint, so that the lock's cover lies on top and takes the
        // taps.
        node.Add(lockView.Node);
        return node;
    }

    /// <summary>
    /// The order of the list is the order of the lines, the first being nearest to the button. It
    /// reads availableText, which the constructor must have set before.
    /// </summary>
    List<Node> BuildNotes()
    {
        var notes = new List<Node>();
        // Without an id, or when no product is found for it, there is no old price and the footer
        // stays one line lower.
        if (slot.discountedIap is { Length: > 0 } id && Purchaser.FindProduct(id) is { } product)
        {
            var price = new Label(Theme.Faint) { Touchable = false };
            notes.Add(new("Old price", Layout.Size(0, NoteHeight))
            {
                price,
                new Fit(height: false),
                new AppchargeUpdatablePriceText(text => price.Text = text).Show(product),
                new Node("Stroke", new(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(16, 5)))
                {
                    new Panel(new() { Top = Surfaces.Close.Bottom, Bottom = Surfaces.Close.Bottom, Roundness = 0.5f }) { Touchable = false },
                },
            });
        }

        if (availableText is not null) notes.Add(new("Available", Layout.Fill()) { availableText });
        return notes;
    }

    Node BuildGoods(SlotShape shape, Vector2 size, Vector2 footer, OfferScene scene)
    {
        // Each shape keeps the goods clear of the footer: a row on its right, the others below. A
        // 408 by 344 card without notes has edges 8, 32, 8 and 144, which leaves a room of 392 by
        // 168.
        var edges = shape switch
        {
            SlotShape.Row => new Edges(Margin, Margin + 8, footer.X + 2 * Margin, Margin),
            SlotShape.Card => new(8, Margin + 12, 8, footer.Y + Margin + 12),
            _ => new(0, 0, 0, footer.Y + Margin),
        };
        var room = size - new Vector2(edges.Left + edges.Right, edges.Top + edges.Bottom);
        var goods = new Node("Goods", Layout.Fill(edges.Left, edges.Top, edges.Right, edges.Bottom)) { goodsGroup };
        if (shape is SlotShape.Tray) goods.Add(new Panel(Surfaces.LightCell) { Touchable = false });
        // The tray's own panel fills the whole room, so its goods are fitted to 20 less on each
        // side.
        goods.Add(SlotRewards.Build(slot, shape is SlotShape.Tray ? room - new Vector2(2 * Margin) : room, scene.ShowInfo));
        return goods;
    }
}
