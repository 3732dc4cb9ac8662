/*
 * Each public method names its kind of request, gathers the form fields and says how the reply
 * becomes the value for its callback. Post makes a form of them and Start runs Send as a routine,
 * which waits for the network where needed, hands the request to the link and then completes.
 * GetCountryCode has no fields and goes straight to Start. The list of running kinds is the only
 * state that changes, and it answers whether anything is in progress.
 */
using System.Globalization;
using System.Text.Json;
using Kestova.Services;

namespace Kestova.Game.Social;

/// <summary>Turns each cloud-save operation into one signed form. Without a network, all but a sign-in wait for it.</summary>
public sealed class BackendV1(IServerLink link) : IBackend
{
    const double TimeLimit = 30, CountryCodeTimeLimit = 3;

    /// <summary>
    /// The order decides which name is reported when several kinds run at once. A kind that is left
    /// out here would still count as in progress, but under an empty name.
    /// </summary>
    static readonly string[] kinds =
        [nameof(GetDocument), nameof(SetDocument), nameof(AuthWithToken), nameof(AuthAnonymous), nameof(DeleteAccount), nameof(GetCountryCode)];

    /// <summary>
    /// A list and not a set, because two requests of one kind may overlap: each adds an entry and
    /// removes one, so the first to end doesn't hide the other.
    /// </summary>
    readonly List<string> running = [];

    public bool inProgress => running.Count > 0;

    public string GetRunningCoroutineName() => Array.Find(kinds, running.Contains) ?? "";

    /// <summary>
    /// A reply without a document id counts as a failure, since the caller stores that id as its
    /// document.
    /// </summary>
    public void AuthAnonymous(string userId, string deviceId, string platform, string documentId, Action<AuthResponse?>? complete) => Post(
        nameof(AuthAnonymous),
        [("user_id", userId), ("device_id", deviceId), ("platform", platform), ("document_id", documentId), Token(userId, deviceId, platform)],
        reply => complete?.Invoke(Parse<AuthResponse>(reply, static text => text) is { document_id.Length: > 0 } response ? response : null));

    public void AuthWithToken(
        string userId, string deviceId, string platform, string idToken, string documentId, string provider, bool forced,
        Action<string>? complete) => Post(
        nameof(AuthWithToken),
        [
            ("id_token", idToken), ("document_id", documentId), ("provider", provider), Token(idToken, documentId, provider),
            ("user_id", userId), ("device_id", deviceId), ("platform", platform), ("forced", forced ? "true" : "false"),
        ],
        reply => complete?.Invoke(reply.IsSuccess ? reply.Text : ""));

    public void SetDocument(
        string idToken, string documentId, string provider, string data, string lastSync, string prevSync, bool forced, string userId,
        string nakamaId, Action<long>? complete, int sv)
    {
        // The token covers only the first three values, in this order; the profile data is
        // compressed but not part of the hash.
        List<(string, string)> fields =
        [
            ("id_token", idToken), ("document_id", documentId), ("provider", provider), ("data", StringCompression.Compress(data)),
            ("last_sync", lastSync), ("prev_sync", prevSync), ("forced", forced ? "1" : "0"), Token(idToken, documentId, provider),
            ("user_id", userId), Version(sv), ("app_version", ApplicationValues.version),
        ];
        if (nakamaId.Length > 0) fields.Add(("nakama_id", nakamaId));
        Post(nameof(SetDocument), fields, reply =>
        {
            DebugEx.Log(LogModule.RemoteSaves, $"Response Code: {reply.Status}");
            complete?.Invoke(reply.Status);
        });
    }

    /// <summary>
    /// The decoders are tried from left to right, so a document is read whether it is compressed in
    /// either way or plain text.
    /// </summary>
    public void GetDocument(
        string idToken, string documentId, string provider, string lastSync, Action<RemoteUserProfile?>? complete, int sv) => Post(
        nameof(GetDocument),
        [
            ("id_token", idToken), ("document_id", documentId), ("provider", provider), ("last_sync", lastSync),
            Token(idToken, documentId, provider), Version(sv),
        ],
        reply => complete?.Invoke(
            Parse<RemoteUserProfile>(reply, StringCompression.Decompress, StringCompression.DecompressGZip, static text => text)));

    /// <summary>
    /// The entries are posted just as the caller gives them, with no token added.
    /// </summary>
    public void DeleteAccount(OrderedDictionary<string, string> authDictionary, Action<bool>? complete) =>
        Post(nameof(DeleteAccount), authDictionary.Select(static entry => (entry.Key, entry.Value)), reply => complete?.Invoke(reply.IsSuccess));

    public void GetCountryCode(Action<string?>? complete) => Start(
        nameof(GetCountryCode),
        new(AddressOf(nameof(GetCountryCode))) { TimeLimit = CountryCodeTimeLimit },
        reply => complete?.Invoke(Parse<CountryCodeContainer>(reply, static text => text) is { country: { Length: > 0 } code } ? code : null));

    (string, string) Token(params string[] values) => ("token", Crypto.Sha1String(link.Key + string.Concat(values)));

    static (string, string) Version(int sv) => ("sv", sv.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// The method's name is part of the address: GetDocument is sent to getDocument, so renaming a
    /// method changes where its request goes.
    /// </summary>
    string AddressOf(string kind) => link.Address + JsonNamingPolicy.CamelCase.ConvertName(kind);

    void Post(string kind, IEnumerable<(string, string)> fields, Action<WebReply> complete) =>
        Start(kind, WebRequest.Form(AddressOf(kind), fields) with { TimeLimit = TimeLimit }, complete);

    void Start(string kind, WebRequest request, Action<WebReply> complete) => EngineEventsHelper.StartRoutine(Send(kind, request, complete));

    IEnumerator<Wait> Send(string kind, WebRequest request, Action<WebReply> complete)
    {
        // A request that still waits for the network counts as in progress too.
        running.Add(kind);
        while (kind != nameof(AuthWithToken) && !link.IsReachable) yield return Wait.RealSeconds(1);

        var call = link.Send(request);
        yield return Wait.For(call);
        // Removed before completing, because a callback may start the next request, as the load
        // after a save conflict does, and would otherwise find the backend busy.
        running.Remove(kind);
        complete(call.Result);
    }

    /// <summary>Takes the first of the encodings that gives a record. An empty reply holds none.</summary>
    static T? Parse<T>(WebReply reply, params Func<string, string>[] decoders) where T : class
    {
        if (!reply.IsSuccess || reply.Body.Length == 0) return null;
        foreach (var decode in decoders)
        {
            try
            {
                // A decoder that yields null passes on to the next one without a warning.
                if (JsonUtil.Deserialize<T>(decode(reply.Text), JsonUtil.SerializerMode.Default) is { } record) return record;
            }
            catch (Exception exception) when (exception is FormatException or InvalidDataException or JsonException)
            {
                // Only the last failure is logged, as the earlier ones are normal for a reply in
                // another encoding. Other kinds of exception leave the method.
                if (decode == decoders[^1]) DebugEx.LogWarning(LogModule.RemoteSaves, $"The reply is no {typeof(T).Name}: {exception.Message}");
            }
        }

        return null;
    }

    sealed record CountryCodeContainer(string? country);
}
