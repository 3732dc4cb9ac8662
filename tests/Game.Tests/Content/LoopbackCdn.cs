/*
 * Answers HTTP requests from files in memory over plain TCP, so that tests meet real connections,
 * dates and broken transfers. The constructor starts the accept loop, and each connection gets its
 * own Answer, which reads the head, looks the name up, replies once and closes. Put decides what
 * later requests receive, and Sent records which ones got a body.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;

namespace Kestova.Game.Tests;

/// <summary>A web server on this machine with dated files, conditional requests and a hash file that it keeps up to date.</summary>
public sealed class LoopbackCdn : IDisposable
{
    const string Folder = "/game/1/";

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentDictionary<string, (byte[] Body, string Date, bool IsCut)> files = [];
    /// <summary>
    /// Moves on by a day with each Put of any file, so a replaced file gets a new date even if its
    /// bytes are the same. It is also the date of the generated hash file.
    /// </summary>
    DateTime lastChange = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public LoopbackCdn()
    {
        // Port 0 lets the system choose a free port, which LocalEndpoint names only after the
        // start.
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}{Folder}";
        _ = Task.Run(Serve);
    }

    public string Address { get; }

    /// <summary>The names of the files that were sent with their body.</summary>
    public ConcurrentQueue<string> Sent { get; } = [];

    public void Put(string name, string text) => Put(name, Encoding.UTF8.GetBytes(text));

    /// <param name="isCut">The connection breaks in the middle of the file.</param>
    public void Put(string name, byte[] body, bool isCut = false) => files[name] = (body, $"{lastChange = lastChange.AddDays(1):R}", isCut);

    public void Dispose() => listener.Dispose();

    async Task Serve()
    {
        while (true) _ = Answer(await listener.AcceptTcpClientAsync());
    }

    async Task Answer(TcpClient client)
    {
        using var connection = client;
        var stream = client.GetStream();
        var reader = new StreamReader(stream);
        var head = new List<string>();
        while (await reader.ReadLineAsync() is { Length: > 0 } line) head.Add(line);

        // "GET /game/1/soon.png HTTP/1.1" gives "soon.png".
        var name = head[0].Split(' ')[1].Replace(Folder, "", StringComparison.Ordinal);
        // A hashes.json that a test has put goes before the generated one. Any other unknown name
        // leaves the body null, which means 404.
        var (body, date, isCut) = files.GetValueOrDefault(name, name == "hashes.json" ? (Hashes(), $"{lastChange:R}", false) : default);
        var status = body is null ? "404 Not Found" : head.Contains($"If-Modified-Since: {date}") ? "304 Not Modified" : "200 OK";
        if (status == "200 OK") Sent.Enqueue(name);
        else body = [];
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {status}\r\nConnection: close\r\nLast-Modified: {date}\r\nContent-Length: {body!.Length}\r\n\r\n"));
        // The head has promised the full length, so the client can tell that half of it is
        // missing.
        await stream.WriteAsync(isCut ? body[..(body.Length / 2)] : body);
    }

    /// <summary>
    /// Each file has two entries: its name with its date, and "s:" plus its name with its size in
    /// bytes.
    /// </summary>
    byte[] Hashes() => JsonSerializer.SerializeToUtf8Bytes(files
        .SelectMany(static file => new[] { (file.Key, file.Value.Date), ($"s:{file.Key}", $"{file.Value.Body.Length}") })
        .ToDictionary());
}
