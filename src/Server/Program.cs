/*
 * Runs the server from its command-line options until it is shut down. The backend opens on the
 * data folder first and the web server starts on top of it; only then are the games' settings
 * written, as they contain the server's address. On leaving the try block, the server is disposed
 * of before the backend it uses.
 */
using System.Net;
using System.Text.Json;
using Kestova.Server;

const string Usage = """
    Runs the game server and the cloud saves of Cobble Ford for several players.

      --data FOLDER       where it keeps its keys and state (default: CobbleFordServer among your application data)
      --listen IP:PORT    where it listens (default: 127.0.0.1:7350, this machine only; 0.0.0.0 is every address of the machine)
    """;

string? folder = null;
var endpoint = new IPEndPoint(IPAddress.Loopback, 7350);
// Options are pairs of name and value. A single argument left at the end forms a chunk of one,
// which only --help accepts.
foreach (var option in args.Chunk(2))
{
    switch (option)
    {
        case ["--data", var path]:
            folder = Path.GetFullPath(path);
            break;
        case ["--listen", var text] when IPEndPoint.TryParse(text, out var parsed) && text.EndsWith($":{parsed.Port}", StringComparison.Ordinal):
            endpoint = parsed;
            break;
        case ["--help", ..]:
            Console.WriteLine(Usage);
            return 0;
        default:
            Console.Error.WriteLine($"\"{string.Join(' ', option)}\" is no option of this program.\n\n{Usage}");
            return 2;
    }
}

// Subscribed before the backend is created, so that messages logged during the start are shown.
Log.Written += static line => Console.Error.WriteLine($"{line.Text} {line.Exception}");
// DoNotVerify returns the path even if the folder doesn't exist yet, where the default would give
// an empty string.
folder ??= Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "CobbleFordServer");
try
{
    using var backend = new Backend(folder, static () => TimeProvider.System.GetUtcNow().UtcDateTime);
    await using var server = await WebServer.Start(backend, endpoint);
    var settings = WriteGameSettings(folder, server.Address, backend.Keys);
    Console.WriteLine($"Listening on {server.Address}\nStart each game with: --services \"{settings}\"\nStop with Ctrl+C.");
    await server.WaitForShutdown();
    return 0;
}
catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or System.Net.Sockets.SocketException)
{
    Console.Error.WriteLine($"The server can't start: {exception.Message}");
    return 1;
}

// The keys reach the games through a file, so that they stand neither on the console nor in a command line.
static string WriteGameSettings(string folder, Uri address, ServerKeys keys)
{
    var path = Path.Combine(folder, "services.json");
    var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
    // On Unix, the file is created for its owner alone. Setting this property on Windows would
    // throw.
    if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
    using var file = new FileStream(path, options);
    using var writer = new Utf8JsonWriter(file, new() { Indented = true });
    JsonSerializer.Serialize(writer, new
    {
        gameServer = new { address, key = keys.ServerKey },
        cloudSaves = new { address = new Uri(address, Backend.CloudPath), key = keys.SigningPrefix },
    });
    return path;
}
