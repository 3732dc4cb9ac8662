/*
 * Fetches the offer art's metadata and picture, and reads the kept picture back as a sprite. Both
 * downloads are routines that send a request, wait until it is done and then call back on success;
 * after a failure the caller can tell only by its callback not having run. The picture is checked
 * and written on a worker thread before success is reported.
 */
using System.Text.Json;
using Kestova.Game.Content;

namespace Kestova.Game.Offers;

/// <summary>Names the picture that the art service has published last.</summary>
public sealed record AIOfferMetadata(string? image_id, string? header_en);

/// <summary>
/// Talks to the art service's folder on the CDN, and keeps its newest picture in one file. Failures are logged and call nobody.
/// </summary>
public static class LumagraphImageLoader
{
    /// <summary>
    /// One fixed name for whichever picture is newest, so the file doesn't tell its id;
    /// AIOfferDownloadScheduler stores that.
    /// </summary>
    const string CACHE_FILE_NAME = "lumagraph_keyart.png";
    const double METADATA_REQUEST_TIMEOUT_SEC = 15, PictureTimeLimit = 120;

    public static bool HasPicture => File.Exists(CacheFile);

    static string CacheFile => Path.Combine(Stage.Current.Folders.Cache, CACHE_FILE_NAME);

    /// <summary>Null when none has arrived, or its file can't be read.</summary>
    public static Sprite? ReadPicture()
    {
        Sprite? picture = null;
        if (HasPicture)
        {
            // The file may vanish or prove unreadable after the check above, so reading and
            // decoding both happen inside the guard.
            Log.Guard(() => picture = Texture.FromImageFile(File.ReadAllBytes(CacheFile))?.ToSprite(CACHE_FILE_NAME), CACHE_FILE_NAME);
        }

        return picture;
    }

    public static IEnumerator<Wait> DownloadMetadata(string url, Action<AIOfferMetadata?> onComplete)
    {
        var call = Stage.Current.Web.Send(new(url) { TimeLimit = METADATA_REQUEST_TIMEOUT_SEC });
        yield return Wait.Until(() => call.IsDone);
        // Begins after the wait because C# allows no yield return in a try block that has a catch.
        try
        {
            if (call.Reply!.IsSuccess) onComplete(JsonUtil.Deserialize<AIOfferMetadata>(call.Reply.Text, JsonUtil.SerializerMode.Default));
            else Warn($"Metadata download failed: {call.Reply.Error}", url);
        }
        catch (JsonException error)
        {
            Warn($"Metadata JSON parse failed: {error.Message}", url);
        }
    }

    public static IEnumerator<Wait> DownloadPicture(string url, Action onSuccess)
    {
        var call = Stage.Current.Web.Send(new(CdnUrlProvider.RewriteUrl(url)) { TimeLimit = PictureTimeLimit });
        yield return Wait.Until(() => call.IsDone);
        if (!call.Reply!.IsSuccess)
        {
            Warn($"Picture download failed: {call.Reply.Error}", url);
            yield break;
        }

        // Read before the task starts, so the worker thread touches neither the stage nor the
        // call.
        var (file, body) = (CacheFile, call.Reply.Body);
        var storing = Task.Run(() =>
        {
            // Checked before the replacement, so a damaged download leaves the earlier picture in
            // place. A body that gives no texture yields null, which also counts as not whole.
            if (Texture.FromImageFile(body)?.IsWhole() is not true) throw new InvalidDataException("It is no picture, or a damaged one");
            DownloadFiles.Replace(file, body);
        });
        yield return Wait.For(storing);
        // The task wraps its error in an AggregateException; GetBaseException gets the message of
        // the real cause.
        if (storing.Exception is { } error) Warn($"Picture can't be kept: {error.GetBaseException().Message}", url);
        else onSuccess();
    }

    static void Warn(string what, string url) => Log.Warning($"[LumagraphImageLoader] {what} ({url})");
}
