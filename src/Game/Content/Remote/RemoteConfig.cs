using System.Text.Json;

namespace Kestova.Game.Content;

/// <summary>A remote text file. The last copy is cached and used until a newer one has downloaded.</summary>
public sealed class RemoteConfig : RemoteAsset<string>
{
    string? content;

    /// <param name="name">Names the copy too, since two addresses may end in the same file name.</param>
    public RemoteConfig(string name, string url) : base(name, Uri.EscapeDataString(name) + ".json") => this.url = url;

    protected override string Folder => Path.Combine(Stage.Current.Folders.Data, "RemoteConfigs");

    public override bool HasAsset() => GetAsset() is not null;

    public override string? GetAsset()
    {
        if (content is null && filePath is { } path && File.Exists(path)) Log.Guard(() => content = File.ReadAllText(path), $"Reading {path}");
        return content;
    }

    protected override bool CanUseCopy(bool skipCached) => !skipCached && HasAsset();

    protected override void Store(WebReply reply, string path)
    {
        Check(reply.Text.TrimStart());
        DownloadFiles.Replace(path, reply.Body);
        content = reply.Text;
    }

    protected override void ReportFailure(string address, WebReply reply) =>
        Log.Error($"[RemoteConfig] Download failed for URL: ({address}), result: ({reply.Outcome}), error: ({reply.Error})");

    /// <summary>A value may be plain or compressed text, so only what looks like JSON has to be JSON.</summary>
    static void Check(string text)
    {
        if (text is ['<', ..]) throw new InvalidDataException("It is a web page, such as a network's login page.");
        if (text is not ['{' or '[', ..]) return;
        try
        {
            JsonDocument.Parse(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }).Dispose();
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"It is no valid JSON: {exception.Message}", exception);
        }
    }
}
