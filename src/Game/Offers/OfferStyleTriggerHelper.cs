namespace Kestova.Game.Offers;

/// <summary>Tells the QA tools which styles the pool uses.</summary>
public static class OfferStyleTriggerHelper
{
    public static string[] GetStyleIds() => [.. OfferPoolConfig.Current.Select(static offer => offer.styleId).Distinct()];
}
