/*
 * Answers payment requests from memory: SendAsync records the request, fails or refuses it if a
 * test says so, and otherwise creates, reads, captures or cancels the payment that the path names.
 * Tests use SetLatest to do what the player would do on the page. Capture and cancel work only
 * from waiting_for_capture; in any other state the status stays as it is.
 */
using System.Net;
using System.Net.Http.Json;
using System.Text.Json.Nodes;

namespace Kestova.Game.Tests;

/// <summary>Plays YooKassa's API. It outlives the game's process, as the real one does.</summary>
public sealed class YookassaServer : HttpMessageHandler
{
    /// <summary>The status of each payment, by id, the oldest first.</summary>
    public OrderedDictionary<string, string> Payments { get; } = [];

    public List<(string Line, HttpRequestMessage Request, string Body)> Requests { get; } = [];

    /// <summary>Requests whose first line ends with this get no answer.</summary>
    public string? Unreachable { get; set; }

    public HttpStatusCode? Refusal { get; set; }

    public string PageAddress { get; set; } = "https://pay.example/page";

    /// <summary>
    /// Needs at least one payment, since with none the index is -1 and SetAt throws.
    /// </summary>
    public void SetLatest(string status) => Payments.SetAt(Payments.Count - 1, status);

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var (path, body) = (
            request.RequestUri!.AbsolutePath, request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken));
        // Recorded before any failure, so that attempts without an answer count too.
        Requests.Add(($"{request.Method} {path}", request, body));
        if (Unreachable is not null && path.EndsWith(Unreachable, StringComparison.Ordinal)) throw new HttpRequestException("No route.");
        // Repeats the request's body, email included, so that a test can tell whether the game
        // logs a refused answer as it came.
        if (Refusal is { } status) return new(status) { Content = new StringContent($"Refused: {body}") };

        var parts = path.Split('/');
        // "/v3/payments/payment-0/capture" splits into five parts, the first empty: the id is at 3
        // and the action at 4. A path without an id creates the next payment, and an unknown id
        // starts as "pending".
        var id = parts.ElementAtOrDefault(3) ?? $"payment-{Payments.Count}";
        Payments[id] = (parts.ElementAtOrDefault(4), Payments.GetValueOrDefault(id, "pending")) switch
        {
            ("capture", "waiting_for_capture") => "succeeded",
            ("cancel", "waiting_for_capture") => "canceled",
            (_, var unchanged) => unchanged,
        };
        var confirmation = new JsonObject { ["confirmation_url"] = PageAddress };
        return new() { Content = JsonContent.Create(new { id, status = Payments[id], confirmation, news = "unknown to the game" }) };
    }
}
