using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Kestova.Engine.Tests;

/// <summary>A loopback server that sends exactly the response a test specifies, even a malformed one.</summary>
sealed class Server : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public Server() => listener.Start();

    public string Address => $"http://{listener.LocalEndpoint}/";

    /// <summary>Answers one request and returns the request's raw text.</summary>
    /// <param name="hangUp">The connection stays open after the response until this task completes.</param>
    public async Task<string> Answer(string answer, Task? hangUp = null)
    {
        using var client = await listener.AcceptTcpClientAsync();
        var line = client.GetStream();
        var request = "";
        var buffer = new byte[4096];
        while (!IsWhole(request)) request += Encoding.Latin1.GetString(buffer, 0, await line.ReadAsync(buffer));
        await line.WriteAsync(Encoding.Latin1.GetBytes(answer));
        if (hangUp is not null) await hangUp;
        return request;
    }

    public void Dispose() => listener.Dispose();

    static bool IsWhole(string request)
    {
        var head = request.IndexOf("\r\n\r\n", StringComparison.Ordinal);
        if (head < 0) return false;
        var length = request.Split("\r\n").FirstOrDefault(static line => line.StartsWith("Content-Length: ", StringComparison.Ordinal));
        return request.Length - head - 4 >= (length is null ? 0 : int.Parse(length[16..]));
    }
}
