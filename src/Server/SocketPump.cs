using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Kestova.Server;

/// <summary>Carries messages to and from one WebSocket. A client that sends too much or reads too slowly loses its socket.</summary>
sealed class SocketPump(params CancellationToken[] ends) : IDisposable
{
    const int MaxWaitingMessages = 4096;

    readonly Channel<string> outgoing = Channel.CreateBounded<string>(MaxWaitingMessages);
    readonly CancellationTokenSource end = CancellationTokenSource.CreateLinkedTokenSource(ends);

    /// <summary>Never waits, so that one slow client can't hold up the others.</summary>
    public void Send(string message)
    {
        if (!outgoing.Writer.TryWrite(message)) outgoing.Writer.TryComplete();
    }

    public async Task Run(WebSocket socket, Action<ReadOnlyMemory<byte>> receive)
    {
        Task[] directions = [Read(socket, receive), Write(socket)];
        await Task.WhenAny(directions);
        await end.CancelAsync();

        // However a socket ends, it is the client's business to open another.
        await Task.WhenAll(directions).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    }

    public void Dispose() => end.Dispose();

    async Task Read(WebSocket socket, Action<ReadOnlyMemory<byte>> receive)
    {
        var buffer = new byte[GameServer.LargestRequest];
        var length = 0;
        while (length < buffer.Length)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), end.Token);
            if (part.MessageType is WebSocketMessageType.Close) break;
            length += part.Count;
            if (!part.EndOfMessage) continue;
            receive(buffer.AsMemory(0, length));
            length = 0;
        }

        var status = length < buffer.Length ? WebSocketCloseStatus.NormalClosure : WebSocketCloseStatus.MessageTooBig;
        await socket.CloseOutputAsync(status, null, end.Token);
    }

    async Task Write(WebSocket socket)
    {
        await foreach (var message in outgoing.Reader.ReadAllAsync(end.Token))
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(message), WebSocketMessageType.Text, endOfMessage: true, end.Token);
        }
    }
}
