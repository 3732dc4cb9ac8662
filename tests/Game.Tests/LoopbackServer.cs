using System.Net;
using System.Net.Sockets;

namespace Kestova.Game.Tests;

/// <summary>Lets a stand-in for a web service answer on a real socket of this machine.</summary>
public sealed class LoopbackServer : IDisposable
{
    readonly HttpListener listener = new();

    public LoopbackServer(HttpMessageHandler service)
    {
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Address = $"http://{probe.LocalEndpoint}/";
        }

        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Task.Run(() => Serve(new(service, disposeHandler: false)));
    }

    public string Address { get; }

    /// <summary>The game's clock stands nearly still meanwhile, so that no request runs out of time on a busy machine.</summary>
    public static void Await(HeadlessHost host, Func<bool> condition)
    {
        for (var patience = 10_000; !condition(); patience--)
        {
            Assert.True(patience > 0, "The server hasn't answered.");
            Thread.Sleep(2);
            host.Frame(TimeSpan.FromMicroseconds(100));
        }
    }

    public void Dispose() => listener.Close();

    async Task Serve(HttpMessageInvoker service)
    {
        while (await listener.GetContextAsync() is { Request: var call, Response: var response })
        {
            using var request = new HttpRequestMessage(new(call.HttpMethod), call.Url) { Content = new StreamContent(call.InputStream) };
            foreach (string name in call.Headers) request.Headers.TryAddWithoutValidation(name, call.Headers[name]);
            using var reply = await service.SendAsync(request, default);
            response.StatusCode = (int)reply.StatusCode;
            response.Close(await reply.Content.ReadAsByteArrayAsync(), willBlock: true);
        }
    }
}
