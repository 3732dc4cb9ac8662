using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>The remote catalogue of all offers, without those that can't be shown. It is read once for each start.</summary>
public sealed class OfferPoolConfig : List<Offer>, LotsManager.IFeatureLotsProvider
{
    const string Key = "offer_system_pool";

    readonly HashSet<string> reportedMissing = [];

    /// <summary>Empty until the loader has read it.</summary>
    public static OfferPoolConfig Current { get => field ??= []; private set; }

    /// <summary>Reads the pool and puts its slots on sale.</summary>
    public static void Load()
    {
        Current = Get();
        if (Current.TryGetLots(out _)) PurchaserInitializer.AddLots(Current);

        // The stores must also be asked for the prices that are only shown, struck through.
        var oldPrices = Current.SelectMany(static offer => offer.slots).Select(static slot => slot.discountedIap);
        PurchaserInitializer.AddProducts(
            oldPrices.Where(static id => !string.IsNullOrEmpty(id)).Distinct().Select(static id => new ProductMock(id!, owner: nameof(Offer))));
    }

    public static void ResetAll() => Current = null!;

    /// <summary>Each offer that is left out gets one line in the log.</summary>
    public static OfferPoolConfig Get()
    {
        var pool = new OfferPoolConfig();
        foreach (var offer in (FlexValues.GetObject<Offer[]>(Key) ?? []).Reverse())
        {
            if (FindFault(offer) is { } fault)
            {
                DebugEx.LogException(LogModule.Offers, new OfferValidationException($"{fault}. The offer '{offer.id}' is left out."));
                continue;
            }

            pool.Insert(0, offer);
            EventOffering.SendConfigDelivered(offer.groupId, offer.id);
        }

        return pool;
    }

    public Offer? GetOfferById(string? id) => Find(offer => offer.id == id);

    public bool IsOfferFullyPurchased(string id) => GetOfferById(id) is { IsFullyPurchased: true };

    /// <summary>Whether the offer and its pictures are there. Asking starts the download of a missing asset pack.</summary>
    public bool IsOfferAvailable(string id)
    {
        if (GetOfferById(id) is not { } offer) return false;
        if (offer.remoteAssetPackId is not { Length: > 0 } pack || RemoteAssetStorage.HasTexture(pack, OfferPictures.Art)) return true;
        if (reportedMissing.Add(id))
        {
            DebugEx.LogWarning(
                LogModule.Offers, $"The offer '{id}' is left out until the asset pack '{pack}' is there with its picture '{OfferPictures.Art}'.");
        }

        RemoteAssetStorage.LoadAttempt(pack);
        return false;
    }

    /// <summary>The slots that a store sells.</summary>
    public bool TryGetLots([NotNullWhen(true)] out List<ILot>? lots) =>
        (lots = [.. this.SelectMany(static offer => offer.slots).Where(static slot => slot.isValidProduct)]).Count > 0;

    /// <summary>Nobody should pay for nothing, or for something that this version of the game doesn't know.</summary>
    internal static bool IsValid(Slot? slot) =>
        slot is not null && slot.Check() && ResourcePrice.IsSupported(slot.GetAltPrice()) && slot.GetUnits().Count == slot.items!.Length
        && (slot.iap == IAPNoAds.PRODUCT_ID || slot.GetUnits().Any(static unit => unit.value > 0)) && !slot.GetUnits().Any(IsUnknown);

    static bool IsUnknown(LotUnit unit) => unit is LotUnitRewardedVideo || new ItemPack(unit).Kind is RewardType.Unknown;

    static string? FindFault(Offer offer)
    {
        if (!OfferStylesConfig.TryGetTemplate(offer.styleId, out var style)) return $"Offer style {offer.styleId} is not supported";
        if (offer.slots is null || !offer.slots.All(IsValid))
        {
            var unknown = (offer.slots ?? []).SelectMany(static slot => slot?.GetUnits() ?? []).FirstOrDefault(IsUnknown);
            return $"Offer has not valid slots {offer.id}" + (unknown is null ? "" : $": '{unknown.id}' can't be sold");
        }

        return style.Rules.FindFault(offer);
    }
}

/// <summary>Describes a fault in the remote pool. It is logged, never thrown.</summary>
public sealed class OfferValidationException(string message) : Exception(message);
