/*
 * Maps each slot style to a fixed description of its drawing: shape, theme, picture and optional
 * extras. UIFomoSlot looks a style up through Of and builds the node from the result, while
 * UIFomoOfferPopup reads the same looks to decide on the description line, the countdown and the
 * ribbon's theme. The looks say only what a style permits; the slot's own data can still leave a
 * discount, an old price or a stock line out.
 */
using static Kestova.Game.Shop.FomoSlot.Style;
using static Kestova.Game.Shop.FomoSlotShape;
using static Kestova.Game.Shop.FomoSlotStock;
using static Kestova.Game.Shop.OfferTheme;

namespace Kestova.Game.Shop;

/// <summary>How the slots of one style are drawn.</summary>
/// <param name="OwnPicture">None for the theme's.</param>
public sealed record FomoSlotLook(FomoSlotShape Shape, OfferTheme Theme, string? OwnPicture = null)
{
    /// <summary>
    /// This text takes two arguments, the opening and closing colour tags, which UIFomoSlot
    /// supplies only for this key. It also counts as replacing the popup's description, unlike the
    /// other tip texts.
    /// </summary>
    public const string AlbumTip = "ui_album_offer_tip_description";

    /// <summary>
    /// A style without a row here is not drawn: UIFomoSlot logs a warning and the offer popup
    /// ignores it when it reads the looks. An initializer with a repeated key overwrites silently,
    /// so a style listed twice would take its last row.
    /// </summary>
    static readonly Dictionary<FomoSlot.Style, FomoSlotLook> looks = new()
    {
        [slot_gems] = new(Wide, Gems, "shop gems 4"),
        [slot_gems_energy] = new(Wide, Gems, "gems and energy"),
        [slot_gems_narrow] = new(Narrow, Gems, "shop gems 2"),
        [slot_gems_energy_upsale] = new(Wide, Premium, "gems and energy") { HasDiscount = true, HasOldPrice = true },
        [slot_new_year_small] = new(Narrow, NewYear),
        [slot_new_year_big] = new(Wide, NewYear),
        [slot_new_year_tip] = new(Tip, NewYear, "❄") { Text = "fomo_tip_boosters" },
        [slot_valentine_day_small] = new(Narrow, Valentine),
        [slot_valentine_day_big] = new(Wide, Valentine),
        [slot_valentine_day_tip] = new(Tip, Valentine, "💌") { Text = "fomo_tip_boosters" },
        [slot_shamrock_day_small] = new(Narrow, Shamrock),
        [slot_shamrock_day_big] = new(Wide, Shamrock),
        [slot_shamrock_day_tip] = new(Tip, Shamrock, "🌈") { Text = "fomo_tip_boosters" },
        [slot_easter_day_small] = new(Narrow, Easter),
        [slot_easter_day_big] = new(Wide, Easter),
        [slot_easter_day_tip] = new(Tip, Easter, "🥚") { Text = "fomo_tip_boosters" },
        [slot_p1_energy_0] = new(Narrow, Energy, "energy") { HasDiscount = true },
        [slot_p1_energy_1] = new(Narrow, Energy, "en2") { HasDiscount = true },
        [slot_p1_energy_2] = new(Wide, Energy, "shop energy 2") { HasDiscount = true },
        [slot_p1_energy_3] = new(Wide, Energy, "shop energy 3") { HasDiscount = true },
        [slot_p1_energy_tip] = new(Tip, Energy, "💡") { Text = "fomo_tip_energy" },
        [slot_p1_out_of_energy_0] = new(Narrow, Energy, "en2"),
        [slot_p1_out_of_energy_1] = new(Narrow, Premium, "shop energy 2"),
        [slot_album_chest_main] = new(Wide, Album) { Stock = OfOffer, HasTimer = true },
        [slot_album_chest_tip] = new(Tip, Album, "📷") { Text = AlbumTip },
        [slot_thanksgiving_big] = new(Grand, Harvest) { HasDiscount = true, Stock = OfOffer },
        [slot_black_friday_big] = new(Wide, BlackFriday, "black friday offer") { HasDiscount = true, Stock = OfSlot },
        [slot_black_friday_small] = new(Narrow, BlackFriday) { HasDiscount = true, Stock = OfSlot },
        [slot_blackfriday_tip] = new(Tip, BlackFriday),
        [slot_cyber_monday_big] = new(Wide, CyberMonday, "cyber monday offer") { HasDiscount = true, Stock = OfSlot },
        [slot_cyber_monday_small] = new(Narrow, CyberMonday) { HasDiscount = true, Stock = OfSlot },
        [slot_cybermonday_tip] = new(Tip, CyberMonday),
        [slot_new_year_common_big] = new(Wide, NewYear, "🎉") { HasDiscount = true, Stock = OfSlot },
        [slot_new_year_common_small] = new(Narrow, NewYear, "⛄") { HasDiscount = true, Stock = OfSlot },
        [slot_new_year_common_tip] = new(Tip, NewYear),
        [slot_new_year_super_big] = new(Grand, NewYear) { HasDiscount = true, Stock = OfOffer },
        [slot_album_offer_big] = new(Wide, Album, "album chest open"),
        [slot_album_offer_small_1] = new(Narrow, Album, "🖼"),
        [slot_album_offer_small_2] = new(Narrow, Album, "📷"),
        [slot_album_offer_small_3] = new(Narrow, Album, "📸"),
        [slot_album_offer_super_big] = new(Grand, Album) { Stock = OfOffer },
        [slot_valentine_common_big] = new(Wide, Valentine) { HasDiscount = true, Stock = OfSlot },
        [slot_valentine_common_small] = new(Narrow, Valentine) { HasDiscount = true, Stock = OfSlot },
        [slot_valentine_super_big] = new(Grand, Valentine) { HasDiscount = true, Stock = OfOffer },
        [slot_ss_common_big] = new(Wide, Spring) { HasDiscount = true, Stock = OfSlot },
        [slot_ss_common_small] = new(Narrow, Spring) { HasDiscount = true, Stock = OfSlot },
        [slot_ss_super_big] = new(Grand, Spring) { HasDiscount = true, Stock = OfOffer },
        [slot_shamrock_common_big] = new(Wide, Shamrock) { HasDiscount = true, Stock = OfSlot },
        [slot_shamrock_common_small] = new(Narrow, Shamrock) { HasDiscount = true, Stock = OfSlot },
        [slot_shamrock_super_big] = new(Grand, Shamrock) { HasDiscount = true, Stock = OfOffer },
        [slot_earth_common_big] = new(Wide, Earth) { HasDiscount = true, Stock = OfSlot },
        [slot_earth_common_small] = new(Narrow, Earth) { HasDiscount = true, Stock = OfSlot },
        [slot_earth_super_big] = new(Grand, Earth) { HasDiscount = true, Stock = OfOffer },
        [slot_mother_common_big] = new(Wide, Mother) { HasDiscount = true, Stock = OfSlot },
        [slot_mother_common_small] = new(Narrow, Mother) { HasDiscount = true, Stock = OfSlot },
        [slot_mother_super_big] = new(Grand, Mother) { HasDiscount = true, Stock = OfOffer },
    };

