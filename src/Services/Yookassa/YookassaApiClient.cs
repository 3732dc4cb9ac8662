/*
 * Builds payment requests, sends them to YooKassa with the shop's login and turns the answers into
 * PaymentResponse records. The public calls choose the address, the body and the number of
 * retries; Send runs the attempts, Describe makes the web request and Parse rejects answers that
 * hold no payment. Checking and capturing are repeated when there is no connection, creating and
 * cancelling are not. No payment is remembered between calls, so the caller has to keep the
 * transaction id.
 */
using System.Text;
using System.Text.Json;
using static Kestova.Services.YookassaRecords;

namespace Kestova.Services;

/// <summary>
/// The payments of YooKassa's API, version 3. A request that fails ends with an <see cref="IOException"/>. Neither the key nor a
/// request's body, which holds the buyer's e-mail address, is logged.
/// </summary>
public sealed class YookassaApiClient(Uri host, YookassaAccount account, int vatCode)
{
    const int DEFAULT_VAT = 1, MAX_RETRY_ATTEMPTS = 3, RetrySeconds = 5, TimeLimitSeconds = 30;

    /// <summary>
    /// A host without a path ends in a slash as an absolute URI, so the trimming avoids a double
    /// slash before "v3".
    /// </summary>
    string Payments => $"{host.AbsoluteUri.TrimEnd('/')}/v3/payments";

    public PaymentRequest GeneratePaymentRequest(string description, Amount amount, string returnUrl, bool capture, string userEmail)
    {
        // A VAT code below 1, such as an unset 0, is raised to 1. The single item of quantity 1
        // and the settlement both carry the full amount, so the receipt's sums agree with the
        // payment.
        var item = new ReceiptItem(description, amount, Math.Max(vatCode, DEFAULT_VAT), 1, "commodity", "full_prepayment");
        var receipt = new Receipt("payment", new(userEmail), [item], Send: true, [new("cashless", amount)]);
        return new(amount, receipt, new("redirect", returnUrl), capture, description);
    }

    /// <summary>Creates a payment. It is never repeated, since that could create a second one.</summary>
    public async Task<PaymentResponse> SendPurchaseRequest(PaymentRequest request) =>
        Parse(await Send(Payments, JsonSerializer.Serialize(request, Json), retries: 0));

    public async Task<PaymentResponse> CheckPaymentStatus(string transactionId) =>
        Parse(await Send(AddressOf(transactionId), null, MAX_RETRY_ATTEMPTS));

    public async Task<PaymentResponse> CapturePayment(PaymentRequest request, string transactionId) =>
        Parse(await Send($"{AddressOf(transactionId)}/capture", JsonSerializer.Serialize(request, Json), MAX_RETRY_ATTEMPTS));

    /// <summary>
    /// The answer's text is dropped without parsing; returning without an exception is the sign of
    /// success.
    /// </summary>
    public async Task CancelPayment(string transactionId) => await Send($"{AddressOf(transactionId)}/cancel", "{}", retries: 0);

    /// <summary>The id comes from outside, so it mustn't be able to change the path.</summary>
    string AddressOf(string transactionId) =>
        transactionId.Trim('.').Length > 0 ? $"{Payments}/{Uri.EscapeDataString(transactionId)}" : throw new IOException(
            "Transaction ID is null or empty");

    async Task<string> Send(string address, string? body, int retries)
    {
        for (var attempt = 0; ; attempt++)
        {
            var reply = await Stage.Current.Web.Send(Describe(address, body));
            if (reply.IsSuccess) return reply.Text;
            // Only a missing connection is worth another attempt. Any other failure ends the call
            // at once, and the reply's text passes through Secrets.Hide before it enters the
            // message.
            if (reply.Outcome is not WebOutcome.NoConnection)
            {
                throw new IOException($"Error: {reply.Error}\nResponse: {Secrets.Hide(reply.Text)}");
            }
            // The count excludes the first attempt. With 3 retries, attempts 0 to 2 are followed
            // by a wait and attempt 3 throws, which makes four requests; with 0, the first lost
            // connection throws.
            if (attempt == retries) throw new IOException($"Connection error: {reply.Error}{(retries > 0 ? "\nMax attempts reached" : "")}");

            await NetworkDelay.For(RetrySeconds);
        }
    }

    WebRequest Describe(string address, string? body)
    {
        var login = Encoding.UTF8.GetBytes($"{account.ShopId}:{account.SecretKey.Value}");
        var authorization = ("Authorization", $"Basic {Convert.ToBase64String(login)}");
        // A null body selects GET, which is why CancelPayment passes "{}" although it has nothing
        // to say.
        var request = body is null
            ? new WebRequest(address) { Method = "GET", Body = [], ContentType = "application/json", Headers = [authorization, ("Accept", "*/*")] }
            : WebRequest.Json(address, body) with { Headers = [authorization, ("Idempotence-Key", Guid.NewGuid().ToString())] };
        return request with { TimeLimit = TimeLimitSeconds };
    }

    static PaymentResponse Parse(string text)
    {
        try
        {
            var payment = JsonSerializer.Deserialize<PaymentResponse>(text, Json);
            // The JSON text "null" and an object without an id are both refused, so callers can
            // rely on a non-empty Id.
            return payment is { Id.Length: > 0 } ? payment : throw new IOException("Response data is null.");
        }
        catch (JsonException exception)
        {
            // Translated so that callers meet the same exception type for a malformed answer as
            // for a failed request.
            throw new IOException($"The answer is no payment: {exception.Message}", exception);
        }
    }
}
