using System.Globalization;
using System.Text.Json.Serialization;

namespace Kestova.Game.Content;

public enum DownloadTypeEnum
{
    unknown,
    softlock,

    /// <summary>The game doesn't open without the pack.</summary>
    hardlock,
}

/// <summary>Asset packs as the remote values list them, with the level and the dates from which they may be downloaded.</summary>
public sealed class AssetPacksGroup
{
    [JsonPropertyName("group_id")]
    public string id { get; init; } = "";

    /// <summary>The address of each pack's zip file, by the pack's id.</summary>
    [JsonPropertyName("asset_packs")]
    public Dictionary<string, string?>? assetPacks { get; init; }

    [JsonPropertyName("level_from")]
    public int levelFrom { get; init; }

    [JsonPropertyName("schedule_date_from")]
    public string? downloadScheduleDateFrom { get; init; }

    [JsonPropertyName("schedule_duration_days")]
    public int? downloadScheduleDurationDays { get; init; }

    [JsonPropertyName("download_type"), JsonConverter(typeof(JsonStringEnumConverter))]
    public DownloadTypeEnum downloadType { get; init; }

    /// <summary>Both ends of the window count. A group without a whole window is always in it.</summary>
    public bool IsEligibleForDownload(int currentLevel, DateTime utcNow)
    {
        if (currentLevel < levelFrom) return false;
        if (!TryGetDownloadScheduleDateFrom(out var start) || downloadScheduleDurationDays is not { } days) return true;
        return utcNow >= start && (utcNow - start).TotalDays <= days;
    }

    bool TryGetDownloadScheduleDateFrom(out DateTime date)
    {
        const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (DateTime.TryParseExact(downloadScheduleDateFrom, "yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture, Utc, out date)) return true;
        if (downloadScheduleDateFrom is { Length: > 0 } text) Log.Error(new InfoException($"Failed to parse downloadScheduleDateFrom: {text}"));
        return false;
    }
}
