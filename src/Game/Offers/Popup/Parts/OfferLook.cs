/*
 * Holds one fixed palette for each offer style and turns its two seed colours into finished panel
 * surfaces. The surfaces are computed properties that start from a shared style or from each other
 * and mix Accent or Sky towards white or black, so a change to one seed moves every shade taken
 * from it. OfferBanner stacks Backdrop, the pictures and Rim, while the slots borrow Highlight for
 * the card that should stand out.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>The face of a style: the colours of its ribbon and banner, its pictures, and the villager who brings it.</summary>
public sealed record OfferLook(Color Accent, Color Sky, string Art, string Host, string Badge)
{
    public static readonly OfferLook Basket = new("#EF5B3B", "#FFB84D", "offer basket", "granny", "offer basket badge");
    public static readonly OfferLook Treasure = new("#8E5BE0", "#A98BFF", "offer treasure", "fisherwoman", "great offer");
    public static readonly OfferLook Painter = new("#1FA7A0", "#5FD3D0", "offer painting", "painter", "🎨");
    public static readonly OfferLook Bakery = new("#D9772B", "#FFA46B", "offer bakery", "baker", "🥐");
    public static readonly OfferLook Garden = new("#4CA82A", "#8FD86A", "offer garden", "gardener", "🌻");
    public static readonly OfferLook Market = new("#E0447A", "#FF94B5", "offer market", "farmer", "🛍️");
    public static readonly OfferLook Present = new("#2E8BE0", "#6CC0FF", "offer presents", "dairymaid", "offer");
    public static readonly OfferLook Quiet = new("#4A6FD8", "#86B6FF", "offer quiet", "grandpa", "no ads");
    public static readonly OfferLook Errands = new("#1E9BC8", "#62D0F0", "offer errands", "miller", "free gems");
    public static readonly OfferLook Fair = new("#B24BD0", "#DC8FF2", "offer fair", "fiddler", "wheel token");
    public static readonly OfferLook Ford = new("#2E9BD8", "#74CCF5", "offer ford", "ferryman", "🛶");
    public static readonly OfferLook Welcome = new("#F0683C", "#7CCBFF", "offer welcome", "girl", "🎈");

    public PanelStyle Ribbon => Surfaces.Ribbon with { Top = Lighter(Accent, 0.35f), Bottom = Accent, Edge = Darker(Accent, 0.35f) };

    /// <summary>
    /// The banner's mask takes its corner from here, so the scene is cut to the same curve as the
    /// panel behind it.
    /// </summary>
    public PanelStyle Backdrop => new() { Top = Sky, Bottom = Lighter(Sky, 0.65f), Corner = Surfaces.Card.Corner };

    /// <summary>
    /// Its fill is clear because the banner adds it after the scene: only the 6 wide border may
    /// show. Starting from Backdrop keeps the corners equal.
    /// </summary>
    public PanelStyle Rim => Backdrop with { Top = Color.Clear, Bottom = Color.Clear, Border = Darker(Sky, 0.15f), BorderWidth = 6 };

    /// <summary>A card in the banner's colour, for the slot that should catch the eye.</summary>
    public PanelStyle Highlight =>
        Surfaces.Card with { Top = Lighter(Sky, 0.88f), Bottom = Lighter(Sky, 0.6f), Border = Lighter(Accent, 0.3f), Edge = Darker(Accent, 0.1f) };

    /// <summary>
    /// A share of 0 keeps the colour and 1 gives white: at 0.65 a channel of 77 becomes 77 + 0.65 *
    /// 178, about 193.
    /// </summary>
    static Color Lighter(Color color, float share) => Color.Lerp(color, Color.White, share);

    static Color Darker(Color color, float share) => Color.Lerp(color, Color.Black, share);
}
