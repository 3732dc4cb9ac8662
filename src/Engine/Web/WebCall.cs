/*
 * Carries one HTTP request from sending to a reply that is handed over on the main thread. Run
 * composes the message, sends it and reads the body, possibly on a worker thread, and leaves its
 * result in a shared slot through Arrive. Abort and the deadline compete for the same slot.
 * Deliver, called from the main thread, then moves the stored reply into the completion, which
 * wakes whoever awaits the call.
 */
using System.Net.Http.Headers;
using System.Runtime.CompilerServices;

namespace Kestova.Engine;

/// <summary>
/// A pending request. A routine waits until <see cref="IsDone"/>; other code awaits the call itself. It always completes with a reply, on
/// the main thread, in a later frame than the one that sent it.
/// </summary>
public sealed class WebCall
{
    readonly WebRequest request;
    readonly int startFrame;
    readonly double deadline;
    /// <summary>
    /// It only ever receives a result, never an exception, so awaiting a call doesn't throw when
    /// the request fails.
    /// </summary>
    readonly TaskCompletionSource<WebReply> completion = new();
    readonly CancellationTokenSource cancellation = new();
    WebReply? arrived;
    long received;
    long expected;

    internal WebCall(WebRequest request, Clock clock)
    {
        this.request = request;
        startFrame = clock.Frame;
        // An infinite limit keeps the deadline infinite, so the comparison in Deliver never
        // becomes true.
        deadline = clock.RealTime + request.TimeLimit;
    }

    public bool IsDone => completion.Task.IsCompleted;

    /// <summary>Null until the call is done.</summary>
    public WebReply? Reply => IsDone ? completion.Task.Result : null;

    public long BytesReceived => Volatile.Read(ref received);

    /// <summary>What the server has announced, or what has arrived if that is more.</summary>
    public long BytesExpected => Math.Max(Volatile.Read(ref expected), BytesReceived);

    /// <summary>Cancels the request. The call still completes, with a "no connection" reply.</summary>
    public void Abort() => Abort("The request was given up.");

    public TaskAwaiter<WebReply> GetAwaiter() => completion.Task.GetAwaiter();

    internal async Task Run(HttpMessageInvoker server)
    {
        try
        {
            using var message = Compose();
            using var response = await server.SendAsync(message, cancellation.Token);
            Arrive(await Read(response).ConfigureAwait(false));
        }
        catch (Exception exception)
        {
            // These types are ordinary network failures and cancellation. Others are logged too,
            // but still produce a reply, since a call without one would stay pending.
            if (exception is not (HttpRequestException or IOException or InvalidDataException or OperationCanceledException))
            {
                Log.Error("A web request failed in a way that no server can cause", exception);
            }

            Arrive(new(IsUnreadable(exception) ? WebOutcome.Unreadable : WebOutcome.NoConnection, exception.Message));
        }
    }

    /// <summary>The first result wins: an aborted call can't succeed later.</summary>
    internal void Arrive(WebReply reply) => Interlocked.CompareExchange(ref arrived, reply, null);

    internal void Deliver(Clock clock)
    {
        // A timeout fills the slot first, so the next line can complete the call in the same pass.
        if (arrived is null && clock.RealTime >= deadline) Abort($"There was no answer within {request.TimeLimit} seconds.");
        // A reply that arrives at once in frame 10 is held back until frame 11, so the sender has
        // time to attach its handlers.
        if (arrived is not null && clock.Frame > startFrame) completion.TrySetResult(arrived);
    }

    internal void Abort(string reason)
    {
        // The reason must be stored before cancelling: cancellation makes Run fail, and its own
        // message would otherwise take the slot.
        Arrive(new(WebOutcome.NoConnection, reason));
        Log.Guard(cancellation.Cancel, "Giving up a web request");
    }

    HttpRequestMessage Compose()
    {
        if (!Uri.TryCreate(request.Address, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            // This exception type makes Run report a bad address as NoConnection without logging
            // it.
            throw new HttpRequestException($"'{request.Address}' is no web address.");
        }

        var message = new HttpRequestMessage(HttpMethod.Parse(request.Method), address);
        if (request.Body is not null)
        {
            message.Content = new ByteArrayContent(request.Body);
            message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(request.ContentType);
        }

        foreach (var (name, value) in request.Headers) message.Headers.TryAddWithoutValidation(name, value);
        return message;
    }

    async Task<WebReply> Read(HttpResponseMessage response)
    {
        // Without an announced length this is 0, and BytesExpected then follows the bytes
        // received.
        Volatile.Write(ref expected, response.Content.Headers.ContentLength ?? 0);
        using var stream = await response.Content.ReadAsStreamAsync(cancellation.Token).ConfigureAwait(false);
        var body = new MemoryStream();
        var part = new byte[1 << 16];
        while (await stream.ReadAsync(part, cancellation.Token).ConfigureAwait(false) is > 0 and var count)
        {
            // The check precedes the write, so the buffer never exceeds the limit. With a limit of
            // 100 and 90 bytes stored, 10 more pass and 11 end as Unreadable.
            if (body.Length + count > request.MaxReplyBytes) throw new InvalidDataException($"The answer is longer than {request.MaxReplyBytes} bytes.");
            body.Write(part, 0, count);
            Volatile.Write(ref received, body.Length);
        }

        var status = (int)response.StatusCode;
        return new(status < 400 ? WebOutcome.Success : WebOutcome.HttpError, status < 400 ? "" : $"{status} {response.ReasonPhrase}")
        {
            Status = status,
            Body = body.ToArray(),
            Headers = response.Headers.Concat(response.Content.Headers)
                .ToDictionary(static header => header.Key, static header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase),
        };
    }

    /// <summary>
    /// Broken HTTP appears as HttpRequestException while sending and as HttpIOException while
    /// reading the body.
    /// </summary>
    static bool IsUnreadable(Exception exception) => exception is InvalidDataException
        or HttpRequestException { HttpRequestError: HttpRequestError.InvalidResponse }
        or HttpIOException { HttpRequestError: HttpRequestError.InvalidResponse };
}
