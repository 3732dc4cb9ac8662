using System.Globalization;
using System.Text.Json;

namespace Kestova.Game.Content;

/// <summary>
/// The CDN's list of its files: the version of each under its name, and its size under "s:" and its name. It is kept in memory only.
/// </summary>
public sealed class RemoteHashes(string fileName) : RemoteAsset<IReadOnlyDictionary<string, string>>(fileName, fileName)
{
    Dictionary<string, string> hashes = [];

    public override bool HasAsset() => hashes.Count > 0;

    public override IReadOnlyDictionary<string, string> GetAsset() => hashes;

    /// <summary>In bytes; 0 when it isn't known.</summary>
    public long SizeOf(RemoteAsset asset)
    {
        if (hashes.TryGetValue($"s:{asset.name}", out var text)) return uint.TryParse(text, CultureInfo.InvariantCulture, out var size) ? size : 0;

        // A hash file that didn't come has been reported already.
        if (HasAsset()) DebugEx.LogError(LogModule.AssetDeliveryManager, $"No file size for:{asset.name}");
        return 0;
    }

    protected override void Store(WebReply reply, string path)
    {
        try
        {
            hashes = JsonUtil.Deserialize<Dictionary<string, string>>(reply.Text, JsonUtil.SerializerMode.Default) ?? [];
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException("It is no JSON object of names and versions.", exception);
        }

        if (hashes.Count == 0) throw new InvalidDataException("It lists no files.");
    }
}
