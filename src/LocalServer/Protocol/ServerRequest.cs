using System.Text.Encodings.Web;
using System.Text.Json;

namespace Kestova.LocalServer;

/// <summary>An HTTP request, whichever way it came.</summary>
/// <param name="Client">The network address that it came from; empty inside the process.</param>
public sealed record ServerRequest(string Method, Uri Address, string Authorization, byte[] Body, string Client = "");

public sealed record ServerResponse(int Status, string Body = "")
{
    static readonly JsonSerializerOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    internal static ServerResponse Json(object body) => new(200, ToJson(body));

    internal static string ToJson(object value) => JsonSerializer.Serialize(value, options);

    /// <summary>Turns whatever goes wrong into an error response, so that no request can end the server.</summary>
    internal static ServerResponse Of(Func<ServerResponse> answer)
    {
        try
        {
            return answer();
        }
        catch (Refusal refusal)
        {
            return new(refusal.Status, ToJson(new { code = refusal.Status, message = refusal.Message }));
        }
        catch (Exception exception)
        {
            Log.Error("The server failed to answer a request, which has changed nothing", exception);
            return new(500, ToJson(new { code = 500, message = "The server has failed." }));
        }
    }
}
