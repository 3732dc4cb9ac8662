/*
 * Builds the cards of money offers as node trees in three sizes: Narrow, Wide and Grand. Each
 * starts from Card, which paints the theme's panel, then places the picture, the goods from Tiles,
 * the caller's button and an optional note. The builders overwrite the layout of the button and
 * the note, so callers needn't position them. Wide and Grand compute their height from the number
 * of goods through HeightOf, while Narrow keeps one height and shrinks its tiles instead.
 */
using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>The pieces that offers for money are put together from. All stretch to the width of their list.</summary>
public static class OfferCards
{
    const float ArtWidth = 310, TileWidth = 128, TileHeight = 164, TileSpacing = 8, ButtonHeight = 132, NoteHeight = 48;
    const int TilesInRow = 4;

    /// <summary>One line: picture, goods and button.</summary>
    public static Node Narrow(OfferTheme theme, string picture, List<ItemPack> goods, Node button, Node? note = null)
    {
        const float room = 400;
        // A note takes the lower right corner, so the button moves up by 20 to make room.
        button.Layout = Layout.At(1, 0.5f, 264, 120).Move(-24, note is null ? 4 : 24);
        var card = Card(theme, 220);
        card.Add(Art(picture, Layout.At(0, 0.5f, 150, 150).Move(26, 4)));
        // The goods share 400 units in one row: two keep the full width of 128, while four get 400
        // / 4 - 8 = 92 each.
        var tileWidth = Math.Min(TileWidth, room / Math.Max(1, goods.Count) - TileSpacing);
        card.Add(new Node("Goods", Layout.Fill(184, 0, 298, 10)) { Tiles(goods, goods.Count, tileWidth) });
        card.Add(button);
        note?.Layout = Layout.At(1, 0, 280, NoteHeight).Move(-16, 22);
        if (note is not null) card.Add(note);
        return card;
    }

    /// <summary>A large picture beside the goods and the button.</summary>
    /// <param name="note">Stands below the picture.</param>
    /// <param name="top">Room above the goods, for a title.</param>
    public static Node Wide(OfferTheme theme, string picture, List<ItemPack> goods, Node button, Node? note = null, float top = 0)
    {
        // Five goods need two rows, 336 high, which makes the card 336 + 132 + 84 = 552 high when
        // no room is asked for above.
        var goodsHeight = HeightOf(goods, TilesInRow);
        var card = Card(theme, top + goodsHeight + ButtonHeight + 84);
        button.Layout = Layout.At(0.5f, 0, 420, ButtonHeight);
        // Takes the left 35% of the card. Lowering it by half of top and shortening it by top
        // keeps the title's strip free.
        var left = new Node("Side", new(new(0, 0), new(0.35f, 1), new(0.5f), new(10, -top / 2), new(0, -top)))
        {
            Sunburst.Build(Layout.Size(ArtWidth, ArtWidth).Move(0, 14), 24, 0.8f),
            Art(picture, Layout.Size(240, 240).Move(0, 14)),
        };
        note?.Layout = Layout.Bottom(NoteHeight, 10).Move(0, 26);
        if (note is not null) left.Add(note);
        card.Add(left);
        card.Add(new Node("Content", new(new(0.35f, 0), new(1, 1), new(0.5f), new(-6, 4 - top / 2), new(-24, -60 - top)))
        {
            new Node("Goods", Layout.Top(goodsHeight)) { Tiles(goods, TilesInRow, TileWidth) },
            button,
        });
        return card;
    }

    /// <summary>The host and the occasion's picture above the goods and the button.</summary>
    public static Node Grand(OfferTheme theme, string picture, List<ItemPack> goods, Node button, Node? note = null)
    {
        const float sceneHeight = 380;
        const int columns = 6;
        // Six columns here, so seven goods make two rows and the card is 380 + 336 + 132 + 48 + 72
        // = 968 high.
        var goodsHeight = HeightOf(goods, columns);
        var card = Card(theme, sceneHeight + goodsHeight + ButtonHeight + NoteHeight + 72);
        card.Add(KeyArt(theme, picture, sceneHeight));
        // Moved down by the height of the scene, so that the goods begin right below the key art.
        card.Add(new Node("Goods", Layout.Top(goodsHeight).Move(0, -sceneHeight)) { Tiles(goods, columns, TileWidth) });
        // Raised by 88 to leave the note its place beneath the button.
        button.Layout = Layout.At(0.5f, 0, 460, ButtonHeight).Move(0, NoteHeight + 40);
        card.Add(button);
        note?.Layout = Layout.Bottom(NoteHeight, 20).Move(0, 28);
        if (note is not null) card.Add(note);
        return card;
    }

