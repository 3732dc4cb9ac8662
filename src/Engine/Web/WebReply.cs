namespace Kestova.Engine;

public enum WebOutcome
{
    /// <summary>An answer with a status below 400. "Not modified" is one, with an empty body.</summary>
    Success,

    /// <summary>No complete response arrived: no network, unknown host, broken connection, timeout or cancellation.</summary>
    NoConnection,

    /// <summary>The server returned an error status; the body holds its response.</summary>
    HttpError,

    /// <summary>The response was malformed.</summary>
    Unreadable,
}

/// <summary>How a call to a server ended.</summary>
public sealed record WebReply(WebOutcome Outcome, string Error = "")
{
    public bool IsSuccess => Outcome == WebOutcome.Success;

    /// <summary>The server's status code; 0 when it didn't answer.</summary>
    public int Status { get; init; }

    public byte[] Body { get; init; } = [];

    public string Text => field ??= new StreamReader(new MemoryStream(Body)).ReadToEnd();

    /// <summary>The response headers; names are case-insensitive.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();
}
