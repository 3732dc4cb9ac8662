using System.Net.WebSockets;
using Nakama;

namespace Kestova.Services;

/// <summary>
/// One connection of the client library to a server. It pings the server and closes when no answer comes, because a change of network
/// ends a connection without a word.
/// </summary>
sealed class NetworkSocket : ISocketAdapter
{
    const int LargestMessage = 256 * 1024;

    static readonly TimeSpan pause = TimeSpan.FromSeconds(10), patience = TimeSpan.FromSeconds(10);

    readonly ClientWebSocket socket = new() { Options = { KeepAliveInterval = pause, KeepAliveTimeout = patience } };

    public event Action? Connected;

    public event Action<string>? Closed;

    public event Action<ArraySegment<byte>>? Received;

    /// <summary>Every error ends the connection, which <see cref="Closed"/> reports.</summary>
    public event Action<Exception>? ReceivedError { add { } remove { } }

    public bool IsConnected => socket.State is WebSocketState.Open;

    public bool IsConnecting => socket.State is WebSocketState.Connecting;

    public async Task ConnectAsync(Uri uri, int timeout)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
        await socket.ConnectAsync(uri, limit.Token).ConfigureAwait(false);
        _ = ReadUntilClosed();
        Connected?.Invoke();
    }

    public Task SendAsync(ArraySegment<byte> buffer, bool reliable = true, CancellationToken canceller = default) =>
        socket.SendAsync(buffer, WebSocketMessageType.Text, endOfMessage: true, canceller);

    /// <summary>Says goodbye and doesn't wait for the server's, which may never come.</summary>
    public async Task CloseAsync()
    {
        if (IsConnected) await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
        socket.Dispose();
    }

    async Task ReadUntilClosed()
    {
        await Read().ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        socket.Dispose();
        Closed?.Invoke("");
    }

    async Task Read()
    {
        var buffer = new byte[LargestMessage];
        var length = 0;
        while (length < buffer.Length)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None).ConfigureAwait(false);
            if (part.MessageType is WebSocketMessageType.Close) return;
            length += part.Count;
            if (!part.EndOfMessage) continue;
            Received?.Invoke(new(buffer, 0, length));
            length = 0;
        }
    }
}
