/*
 * Load takes the newer texts from one of two sources: a request to the configured address, or the
 * file kept from an earlier download. Either way the table is merged onto the built-in texts and
 * passed to update. The kept file's name and date live in DataStorage, and SendRequest uses them
 * to ask only for a newer version. Load may be called repeatedly: the call that starts the request
 * handles its reply, and later ones only wait for it.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Content;

/// <summary>
/// Downloads newer texts than the built-in ones, once per run. The last file is cached, and used when the device is offline or nothing
/// has changed.
/// </summary>
/// <param name="update">Receives the built-in texts merged with the newer ones.</param>
public sealed class RemoteLocalizationLoader(LocalizationTable builtIn, Action<LocalizationTable> update)
{
    const string LEVER_CONFIG_KEY = "remote_localization_url";
    const string LAST_DOWNLOADED_FILE_NAME = "RemoteLocalizationLoader_remote_file_name";
    const string LAST_MODIFIED_LOC_TABLE = "RemoteLocalizationLoader_remote_localization_table_last_modified";

    /// <summary>
    /// Stays set after the request has ended, whether it succeeded or failed, so that later calls
    /// of Load send no second one. Only a lost connection clears it.
    /// </summary>
    WebCall? download;
    string downloadAddress = "";
    bool hasLoadedCache;

    static string KeptFile
    {
        get => DataStorage.GetString(LAST_DOWNLOADED_FILE_NAME, true, "");
        set => DataStorage.SetString(LAST_DOWNLOADED_FILE_NAME, value, true);
    }

    static string LastModified
    {
        get => DataStorage.GetString(LAST_MODIFIED_LOC_TABLE, true, "");
        set => DataStorage.SetString(LAST_MODIFIED_LOC_TABLE, value, true);
    }

    public IEnumerator<Wait> Load()
    {
        var address = CdnUrlProvider.RewriteUrl(FlexValues.GetString(LEVER_CONFIG_KEY));
        if (address.Length == 0 || !ApplicationValues.internetAvailable)
        {
            if (!hasLoadedCache) LoadCached();
            yield break;
        }

        var isFirst = download is null;
        if (isFirst) downloadAddress = address;
        else if (!CdnUrlProvider.UrlPathsMatch(address, downloadAddress))
        {
            // This call still goes on to wait for the running request, but requests nothing from
            // the new address.
            DebugEx.LogWarning(LogModule.Localization, $"Remote Localization Loader is already running! {address} has to wait for the next start.");
        }

        // For an address ending in /texts/loc.csv?v=2 the file is loc.csv, since the query isn't
        // part of a URI's segments.
        var (call, file) = (download ??= SendRequest(address), NameIn(address));
        while (!call.IsDone)
        {
            // A request that failed for lack of a network may be repeated.
            if (!ApplicationValues.internetAvailable)
            {
                call.Abort();
                download = null;
                yield break;
            }

            yield return Wait.NextFrame;
        }

        if (!isFirst) yield break;
        if (call.Reply!.IsSuccess)
        {
            HandleReply(call.Reply, file);
            yield break;
        }

        DebugEx.LogWarning(LogModule.Localization, $"Download of {address} failed: {call.Reply.Error}");
        if (!hasLoadedCache) LoadCached();
    }

    static WebCall SendRequest(string address)
    {
        // The date is sent only while the file it belongs to exists under the same name. Otherwise
        // a reply that nothing has changed would leave no texts to read.
        var isKnown = LastModified.Length > 0 && KeptFile == NameIn(address) && File.Exists(PathOf(KeptFile));
        return Stage.Current.Web.Send(new(address) { TimeLimit = RemoteAsset.TimeLimit, Headers = isKnown ? [("If-Modified-Since", LastModified)] : [] });
    }

    /// <summary>An empty reply means that nothing has changed. An unusable reply leaves the cached file's date unchanged.</summary>
    void HandleReply(WebReply reply, string file)
    {
        var date = reply.Headers.GetValueOrDefault("Last-Modified");
        if (reply.Body.Length == 0)
        {
            LoadCached();
            // A reply without a date keeps the old one, which still describes the cached file.
            LastModified = date ?? LastModified;
        }
        else if (LocalizationTable.TryRead(reply.Text) is not { } newer)
        {
            ReportBroken();
            LoadCached();
        }
        else if (TryWriteCache(reply.Body, file))
        {
            (KeptFile, LastModified) = (file, date ?? "");
            // Name and date are stored only once the file is written, so a failed write leaves
            // both as they were. A reply without a date clears the stored one, which makes the
            // next request unconditional.
            builtIn.ReportUntranslated(newer);
            // Merging starts from the built-in texts, not from the table in use, so texts of an
            // earlier cached file don't linger.
            update(builtIn.MergedWith(newer));
        }

        DataStorage.Save(false);
    }

    void LoadCached()
    {
        // Set before the file is checked, so that Load doesn't retry a missing or broken one.
        hasLoadedCache = true;
        var path = PathOf(KeptFile);
        if (!File.Exists(path)) return;
        LocalizationTable? kept = null;
        Log.Guard(() => kept = LocalizationTable.TryRead(File.ReadAllText(path)), $"Reading {path}");
        if (kept is null) ReportBroken();
        else update(builtIn.MergedWith(kept));
    }

    static bool TryWriteCache(byte[] texts, string file)
    {
        try
        {
            DownloadFiles.Replace(PathOf(file), texts);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            DebugEx.LogException(
                LogModule.Localization,
                $"[LOCALIZATION MANAGER] Broken remote localization file! Can't be saved on device! {exception.Message}");
            return false;
        }
    }

    static void ReportBroken() => DebugEx.LogException(LogModule.Localization, "[LOCALIZATION MANAGER] Broken remote localization file! Can't be parsed");

    /// <summary>Only the URL's last segment is used, so that the path can't leave the folder.</summary>
    static string NameIn(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri.Segments[^1].Trim('/') : "";

    static string PathOf(string file) => Path.Combine(Stage.Current.Folders.Data, "Texts", file);
}
