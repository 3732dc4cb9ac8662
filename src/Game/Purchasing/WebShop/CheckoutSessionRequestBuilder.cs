/*
 * Turns a product, the remote config and the player's id on the game server into the JSON request
 * for a checkout. Build fills in whatever the config leaves out, and GetItemsText adds the goods
 * as text.
 */
namespace Kestova.Purchasing;

/// <summary>Writes the request from which the game server makes a checkout page.</summary>
static class CheckoutSessionRequestBuilder
{
    public static string Build(IProduct product, AppchargeRemoteConfig config, string backendId)
    {
        var description = config.descriptions?.GetValueOrDefault(product.storeProductId) ?? $"Item {product.storeProductId}";
        // The remote icon wins over the one in the settings; with neither, assetUrl is empty.
        var icon = config.defaultIconUrl is { Length: > 0 } own ? own : Outside.Services.Settings.WebShop.DefaultIcon?.AbsoluteUri ?? "";
        // The price is sent in hundredths and rounded before the cast, which alone would drop the
        // fraction: 4.99 gives 499, and 0.999 gives 100.
        var request = new
        {
            productSku = product.id,
            priceInCents = (int)Math.Round(product.priceNum * 100),
            product.currency,
            customerId = UserIdentifiers.userId,
            offerName = string.IsNullOrEmpty(config.checkoutTitle) ? "Cobble Ford" : config.checkoutTitle,
            offerDescription = description,
            items = new[] { new { name = description, sku = product.id, assetUrl = icon, quantity = 1, quantityDisplay = "1" } },
            productAddData = GetItemsText(product),

            // The web shop knows only the two phone platforms.
            sessionMetadata = new { backendId, platform = "Android" },
        };
        return JsonUtil.Serialize(request, JsonUtil.SerializerMode.Default);
    }

    static string GetItemsText(IProduct product)
    {
        // A product that matches neither case has no packs, so its productAddData is empty.
        var packs = product switch
        {
            ConsumableObsolete { debtData: { } debt } => debt.GetRewardsList(),
            ConsumableLot lot => lot.GetItemPacks(),
            _ => [],
        };
        return string.Concat(packs.Select(static pack => $"{pack.GetJsonObject()}, "));
    }
}
