namespace Kestova.Game.Content;

/// <summary>A text file from the network. Its last copy stays on the device and answers until a newer one has arrived.</summary>
/// <param name="name">What the copy is called; two files never share one.</param>
public sealed class RemoteConfig(string name, string url)
{
    const double TimeLimit = 30;

    string? content;

    /// <summary>The text, if there is one since the file was first asked to load.</summary>
    public string? GetAsset() => content;

    /// <summary>Hands over the copy at once, or the text that the network brings; when it brings none, the copy or null.</summary>
    /// <param name="skipCached">Asks the network although there is a copy.</param>
    public async void Load(Action<string?> complete, bool skipCached)
    {
        var path = Path.Combine(Stage.Current.Folders.Data, "RemoteAssets", Uri.EscapeDataString(name) + ".json");
        Log.Guard(() => content ??= File.Exists(path) ? File.ReadAllText(path) : null, $"Reading {path}");
        if (content is null || skipCached)
        {
            var reply = await Stage.Current.Web.Send(new(url) { TimeLimit = TimeLimit });
            if (reply is { IsSuccess: true, Body.Length: > 0 })
            {
                content = reply.Text;
                Log.Guard(() => Keep(reply.Body, path), $"Keeping {path}");
            }
            else
            {
                Log.Error($"[RemoteConfig] Download failed for URL: ({url}), result: ({reply.Outcome}), error: ({reply.Error})");
            }
        }

        complete(content);
    }

    /// <summary>Replaces the cached copy atomically.</summary>
    internal static void Keep(byte[] text, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".next", text);
        File.Move(path + ".next", path, overwrite: true);
    }
}
