using System.Text.Json;
using Nakama;

namespace Kestova.Services;

/// <summary>Sends the client library's HTTP calls through a link.</summary>
/// <param name="renewSession">Gets a new token for one that the server has refused. The call is then sent once more.</param>
public sealed class LinkHttpAdapter(IServerLink link, Func<string, Task<string>> renewSession) : IHttpAdapter
{
    const string Authorization = "Authorization", Bearer = "Bearer ";

    public ILogger? Logger { get; set; }

    /// <summary>The library retries by the machine's own clock, and asking the server inside the process again wouldn't help.</summary>
    public TransientExceptionDelegate TransientExceptionDelegate => error => !link.IsLocal && error is HttpRequestException;

    public async Task<string> SendAsync(
        string method, Uri uri, IDictionary<string, string> headers, byte[] body, int timeoutSec = 3, CancellationToken? userCancelToken = null)
    {
        var authorization = headers.TryGetValue(Authorization, out var value) ? value : "";
        var request = new WebRequest(uri.AbsoluteUri) { Method = method, Body = body, ContentType = "application/json", TimeLimit = timeoutSec };
        var reply = await link.Send(request with { Headers = [(Authorization, authorization)] });
        if (reply.Status == 401 && authorization.StartsWith(Bearer, StringComparison.Ordinal))
        {
            var token = await renewSession(authorization[Bearer.Length..]);
            reply = await link.Send(request with { Headers = [(Authorization, Bearer + token)] });
        }

        return reply switch
        {
            { IsSuccess: true } => reply.Text,

            // A proxy says so when it gets no answer from the server, which may have done what it was asked for.
            { Status: >= 502 and <= 504 } => throw new HttpRequestException(reply.Error),
            { Outcome: WebOutcome.HttpError } => throw new ApiResponseException(reply.Status, MessageOf(reply), grpcCode: -1),
            _ => throw new HttpRequestException(reply.Error),
        };
    }

    static string MessageOf(WebReply reply)
    {
        try
        {
            return JsonSerializer.Deserialize<Error>(reply.Body, JsonSerializerOptions.Web)?.Message ?? reply.Error;
        }
        catch (JsonException)
        {
            return reply.Error;
        }
    }

    sealed record Error(string? Message);
}
