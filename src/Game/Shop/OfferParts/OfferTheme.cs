/*
 * Gives each occasion its colours and picture names, and derives from them the panel styles that
 * offers are painted with. Ribbon uses the three colours as they are. Card mixes Top with white,
 * 85% at the upper end and 55% at the lower, so a channel of 0.6 becomes 0.94 and 0.82; it takes
 * Bottom, not Edge, for its edge.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>The colour, the host and the pictures by which an occasion is recognised in all offers.</summary>
/// <param name="GreatPicture">For the occasion's biggest offer.</param>
public sealed record OfferTheme(Color Top, Color Bottom, Color Edge, string Host, string Picture, string GreatPicture)
{
    /// <summary>
    /// Shared by the offers and not changeable after creation; a variation made using "with" is a
    /// copy. The arguments go by position, and the last three must be names that a Picture can
    /// show, as OfferCards draws the host that way too.
    /// </summary>
    public static readonly OfferTheme
        Basic = new("#FF9D6E", "#EF5B3B", "#A8321A", "baker", "offer", "great offer"),
        Welcome = new("#9BE15A", "#57B62E", "#3B8A1C", "granny", "picnic chest", "picnic chest open"),
        Premium = new("#C9A0FF", "#8B55DB", "#5A2F9E", "miller", "purchase chest", "purchase chest open"),
        Gems = new("#7CCBFF", "#2E8BE0", "#1B5FA8", "smith", "shop gems 2", "shop gems 5"),
        Energy = new("#FFC95C", "#F59A1B", "#B8650A", "ferryman", "shop energy 1", "shop energy 3"),
        Album = new("#7FE0D2", "#2BAE9E", "#17776C", "painter", "album chest", "album chest open"),
        NewYear = new("#8FB8FF", "#4569D6", "#27408F", "grandpa", "new year offer", "great new year offer"),
        Valentine = new("#FFA3BE", "#EE5586", "#A82652", "fiddler", "valentine offer", "great valentine offer"),
        Shamrock = new("#7BDB86", "#2C9F4B", "#1A6B31", "farmer", "shamrock offer", "great shamrock offer"),
        Easter = new("#E0B8FF", "#B070E0", "#74409E", "girl", "🐣", "🐰"),
        Halloween = new("#FFB04F", "#E8701A", "#5C2D73", "boy", "👻", "🎃"),
        Spring = new("#FFC2D9", "#F283B0", "#B04675", "gardener", "🌷", "🌸"),
        Earth = new("#86D9E8", "#35A0B8", "#1D6A7D", "fisherwoman", "earth offer", "great earth offer"),
        Mother = new("#FFB5A3", "#F07862", "#AD4231", "dairymaid", "mother offer", "great mother offer"),
        Harvest = new("#E8B069", "#BF7429", "#7D4612", "cook", "🌽", "harvest offer"),
        BlackFriday = new("#8A8496", "#494354", "#26222E", "teacher", "🏷", "black friday offer"),
        CyberMonday = new("#72E3F2", "#5C6FE8", "#34359C", "smith", "🔌", "cyber monday offer");

    /// <summary>
    /// Copies the common ribbon style, so colouring one occasion leaves the others alone.
    /// </summary>
    public PanelStyle Ribbon => Surfaces.Ribbon with { Top = Top, Bottom = Bottom, Edge = Edge };

    /// <summary>Pale enough for dark text.</summary>
    public PanelStyle Card => Surfaces.Card with
    {
        Top = Color.Lerp(Top, Color.White, 0.85f),
        Bottom = Color.Lerp(Top, Color.White, 0.55f),
        Border = Top,
        Edge = Bottom,
        Shadow = 0,
    };
}
