/*
 * Describes one bundle as the remote config gives it and turns its style names into the looks that
 * its card uses. Header, back and character names that aren't known are logged and replaced, so a
 * mistyped config still yields a complete card. A badge is optional, so an unknown badge name
 * gives null without a log entry.
 */
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>A bundle in the shop.</summary>
/// <param name="name">The key of its title.</param>
/// <param name="gems">One entry for each episode, like <paramref name="items"/>.</param>
/// <param name="iap">The store id of its product.</param>
public sealed record PackedShopOffer(
    string id = "", string name = "", int[]? gems = null, ItemPack[][]? items = null, string header = "", string back = "",
    string character = "", string iap = "", string badge = "", string badgeLabel = "", bool oneTime = false)
{
    /// <summary>
    /// The "starter" entry has to stay, because GetHeaderStyle reads it by key as its fallback.
    /// </summary>
    static readonly Dictionary<string, PanelStyle> headers = new()
    {
        ["starter"] = OfferTheme.Welcome.Ribbon,
        ["wooden"] = Surfaces.Ribbon with { Top = "#CF9E66", Bottom = "#9C6633", Edge = "#633C17" },
        ["bronze"] = Surfaces.Ribbon with { Top = "#F2AE7E", Bottom = "#C96F38", Edge = "#853F17" },
        ["silver"] = Surfaces.Ribbon with { Top = "#DCE3EB", Bottom = "#97A5B8", Edge = "#56637A" },
        ["golden"] = OfferTheme.Energy.Ribbon,
        ["diamond"] = OfferTheme.Gems.Ribbon,
        ["ruby"] = Surfaces.Ribbon with { Top = "#FF7D92", Bottom = "#D42449", Edge = "#870F2B" },
    };

    /// <summary>
    /// The first name is the fallback for an unknown character, so the order matters there.
    /// </summary>
    static readonly string[] characters =
        ["mascot_sunglasses", "mascot_wooden", "mascot_bronze", "mascot_silver", "mascot_golden", "mascot_diamond", "mascot_ruby"];

    /// <summary>
    /// A repeatable bundle is available at any time; a one-time bundle only until its id, not its
    /// store id, is recorded as bought.
    /// </summary>
    public bool IsAvailable() => !oneTime || !IAPPackedShopOffer.WasBought(id);

    /// <summary>
    /// Config data can hold null despite the declared type, and a dictionary lookup throws on a
    /// null key, hence the empty string.
    /// </summary>
    public PanelStyle GetHeaderStyle() => headers.GetValueOrDefault(header ?? "") ?? NotFound("Header", header, headers["starter"]);

    public OfferTheme GetBackStyle() => back switch
    {
        "purple" => OfferTheme.Premium,
        "pink" => OfferTheme.Valentine,
        _ => NotFound("Back", back, OfferTheme.Valentine),
    };

    /// <summary>The name of its picture.</summary>
    public string GetCharacterStyle() => characters.Contains(character) ? character : NotFound("Character", character, characters[0]);

    public PanelStyle? GetBadgeStyle() => badge switch
    {
        "best" => Surfaces.Close,
        "popular" => Surfaces.Other,
        _ => null,
    };

    static T NotFound<T>(string part, string? text, T instead)
    {
        DebugEx.LogError(LogModule.Offers, $"{part} style not found:{text}");
        return instead;
    }
}

public sealed record PackedShopOfferConfig(PackedShopOffer[]? offers = null);
