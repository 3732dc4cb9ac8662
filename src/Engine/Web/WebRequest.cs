using System.Text;

namespace Kestova.Engine;

/// <summary>An HTTP request as plain data, so that it can be resent. It is a GET without a body and a POST with one.</summary>
public sealed record WebRequest(string Address)
{
    public byte[]? Body { get; init; }

    /// <summary>Set it for a request that is neither a GET nor a POST.</summary>
    public string Method { get => field ?? (Body is null ? "GET" : "POST"); init; }

    /// <summary>The content type of the body, such as "application/json".</summary>
    public string ContentType { get; init; } = "application/octet-stream";

    /// <summary>The headers except the content type, which is <see cref="ContentType"/>.</summary>
    public IReadOnlyList<(string Name, string Value)> Headers { get; init; } = [];

    /// <summary>The timeout in real seconds; infinite leaves it to the system.</summary>
    public double TimeLimit { get; init; } = double.PositiveInfinity;

    /// <summary>A longer reply counts as unreadable. A small compressed one can unpack to any length.</summary>
    public int MaxReplyBytes { get; init; } = 128_000_000;

    /// <summary>Posts fields as a web form does, in this order.</summary>
    public static WebRequest Form(string address, params IEnumerable<(string Name, string Value)> fields) => new(address)
    {
        Body = Encoding.ASCII.GetBytes(string.Join('&', fields.Select(static field => $"{Escape(field.Name)}={Escape(field.Value)}"))),
        ContentType = "application/x-www-form-urlencoded",
    };

    public static WebRequest Json(string address, string json) => new(address)
    {
        Body = Encoding.UTF8.GetBytes(json),
        ContentType = "application/json; charset=utf-8",
    };

    static string Escape(string text) => Uri.EscapeDataString(text).Replace("%20", "+", StringComparison.Ordinal);
}