    /// <summary>
    /// The prize gets a node of its own so that the breathing motion moves it alone, not the host
    /// or the rays.
    /// </summary>
    public static Node KeyArt(OfferTheme theme, string picture, float height) => new("Key art", Layout.Top(height))
    {
        Sunburst.Build(Layout.Size(height, height), 24),
        Art(theme.Host, Layout.Size(220, 220).Move(-280, -40)),
        Art("hedgehog happy", Layout.Size(220, 220).Move(280, -40)),
        new Node("Prize", Layout.Size(0.78f * height, 0.78f * height))
        {
            new Picture(picture) { Touchable = false },
            IdleMotion.Breathe(0.04f, 0.04f),
        },
    };

    /// <summary>A label on the upper left corner of a card, such as the discount.</summary>
    public static Node Tag(LocalizedText words, PanelStyle surface) => new("Tag", Layout.At(0, 1, 290, 64).Move(24, 38))
    {
        new Panel(surface with { EdgeHeight = 6, Shadow = 0, Roundness = 0.5f }) { Touchable = false },
        new Node("Text", Layout.Fill(18, 0, 18, 6)) { new Label(Theme.OnColor(Theme.Small.Size, surface), words) { Touchable = false } },
    };

    /// <inheritdoc cref="StoreBuyButton"/>
    public static Node BuyButton(IProduct product, Action<Action> buy) =>
        new("Buy", Layout.Size(420, ButtonHeight)) { new StoreBuyButton(product, buy) };

    /// <summary>
    /// Not touchable, so that decoration takes no touches.
    /// </summary>
    public static Node Art(string picture, Layout layout) => new("Picture", layout) { new Picture(picture) { Touchable = false } };

    public static Node Card(OfferTheme theme, float height) => new("Card", Layout.Top(height)) { new Panel(theme.Card) };

    /// <summary>
    /// The sprite arrives through a callback, so the picture can be returned empty and filled
    /// later.
    /// </summary>
    public static Picture PictureOf(ItemPack pack)
    {
        var picture = new Picture((Sprite?)null) { Touchable = false };
        pack.GetRewardSprite(sprite => picture.Sprite = sprite);
        return picture;
    }

    /// <summary>
    /// 500 gems read "500", two pieces of an item "x2". The invariant culture keeps the digits the
    /// same in all languages.
    /// </summary>
    public static string AmountOf(ItemPack pack) =>
        string.Create(CultureInfo.InvariantCulture, $"{(pack.IsItCurrency() ? "" : "x")}{pack.x}");

    /// <summary>
    /// Rounds the rows up and leaves out the spacing after the last one: five goods in four columns
    /// give 2 * 172 - 8 = 336. An empty list still takes one row, 164.
    /// </summary>
    static float HeightOf(List<ItemPack> goods, int columns) =>
        Math.Max(1, (goods.Count + columns - 1) / columns) * (TileHeight + TileSpacing) - TileSpacing;

    static Node Tiles(List<ItemPack> goods, int columns, float width)
    {
        // Narrow passes the number of goods as columns, which is 0 for an empty list, so the grid
        // gets at least one.
        var tiles = new Node("Tiles", Layout.Fill()) { new Grid(Math.Max(1, columns), new(width, TileHeight)) { Spacing = TileSpacing } };
        foreach (var pack in goods)
        {
            tiles.Add(new Node("Tile", Layout.Size(width, TileHeight))
            {
                new Panel(Surfaces.Bubble with { Corner = 26, Shadow = 0, BorderWidth = 4, EdgeHeight = 6 }) { Touchable = false },
                new Node("Picture", Layout.Fill(14, 14, 14, 58)) { PictureOf(pack) },
                new Node("Amount", Layout.Bottom(52, 8).Move(0, 10)) { new Label(Theme.Small, AmountOf(pack)) { Touchable = false } },
            });
        }

        return tiles;
    }
}
