using System.Net;
using System.Net.Sockets;

namespace Kestova.Engine;

/// <summary>Whether and how servers can be reached.</summary>
public enum Reachability
{
    None,
    Carrier,
    LocalNetwork,
}

/// <summary>Sends HTTP requests, to the network or to a substitute handler. Use it on the main thread only.</summary>
public sealed class Web(Clock clock)
{
    readonly List<WebCall> running = [];

    /// <summary>The network state reported to the game. While it is None, every request fails with no connection.</summary>
    public Reachability Reachability { get; set; } = Reachability.LocalNetwork;

    /// <summary>
    /// Handles requests instead of the network when set. It runs on the main thread; an immediate response arrives in the next frame.
    /// </summary>
    public HttpMessageHandler? HandlerOverride { get; set; }

    /// <summary>Whether every request has ended.</summary>
    public bool IsIdle => running.Count == 0;

    public WebCall Send(WebRequest request)
    {
        var call = new WebCall(request, clock);
        running.Add(call);
        if (Reachability == Reachability.None) call.Abort("There is no network.");
        else if (HandlerOverride is not null) _ = call.Run(new(HandlerOverride, disposeHandler: false));
        else _ = Task.Run(() => call.Run(Network.Invoker));
        return call;
    }

    /// <summary>Completes the calls whose replies have arrived. Their handlers may send new requests.</summary>
    internal void Deliver()
    {
        if (running.Count == 0) return;
        for (int i = 0, count = running.Count; i < count; i++) running[i].Deliver(clock);
        running.RemoveAll(static call => call.IsDone);
    }

    internal void AbortAll()
    {
        foreach (var call in running) call.Abort();
    }

    /// <summary>A separate class, so that the HTTP libraries load on the first request instead of at start-up.</summary>
    static class Network
    {
        public static readonly HttpMessageInvoker Invoker = new(new SocketsHttpHandler
        {
            AutomaticDecompression = DecompressionMethods.All,
            ConnectCallback = static (context, canceller) => Connect(context.DnsEndPoint, canceller),
        });

        /// <summary>Without lingering, the system doesn't go on sending a request that was given up while the connection was down.</summary>
        static async ValueTask<Stream> Connect(DnsEndPoint server, CancellationToken canceller)
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, LingerState = new(enable: true, seconds: 0) };
            try
            {
                await socket.ConnectAsync(server, canceller).ConfigureAwait(false);
                return new NetworkStream(socket, ownsSocket: true);
            }
            catch
            {
                socket.Dispose();
                throw;
            }
        }
    }
}
