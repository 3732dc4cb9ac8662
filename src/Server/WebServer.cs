using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.Extensions.Hosting;

namespace Kestova.Server;

/// <summary>Serves a backend over HTTP and WebSocket. It logs no requests, since a socket's address holds the player's token.</summary>
public sealed class WebServer : IAsyncDisposable
{
    static readonly TimeSpan tickPeriod = TimeSpan.FromSeconds(2), keepAlive = TimeSpan.FromSeconds(20);

    readonly Backend backend;
    readonly GameServer game;
    readonly WebApplication app;
    readonly ITimer ticks;

    WebServer(Backend backend, IPEndPoint endpoint)
    {
        (this.backend, game) = (backend, backend.Game);
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(endpoint);
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = 2 * CloudSaveServer.LargestRequest;
        });
        app = builder.Build();

        // Only a proxy on this machine is believed, and only the last address that it names: a client may have written the others.
        app.UseForwardedHeaders(new() { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
        app.UseWebSockets(new() { KeepAliveInterval = keepAlive, KeepAliveTimeout = keepAlive });
        app.Run(context => context.WebSockets.IsWebSocketRequest ? ServeSocket(context) : ServeRequest(context));
        ticks = TimeProvider.System.CreateTimer(_ => Log.Guard(backend.Tick, "The villagers"), null, tickPeriod, tickPeriod);
    }

    /// <summary>Where games reach the server. One that listens everywhere is reached at the machine's own address.</summary>
    public Uri Address
    {
        get
        {
            var address = new UriBuilder(app.Urls.First());
            if (address.Host is "0.0.0.0" or "[::]") address.Host = $"{FindOwnAddress()}";
            return address.Uri;
        }
    }

    /// <param name="endpoint">With port 0 the system chooses a free one.</param>
    public static async Task<WebServer> Start(Backend backend, IPEndPoint endpoint)
    {
        var server = new WebServer(backend, endpoint);
        await server.app.StartAsync();
        return server;
    }

    public Task WaitForShutdown() => app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await ticks.DisposeAsync();
        await app.StopAsync();
        await app.DisposeAsync();
    }

    /// <summary>A body beyond Kestrel's limit never gets this far; the backend refuses what is too large for the call.</summary>
    async Task ServeRequest(HttpContext context)
    {
        var request = context.Request;
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body, context.RequestAborted);
        var client = ClientAt(context.Connection.RemoteIpAddress!);
        var response = backend.Handle(new(request.Method, AddressOf(request), request.Headers.Authorization.ToString(), body.ToArray(), client));
        context.Response.StatusCode = response.Status;
        context.Response.ContentType = response.Body.StartsWith('{') ? "application/json; charset=utf-8" : "text/plain; charset=utf-8";
        await context.Response.WriteAsync(response.Body, context.RequestAborted);
    }

    async Task ServeSocket(HttpContext context)
    {
        using var pump = new SocketPump(context.RequestAborted, app.Lifetime.ApplicationStopping);
        if (game.Connect(AddressOf(context.Request), pump.Send) is not { } connection)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }

        try
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            await pump.Run(socket, message => game.Receive(connection, message));
        }
        finally
        {
            game.Disconnect(connection);
        }
    }

    /// <summary>That of the connection which leads out of the machine, rather than of one to its virtual machines.</summary>
    static IPAddress FindOwnAddress() => (
        from network in NetworkInterface.GetAllNetworkInterfaces()
        where network.OperationalStatus is OperationalStatus.Up
        let properties = network.GetIPProperties()
        orderby properties.GatewayAddresses.Count descending
        from entry in properties.UnicastAddresses
        where entry.Address.AddressFamily is AddressFamily.InterNetwork && !IPAddress.IsLoopback(entry.Address)
        select entry.Address).FirstOrDefault(IPAddress.Loopback);

    /// <summary>One IPv6 connection has 2^64 addresses, so only the 64 bits that these share tell clients apart.</summary>
    static string ClientAt(IPAddress address)
    {
        var full = address.MapToIPv6();
        return Convert.ToHexString(full.GetAddressBytes(), 0, full.IsIPv4MappedToIPv6 ? 16 : 8);
    }

    static Uri AddressOf(HttpRequest request) => new("http://localhost" + request.GetEncodedPathAndQuery());
}
