/*
 * Carries the client library's socket traffic to the in-process server by direct calls, while what
 * comes back passes through the server's queue and arrives in a later frame. The connection object
 * marks the open state: ConnectAsync sets it and subscribes to the server's stop event, and Drop
 * undoes both.
 */
using System.Text;
using Kestova.LocalServer;
using Nakama;

namespace Kestova.Services;

/// <summary>Leads the client library's socket to the server inside the process.</summary>
sealed class InProcessSocket(InProcessServer server) : ISocketAdapter
{
    Connection? connection;

    public event Action? Connected;

    public event Action<string>? Closed;

    public event Action<ArraySegment<byte>>? Received;

    /// <summary>Nothing can garble a message here: the socket works or is closed.</summary>
    public event Action<Exception>? ReceivedError { add { } remove { } }

    public bool IsConnected => connection is not null;

    public bool IsConnecting { get; private set; }

    public async Task ConnectAsync(Uri uri, int timeout)
    {
        IsConnecting = true;
        var turn = new TaskCompletionSource();
        server.Later(turn.SetResult);
        await turn.Task;
        IsConnecting = false;

        // Checked after the wait, because the server may have been stopped while the turn was
        // queued.
        if (server.IsStopped) throw new HttpRequestException("The local server is stopped.");
        connection = server.Backend.Game.Connect(uri, Deliver) ?? throw new InvalidOperationException("The server refused the session.");
        server.Stopped += Drop;
        Connected?.Invoke();
    }

    public Task SendAsync(ArraySegment<byte> buffer, bool reliable = true, CancellationToken canceller = default)
    {
        if (connection is null) return Task.FromException(new HttpRequestException("The socket is closed."));
        server.Backend.Game.Receive(connection, buffer);
        return Task.CompletedTask;
    }

    public Task CloseAsync()
    {
        Drop();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Clears the connection, so a second call returns at once and Closed is raised once per
    /// connection. Since queued actions keep their order, messages delivered earlier still arrive
    /// before Closed.
    /// </summary>
    public void Drop()
    {
        if (connection is null) return;
        server.Backend.Game.Disconnect(connection);
        server.Stopped -= Drop;
        connection = null;
        server.Later(() => Closed?.Invoke("closed"));
    }

    void Deliver(string text) => server.Later(() => Received?.Invoke(Encoding.UTF8.GetBytes(text)));
}
