namespace Kestova.Engine;

public enum WebOutcome
{
    /// <summary>An answer with a status below 400. "Not modified" is one, with an empty body.</summary>
    Success,

    /// <summary>No whole answer came: no network, no such server, a broken connection, out of time or given up.</summary>
    NoConnection,

    /// <summary>The server refused or failed; the body holds what it said.</summary>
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

    /// <summary>By name, in any case of letters.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();
}
