using System.Diagnostics.CodeAnalysis;

namespace Kestova.Purchasing;

/// <summary>Makes one product for each lot of the features, and finds both by the lot's id.</summary>
public static class LotsManager
{
    const string PlaceholderId = "default";

    static readonly Dictionary<string, IProduct> productsByLotId = [];
    static readonly Dictionary<string, ILot> lotsByLotId = [];

    public interface IFeatureLotsProvider
    {
        bool TryGetLots([NotNullWhen(true)] out List<ILot>? lots);
    }

    /// <summary>Returns the new products. Features call <see cref="PurchaserInitializer.AddLots"/>, which also puts them on sale.</summary>
    public static IReadOnlyCollection<IProduct> Initialize(params IFeatureLotsProvider[] providers)
    {
        var added = new List<IProduct>();
        foreach (var provider in providers)
        {
            // Select is lazy, so AddRange runs Register lot by lot: of two lots with the same id
            // in one list, the second already meets the first and is refused. OfType then skips
            // the nulls of refused lots.
            if (provider.TryGetLots(out var lots)) added.AddRange(lots.Select(Register).OfType<IProduct>());
            else Log.Warning($"Could not get lots from lots provider {provider}");
        }

        return added;
    }

    /// <summary>An unknown id is logged and gives a product that can't be bought.</summary>
    public static IProduct GetProductByLotId(string lotId)
    {
        if (TryGetProduct(lotId, out var product)) return product;

        Log.Error($"Could not find corresponding product for it {lotId}");
        return new ConsumableLot("", PlaceholderId, null);
    }

    public static bool TryGetProduct(string lotId, [NotNullWhen(true)] out IProduct? product) =>
        productsByLotId.TryGetValue(lotId, out product);

    /// <summary>An unknown id is logged and gives an empty lot.</summary>
    public static ILot LotByLotId(string lotId)
    {
        if (lotsByLotId.TryGetValue(lotId, out var lot)) return lot;

        Log.Error($"Could not find corresponding lot for it {lotId}");
        return new Lot(PlaceholderId, "", null);
    }

    /// <summary>
    /// A live view of the dictionary and not a copy: registering a new id while a caller enumerates
    /// it makes that enumeration throw.
    /// </summary>
    public static IReadOnlyCollection<IProduct> GetRegisteredProducts() => productsByLotId.Values;

    public static void OverrideProduct(string? lotId, IProduct? product, ILot? lot)
    {
        if (string.IsNullOrEmpty(lotId) || product is null) return;

        productsByLotId[lotId] = product;
        // A null lot leaves whatever lot is already stored under the id.
        if (lot is not null) lotsByLotId[lotId] = lot;
    }

    public static void ResetAll()
    {
        productsByLotId.Clear();
        lotsByLotId.Clear();
    }

    static IProduct? Register(ILot lot)
    {
        if (FindFault(lot) is { } fault)
        {
            Log.Error(fault);
            return null;
        }

        lotsByLotId[lot.lotId] = lot;
        return productsByLotId[lot.lotId] = lot.iapId == IAPNoAds.PRODUCT_ID ? new IAPNoAds(lot) : new ConsumableLot(lot);
    }

    static string? FindFault(ILot lot)
    {
        // The id comes first, because ContainsKey throws on null and the other messages quote it.
        if (string.IsNullOrEmpty(lot.lotId)) return "Lot has null ID";
        if (!lot.isValidProduct) return $"Lot is not valid: {lot.lotId}";
        return productsByLotId.ContainsKey(lot.lotId) ? $"Init. Lot already exists: {lot.lotId}" : null;
    }
}
