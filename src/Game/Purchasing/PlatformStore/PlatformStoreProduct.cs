/*
 * Builds a store record from a listing and, if there is one, an order. The constructor unpacks the
 * receipt layer by layer with Member, whose result for one layer is the input for the next.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestova.Services;

namespace Kestova.Purchasing;

/// <summary>The platform store's record of a product, or of an order of it.</summary>
public sealed class PlatformStoreProduct : StoreProduct
{
    public PlatformStoreProduct(StoreListing listing, StoreOrder? order = null)
        : base(PurchaserPlatform.STORE_MARKER, listing.Id, listing.Price, listing.Currency, listing.PriceText)
    {
        (localizedTitle, localizedDescription, availableToPurchase) = (listing.Title, listing.Description, listing.IsAvailable);
        (transactionId, receipt) = (order?.Id ?? "", order?.Receipt ?? listing.Receipt);

        // A receipt is three JSON texts inside each other.
        payload = Member(receipt, "Payload");
        (purchaseData, signature) = (Member(payload, "json"), Member(payload, "signature"));
        (originalTransactionId, purchaseToken) = (Member(purchaseData, "orderId"), Member(purchaseData, "purchaseToken"));
    }

    /// <summary>
    /// Gives an empty text for empty input, for JSON that isn't an object, for a missing member and
    /// for malformed JSON, which is also logged. An empty receipt thus leaves the fields taken from
    /// it empty.
    /// </summary>
    static string Member(string json, string name)
    {
        try
        {
            // ToString gives a JSON string without its quotes and escapes, so the nested text can
            // be parsed again.
            return json.Length > 0 && JsonNode.Parse(json) is JsonObject members ? members[name]?.ToString() ?? "" : "";
        }
        catch (JsonException exception)
        {
            DebugEx.LogError(LogModule.IAP, $"A receipt has no readable '{name}': {exception.Message}");
            return "";
        }
    }
}
