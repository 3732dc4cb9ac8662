namespace Kestova.LocalServer;

/// <summary>Ends a request with an HTTP status. Throw it before anything is changed.</summary>
public sealed class Refusal(int status, string message) : Exception(message)
{
    public int Status => status;

    public static Refusal Invalid(string message) => new(400, message);

    public static Refusal Unauthenticated(string message) => new(401, message);

    public static Refusal Forbidden(string message) => new(403, message);

    public static Refusal NotFound(string what) => new(404, $"There is no such {what}.");

    public static Refusal Conflict(string message) => new(409, message);

    public static Refusal TooLarge() => new(413, "The request is too large.");
}
