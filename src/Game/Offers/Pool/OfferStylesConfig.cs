using System.Diagnostics.CodeAnalysis;

namespace Kestova.Game.Offers;

/// <summary>A look in which offers can be shown.</summary>
public sealed record StyleTemplate(string styleId, OfferStyleRules Rules);

/// <summary>The styles that offers may name.</summary>
public static class OfferStylesConfig
{
    static readonly StyleTemplate[] styleTemplates = [new("big_art_v1", new(Slots: 1, Elements: 3, Texts: 2) { Availability = [1] })];

    public static bool TryGetTemplate(string styleId, [NotNullWhen(true)] out StyleTemplate? template) =>
        (template = Array.Find(styleTemplates, style => style.styleId == styleId)) is not null;
}