    /// <summary>
    /// The row's own picture wins, then the theme's by shape. For example, slot_gems gives "shop
    /// gems 4", slot_new_year_big gives the theme's Picture, and slot_new_year_super_big, being
    /// Grand, gives its GreatPicture.
    /// </summary>
    public string Picture => OwnPicture ?? (Shape is Grand ? Theme.GreatPicture : Theme.Picture);

    /// <summary>
    /// Permits the discount tag; a slot whose badge type is off still goes without it.
    /// </summary>
    public bool HasDiscount { get; init; }

    /// <summary>
    /// Shows the price of the slot's productDiscount struck through, if there is one and no stock
    /// line takes its place. It also selects the wording of the discount tag.
    /// </summary>
    public bool HasOldPrice { get; init; }

    /// <summary>Whether it counts down to the end of the campaign.</summary>
    public bool HasTimer { get; init; }

    /// <summary>
    /// Rows that don't set this get Hidden, the enum's zero value.
    /// </summary>
    public FomoSlotStock Stock { get; init; }

    /// <summary>The key of a tip's text; without one it shows the offer's description.</summary>
    public string? Text { get; init; }

    /// <summary>Whether the popup leaves out its own line with the description.</summary>
    public bool ReplacesDescription => Shape is Tip && Text is (null or AlbumTip);

    /// <summary>
    /// Returns null for a style that has no row, so callers must handle that case.
    /// </summary>
    public static FomoSlotLook? Of(FomoSlot.Style style) => looks.GetValueOrDefault(style);
}

/// <summary>
/// UIFomoSlot handles Tip before it looks at the product, and draws a shape other than Narrow or
/// Wide as Grand. A new shape therefore needs its own case there.
/// </summary>
public enum FomoSlotShape
{
    Narrow,
    Wide,
    Grand,
    /// <summary>
    /// Text beside a picture, with nothing to buy, so its slot needs no product.
    /// </summary>
    Tip,
}

/// <summary>Which purchases a slot says are left.</summary>
public enum FomoSlotStock
{
    /// <summary>
    /// Must stay first, since looks that name no stock rely on it as the default.
    /// </summary>
    Hidden,
    /// <summary>
    /// Counted for the single slot; at zero left, the buy button gives way to the "purchased"
    /// label.
    /// </summary>
    OfSlot,
    /// <summary>
    /// Counted for the whole offer, so its slots share one number; it affects the note but not the
    /// button.
    /// </summary>
    OfOffer,
}
