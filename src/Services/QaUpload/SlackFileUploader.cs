/*
 * Posts a text report to a Slack channel without making the caller wait. UploadTextFile only
 * starts a routine, which sends one request at a time and yields until its reply is there. The
 * first reply brings the upload address and the file id that the two later requests need, so their
 * order is fixed. A step that fails logs an error and ends the routine, and nothing is tried
 * again.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Kestova.Services;

/// <summary>Uploads a report in the workspace's three steps: ask for an address, send the bytes there, share the file.</summary>
public sealed class SlackFileUploader(SlackSettings settings) : IReportUploader
{
    const double TimeLimit = 60;

    public void UploadTextFile(string content, string filename, string messageText) =>
        Stage.Current.Routines.Start(UploadFileToSlack(Encoding.UTF8.GetBytes(content), filename, messageText));

    IEnumerator<Wait> UploadFileToSlack(byte[] fileBytes, string filename, string messageText)
    {
        // The length counts UTF-8 bytes, not characters: "é" adds 2.
        var call = Send(Api("files.getUploadURLExternal", ("filename", filename), ("length", fileBytes.Length.ToString(CultureInfo.InvariantCulture))));
        yield return Wait.Until(() => call.IsDone);
        // The transport is checked first, then the body; whichever refuses has already logged why.
        if (HasFailed(call, "Slack get upload URL error: ") || Read(call, "Failed to get upload URL: ") is not { } target) yield break;

        call = Send(new(target.upload_url) { Body = fileBytes });
        yield return Wait.Until(() => call.IsDone);
        // Only the status counts here; this reply isn't read as a SlackResponse.
        if (HasFailed(call, "File upload failed: ")) yield break;

        var files = JsonSerializer.Serialize(new[] { new { id = target.file_id, title = filename } });
        call = Send(Api("files.completeUploadExternal", ("channel_id", settings.Channel), ("initial_comment", messageText), ("files", files)));
        yield return Wait.Until(() => call.IsDone);
        const string Incomplete = "Complete upload error: ";
        if (!HasFailed(call, Incomplete) && Read(call, Incomplete) is not null) Log.Info($"Upload complete response: {call.Reply!.Text}");
    }

    /// <summary>
    /// The leading slash replaces any path in the settings' address: "/team" becomes "/api/...".
    /// </summary>
    WebRequest Api(string method, params (string, string)[] fields) => WebRequest.Form(new Uri(settings.Url, $"/api/{method}").AbsoluteUri, fields);

    WebCall Send(WebRequest request) =>
        Stage.Current.Web.Send(request with { Headers = [("Authorization", $"Bearer {settings.BotToken.Value}")], TimeLimit = TimeLimit });

    /// <summary>
    /// Call it only once the call is done, since Reply is taken to be there.
    /// </summary>
    static bool HasFailed(WebCall call, string message)
    {
        if (!call.Reply!.IsSuccess) Log.Error(message + call.Reply.Error);
        return !call.Reply.IsSuccess;
    }

    /// <summary>The workspace refuses with status 200 and "ok": false.</summary>
    static SlackResponse? Read(WebCall call, string message)
    {
        try
        {
            var response = JsonSerializer.Deserialize<SlackResponse>(call.Reply!.Text);
            if (response is { ok: true }) return response;
            Log.Error(message + response?.error);
        }
        catch (JsonException exception)
        {
            Log.Error(message + exception.Message);
        }

        return null;
    }

    /// <summary>
    /// The names match the JSON keys exactly; a reply without "ok" counts as refused.
    /// </summary>
    sealed record SlackResponse(bool ok = false, string error = "", string upload_url = "", string file_id = "");
}
