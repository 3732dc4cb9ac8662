/*
 * Downloads the AI offer's metadata at intervals, and its picture when that is a new one. Init
 * reads the remote config, picks a CDN host and starts the KeepUpToDate routine, which works on
 * the settings handed to it. LumagraphImageLoader does the transfers and owns the picture file,
 * while the picture's id, the header and the time of the last success are stored here. Listeners
 * are told only after these have been saved.
 */
using Kestova.Game.Content;
using Kestova.Game.Values;

namespace Kestova.Game.Offers;

/// <summary>The remote value "ai_offer_config".</summary>
public sealed class AIOfferConfig
{
    public const string CONFIG_KEY = "ai_offer_config", STYLE_ID = "ai_offer_v1";

    public bool is_enabled, use_ai_header;

    /// <summary>Despite its name, the seconds between two downloads; 0 or less for one at each start.</summary>
    public int request_timeout_sec;

    /// <summary>Below the CDN's host; it ends with a slash.</summary>
    public string folder_url = "";

    public string offer_config_name = "";
}

/// <summary>Keeps the generated picture and English header of the AI offer style up to date. A failed download changes nothing.</summary>
public static class AIOfferDownloadScheduler
{
    const string LAST_DOWNLOAD_KEY = "AIOfferDownloadScheduler.lastDownloadUtc";
    const string IMAGE_ID_KEY = "AIOfferDownloadScheduler.imageId", HEADER_EN_KEY = "AIOfferDownloadScheduler.headerEn";
    const string CDS_URL_KEY = "cds_url";

    static AIOfferConfig? config;

    /// <summary>Raised when the picture or the header has changed.</summary>
    public static event Action? onImageUpdated;

    /// <summary>
    /// False before Init and after ResetAll, when there is no config.
    /// </summary>
    public static bool isEnabled => config is { is_enabled: true };
    public static bool useAiHeader => config is { use_ai_header: true };
    public static string imageId => DataStorage.GetString(IMAGE_ID_KEY, true, "");
    public static string headerEn => DataStorage.GetString(HEADER_EN_KEY, true, "");

    /// <summary>Empty for an offer of another style.</summary>
    public static string ImageIdOf(Offer offer) => offer.styleId == AIOfferConfig.STYLE_ID ? imageId : "";

    public static void Init()
    {
        config = FlexValues.GetObject<AIOfferConfig>(AIOfferConfig.CONFIG_KEY, JsonUtil.SerializerMode.Fast);
        if (config is not { is_enabled: true }) return;
        if (FindHost() is { } host) EngineEventsHelper.StartRoutine(KeepUpToDate(host + config.folder_url, config));
        else DebugEx.LogWarning(LogModule.Offers, $"Generated offer art is on, but neither \"{CDS_URL_KEY}\" nor the settings name a CDN.");
    }

    public static void ResetAll() => (config, onImageUpdated) = (null, null);

    /// <summary>
    /// Takes the first usable http or https address, the remote value before the built-in fallback.
    /// Only scheme, host and port are kept; a path or query is dropped, and the closing slash lets
    /// the folder follow directly.
    /// </summary>
    static string? FindHost() => new[] { FlexValues.GetString(CDS_URL_KEY), RemoteAsset.FallbackServerURL }
        .Select(static text => Uri.TryCreate(text, UriKind.Absolute, out var url) && url.Scheme is "http" or "https"
            ? $"{url.Scheme}://{url.Authority}/"
            : null)
        .FirstOrDefault(static host => host is not null);

    static IEnumerator<Wait> KeepUpToDate(string folder, AIOfferConfig settings)
    {
        var interval = settings.request_timeout_sec;
        // Without a picture file or a recorded time there is nothing to wait for, and the first
        // download starts at once.
        if (LumagraphImageLoader.HasPicture && DataStorage.GetDateTime(LAST_DOWNLOAD_KEY, true, null) is { } last)
        {
            // With an interval of 3600, a download 1000 seconds ago leaves 2600 to wait, and one
            // 5000 seconds ago leaves 0. If the clock was set back and the last time lies ahead,
            // the wait is still at most 3600. Math.Max keeps the upper bound from falling below 0,
            // for which Math.Clamp would throw.
            yield return Wait.RealSeconds(
                Math.Clamp(interval - (LiveOpsOffersSystem.currentDateTime - last).TotalSeconds, 0, Math.Max(0, interval)));
        }

        while (true)
        {
            // A failed download also waits the full interval before the next try.
            yield return Wait.For(Download(folder, settings.offer_config_name));
            if (interval <= 0) yield break;
            yield return Wait.RealSeconds(interval);
        }
    }

    static IEnumerator<Wait> Download(string folder, string metadataName)
    {
        AIOfferMetadata? metadata = null;
        yield return Wait.For(LumagraphImageLoader.DownloadMetadata(folder + metadataName, read => metadata = read));
        // Still null when the request failed or the JSON couldn't be read, as the loader then
        // doesn't call back.
        if (metadata is null) yield break;

        var (id, header) = (metadata.image_id ?? "", metadata.header_en ?? "");
        // A known id counts as new when its file is missing, for example after the cache was
        // emptied. An empty id never asks for a picture.
        var isNewPicture = id.Length > 0 && (id != imageId || !LumagraphImageLoader.HasPicture);
        if (isNewPicture)
        {
            var hasArrived = false;
            yield return Wait.For(LumagraphImageLoader.DownloadPicture($"{folder}{Uri.EscapeDataString(id)}.png", () => hasArrived = true));
            // Leaves before anything is stored, so the id, header and time still belong to the old
            // picture and the next round tries again.
            if (!hasArrived) yield break;
            DataStorage.SetString(IMAGE_ID_KEY, id, deviceSpecific: true);
        }

        // Must be compared before the next line overwrites the stored header.
        var isChanged = isNewPicture || header != headerEn;
        DataStorage.SetString(HEADER_EN_KEY, header, deviceSpecific: true);
        DataStorage.SetDateTime(LAST_DOWNLOAD_KEY, LiveOpsOffersSystem.currentDateTime, deviceSpecific: true);
        DataStorage.Save(false);
        // An unchanged answer renews the time but raises nothing.
        if (isChanged) onImageUpdated.Raise();
    }
}
