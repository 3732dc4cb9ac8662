using System.Net.WebSockets;
using Nakama;

namespace Kestova.Services;

/// <summary>
/// Carries the client library's messages over the network. It pings the server and closes when no answer comes, because a change of
/// network ends a connection without a word.
/// </summary>
sealed class NetworkSocket : ISocketAdapter
{
    const int LargestMessage = 256 * 1024;

    static readonly TimeSpan pingPause = TimeSpan.FromSeconds(10), pingPatience = TimeSpan.FromSeconds(10);

    ClientWebSocket? socket;

    public event Action? Connected;

    public event Action<string>? Closed;

    public event Action<ArraySegment<byte>>? Received;

    /// <summary>An error always ends the connection, which <see cref="Closed"/> reports.</summary>
    public event Action<Exception>? ReceivedError { add { } remove { } }

    public bool IsConnected => socket?.State is WebSocketState.Open;

    public bool IsConnecting => socket?.State is WebSocketState.Connecting;

    public async Task ConnectAsync(Uri uri, int timeout)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
        var opened = socket = new() { Options = { KeepAliveInterval = pingPause, KeepAliveTimeout = pingPatience } };
        await opened.ConnectAsync(uri, limit.Token).ConfigureAwait(false);
        _ = Read(opened);
        Connected?.Invoke();
    }

    public Task SendAsync(ArraySegment<byte> buffer, bool reliable = true, CancellationToken canceller = default) => socket is null
        ? Task.FromException(new InvalidOperationException("The socket isn't connected."))
        : socket.SendAsync(buffer, WebSocketMessageType.Text, endOfMessage: true, canceller);

    /// <summary>The server's own goodbye, or its silence, then ends the reading.</summary>
    public async Task CloseAsync()
    {
        if (socket is { State: WebSocketState.Open } open) await open.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
    }

    async Task Read(ClientWebSocket open)
    {
        using (open) await ReadMessages(open).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        Closed?.Invoke("");
    }

    async Task ReadMessages(ClientWebSocket open)
    {
        var buffer = new byte[LargestMessage];
        var length = 0;
        while (length < buffer.Length)
        {
            var part = await open.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None).ConfigureAwait(false);
            if (part.MessageType is WebSocketMessageType.Close) return;
            length += part.Count;
            if (!part.EndOfMessage) continue;
            Received?.Invoke(new(buffer, 0, length));
            length = 0;
        }
    }
}
