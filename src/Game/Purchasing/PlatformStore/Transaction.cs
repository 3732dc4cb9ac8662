using System.Globalization;

namespace Kestova.Purchasing;

/// <summary>A purchase that was sent to the platform's store: which product it was for, and what that held at the time.</summary>
public sealed class Transaction
{
    public string productId = "";
    public string storeId = "";
    public string? snapshot;
    public DateTime time;
    public string? transactionId;
    public string? receipt;
    public string? lotId;
    public string? lotName;
    public string? lotType;

    public Transaction() { }

    public Transaction(IProduct product)
    {
        (productId, storeId, snapshot, time) = (product.id, product.storeProductId, product.snapshot, Stage.Current.Clock.UtcNow);
        (lotId, lotName, lotType) = (Label("lot_id"), Label("lot_name"), Label("lot_type"));

        string? Label(string key) => product.OptionalAnalyticsData.GetValueOrDefault(key)?.ToString();
    }

    /// <summary>Gives a product its analytics labels back after a restart.</summary>
    public void RestoreAnalytics(IProduct product)
    {
        if (product.OptionalAnalyticsData.Count > 0) return;

        (string Key, string? Text)[] labels = [("lot_id", lotId), ("lot_name", lotName), ("lot_type", lotType)];
        var known = labels.Where(static label => !string.IsNullOrEmpty(label.Text));
        product.FillAnalyticData(known.ToDictionary(static label => label.Key, static object (label) => label.Text!));
    }

    public override string ToString() => $"{time.ToString("t", CultureInfo.InvariantCulture)} {storeId} {productId}";
}
