namespace Kestova.Game.Offers;

/// <summary>What a style demands of an offer's data. It needs no view, so a wrong offer is left out before it has a badge.</summary>
/// <param name="Slots">Null where the style takes any number, or <see cref="Particular"/> checks it.</param>
/// <param name="Elements">The length of "optionalElements"; null where it doesn't matter.</param>
/// <param name="Texts">The length of "localisation"; null where it doesn't matter.</param>
public sealed record OfferStyleRules(int? Slots, int? Elements, int? Texts)
{
    /// <summary>Those of the ribbon and of the banner.</summary>
    const int UsualColors = 2;

    /// <summary>The optional elements that say how often a slot can still be bought, in the order of the slots.</summary>
    public int[] Availability { get; init; } = [];

    /// <summary>How many colours the offer must give at least. Without it, an offer gives the usual two or none.</summary>
    public Func<Offer, int>? RequiredColors { get; init; }

    /// <summary>Finds a fault that only this style knows.</summary>
    public Func<Offer, string?>? Particular { get; init; }

    public string? FindFault(Offer offer) => FindWrongCount(offer) ?? Particular?.Invoke(offer) ?? FindUnlimited(offer) ?? FindWrongColor(offer);

    public static string SlotCountFault(Offer offer) => $"Slot count validation failed; count: {offer.slots.Length}";

    string? FindWrongCount(Offer offer)
    {
        var (elements, texts) = (offer.optionalElements?.Length ?? 0, offer.localisation?.Length ?? 0);
        if (offer.slots.Length != (Slots ?? offer.slots.Length)) return SlotCountFault(offer);
        if (elements != (Elements ?? elements)) return $"optionalElements count expected to be {Elements}, but got {elements}";
        return texts != (Texts ?? texts) ? $"Amount of localization keys in the config is not equal to popup {offer.styleId}" : null;
    }

    string? FindUnlimited(Offer offer) => Availability.Zip(offer.slots)
        .Where(pair => offer.IsOptionalOn(pair.First) && pair.Second.limit < 1)
        .Select(static pair => $"Can't show availability to unlimited offer {pair.Second.id}")
        .FirstOrDefault();

    string? FindWrongColor(Offer offer)
    {
        var colors = offer.colors ?? [];
        var required = RequiredColors?.Invoke(offer);
        if (colors.Length < required) return "Colors array is null or has less elements than required";
        if (required is null && colors.Length is not (0 or UsualColors))
        {
            return $"Amount of colors in the config is not equal to popup {offer.styleId}";
        }

        return colors.Take(required ?? UsualColors).Where(static text => !Color.TryParse(text, out _))
            .Select(static text => $"Failed to parse color {text}").FirstOrDefault();
    }
}
