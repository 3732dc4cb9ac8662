/*
 * Defines the JSON that YookassaApiClient exchanges with YooKassa, with one set of serializer
 * options for both directions. The client builds a PaymentRequest with its receipt and reads each
 * answer as a PaymentResponse. Amount and Confirmation serve both: a request fills the return URL,
 * an answer can bring the confirmation URL.
 */
using System.Globalization;
using System.Text.Json;

namespace Kestova.Services;

/// <summary>The records of YooKassa's API. Their members travel in snake case and in this order.</summary>
public static class YookassaRecords
{
    /// <summary>
    /// ReturnUrl travels as "return_url". Empty strings aren't left out, so a request also carries
    /// an empty "confirmation_url".
    /// </summary>
    internal static readonly JsonSerializerOptions Json = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };

    public sealed record Amount(string Value, string Currency)
    {
        /// <summary>
        /// The invariant culture keeps the decimal point: 4.5 becomes "4.50", not "4,50".
        /// </summary>
        public static Amount Of(double price, string currency) => new(price.ToString("F2", CultureInfo.InvariantCulture), currency);
    }

    public sealed record Confirmation(string Type = "", string ReturnUrl = "", string ConfirmationUrl = "");

    public sealed record PaymentRequest(Amount Amount, Receipt Receipt, Confirmation Confirmation, bool Capture, string Description);

    public sealed record Receipt(string Type, ReceiptCustomer Customer, ReceiptItem[] Items, bool Send, ReceiptSettlement[] Settlements);

    public sealed record ReceiptCustomer(string Email);

    public sealed record ReceiptItem(string Description, Amount Amount, int VatCode, int Quantity, string PaymentSubject, string PaymentMode);

    public sealed record ReceiptSettlement(string Type, Amount Amount);

    public sealed record Recipient(string AccountId = "", string GatewayId = "");

    public sealed record PaymentMethod(string Type = "", string Id = "", bool Saved = false);

    public sealed record PaymentResponse
    {
        public const string Pending = "pending", WaitingForCapture = "waiting_for_capture", Canceled = "canceled", Succeeded = "succeeded";

        /// <summary>
        /// Members that an answer lacks keep these defaults; the empty Id is what the client's
        /// Parse recognises as no payment.
        /// </summary>
        public string Id { get; init; } = "";
        public string Status { get; init; } = "";
        public Amount? Amount { get; init; }
        public Recipient? Recipient { get; init; }
        public PaymentMethod? PaymentMethod { get; init; }
        public string CreatedAt { get; init; } = "";
        public Confirmation? Confirmation { get; init; }
        public bool Test { get; init; }
        public bool Paid { get; init; }
        public bool Refundable { get; init; }

        /// <summary>
        /// Replaces the record's generated text with JSON that has the API's own names.
        /// </summary>
        public override string ToString() => JsonSerializer.Serialize(this, Json);
    }
}
