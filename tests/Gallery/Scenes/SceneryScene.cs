/*
 * Lays out the village art on a few crowded pages and gives every place a page of its own. The
 * string arrays hold picture names, which the builders turn into nodes, and Page breaks these
 * nodes into rows. To show another picture, add its name to the fitting array; names that begin a
 * row or change the count shift what follows.
 */
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The village art: locations, characters and event icons.</summary>
static class SceneryScene
{
    static readonly string[] places =
    [
        "old gate", "herb beds", "summer house", "greenhouse", "mill",
        "dairy yard", "ferry landing", "evening market", "first snow", "frozen pond",
    ];

    static readonly string[] cards = ["walled garden", "river banks", "white village"];

    static readonly string[] villagers =
    [
        "granny", "girl", "farmer", "cook", "grandpa", "boy", "baker", "ferryman", "miller",
        "dairymaid", "teacher", "painter", "smith", "fisherwoman", "gardener", "fiddler", "toddler",
    ];

    static readonly string[] moods = ["hedgehog", "hedgehog happy", "hedgehog tired", "hedgehog applauding", "hedgehog thumbs up", "hedgehog reward"];

    static readonly string[] chests =
    [
        "level chest", "star chest", "workshop chest", "tower chest", "job chest", "purchase chest",
        "challenge chest", "grand prize chest", "leaderboard chest", "album chest", "random chest",
    ];

    /// <summary>
    /// The names are looked up as they stand. The last entry adds twelve more with two digits, from
    /// "team_logo_01" to "team_logo_12".
    /// </summary>
    static readonly string[] icons =
    [
        "shop tab", "album tab", "home tab", "friends tab", "jobs tab",
        "coin", "coins", "gem", "energy", "endless energy", "experience", "event token", "event",
        "tower of fortune", "lucky wheel", "wheel token", "piggy bank", "piggy bank full", "daily challenge", "merge treasures", "workshop", "royal workshop",
        "leaderboard", "album", "collections", "wallpapers", "seasons", "orders", "storage", "mail", "letter", "settings", "bell", "music", "sound", "language",
        "support", "chat", "search", "offer", "great offer", "live offer", "free gems", "other games", "no ads", "video", "harvest offer", "black friday offer",
        "cyber monday offer", "new year offer", "great new year offer", "valentine offer", "great valentine offer", "summer offer", "great summer offer",
        "shamrock offer", "great shamrock offer", "earth offer", "great earth offer", "mother offer", "great mother offer",
        .. Enumerable.Range(1, 12).Select(static number => $"team_logo_{number:00}"),
    ];

    public static Exhibit[] Exhibits =>
    [
        new("Backgrounds", BuildPlaces),
        new("Villagers", BuildVillagers),
        new("Icons", BuildIcons),
        .. Places,
    ];

    /// <summary>A page for each place, as it lies behind the main screen.</summary>
    static IEnumerable<Exhibit> Places => places.Select(static place => new Exhibit($"Place, {place}", () => new("Place", Layout.Fill()) { Full(place) }));

    /// <summary>
    /// Four places fit in a row, as 4 * 290 + 3 * 14 = 1202 of 1214, so the ten places make three
    /// rows.
    /// </summary>
    public static Node BuildPlaces() => Page(places.Select(static place => new Node("Place", Layout.Size(290, 628)) { Full(place) }), 14);

    /// <summary>
    /// Every fourth villager is happy, counting from index 3: cook, ferryman, painter and fiddler.
    /// Five faces fit in a row, since a sixth would need 1220. The moods and cards are 370 high and
    /// so begin rows of their own, three to a row.
    /// </summary>
    public static Node BuildVillagers() => Page(
    [
        .. villagers.Select(static (name, number) => new Node(name, Layout.Size(190, 190))
        {
            new CustomerFace(Stage.Current.Pictures[name]) { IsHappy = number % 4 == 3 },
        }),
        .. moods.Select(static name => Show(name, 370)),
        .. cards.Select(static name => Show(name, 370)),
    ], 16);

    /// <summary>
    /// Each chest needs a second picture with " open" after its name; the closed ones come first,
    /// then the open ones. Six chests of 180 fill 1180 of 1214, and nine icons of 112 fill 1168.
    /// </summary>
    public static Node BuildIcons() => Page(
    [
        .. chests.Concat(chests.Select(static chest => $"{chest} open")).Select(static name => Show(name, 180)),
        .. icons.Select(static name => Show(name, 112)),
    ], 20);

    /// <summary>
    /// Cover keeps the place's proportions while filling a node of another shape.
    /// </summary>
    static Picture Full(string place) => new(place) { FitMode = FitMode.Cover };

    static Node Show(string picture, float size) => new(picture, Layout.Size(size, size)) { new Picture(picture) };

    /// <summary>Everything in rows, as many as fit.</summary>
    static Node Page(IEnumerable<Node> pictures, float spacing)
    {
        // Order is kept and nothing is sorted, so pictures of one height should stand together in
        // the input.
        var page = new Node("Page", Layout.Fill()) { new Panel(new() { Top = "#FFF6E0", Bottom = "#FBE7C3" }), new Column { Spacing = spacing } };
        Node? row = null;
        var left = 0f;
        foreach (var picture in pictures)
        {
            // Starts a row for the first picture, when the width left is too small, or when the
            // height changes. Comparing heights exactly works because a group's pictures get the
            // same constant.
            if (row is null || left < picture.Layout.SizeDelta.X || row.Layout.SizeDelta.Y != picture.Layout.SizeDelta.Y)
            {
                page.Add(row = new("Row", Layout.Size(1214, picture.Layout.SizeDelta.Y)) { new Row { Spacing = spacing } });
                left = 1214;
            }

            row.Add(picture);
            // The gap is taken off after the last picture too, so the rest can fall below zero.
            // With places, 1214 drops to 910, 606, 302 and -2, and the fifth begins a new row.
            left -= picture.Layout.SizeDelta.X + spacing;
        }

        return page;
    }
}
