namespace Kestova.Game.Social;

/// <summary>The cloud-save server. Each call reports once, on the main thread and in a later frame; a failure reports nothing or false.</summary>
public interface IBackend
{
    bool inProgress { get; }

    /// <summary>The kind of request that is running, for log lines.</summary>
    string GetRunningCoroutineName();

    /// <summary>Registers the device for a document; an empty id makes a new one.</summary>
    void AuthAnonymous(string userId, string deviceId, string platform, string documentId, Action<AuthResponse?>? complete);

    /// <summary>Reports the document that the provider's account is linked to: the given one if it had none, or if forced.</summary>
    void AuthWithToken(
        string userId, string deviceId, string platform, string idToken, string documentId, string provider, bool forced,
        Action<string>? complete);

    /// <summary>Reports the HTTP status: 409 when somebody else has saved since <paramref name="prevSync"/>, 0 without an answer.</summary>
    void SetDocument(
        string idToken, string documentId, string provider, string data, string lastSync, string prevSync, bool forced, string userId,
        string nakamaId, Action<long>? complete, int sv);

    void GetDocument(string idToken, string documentId, string provider, string lastSync, Action<RemoteUserProfile?>? complete, int sv);

    void DeleteAccount(OrderedDictionary<string, string> authDictionary, Action<bool>? complete);

    void GetCountryCode(Action<string?>? complete);
}

public sealed class AuthResponse
{
    public string id_token = "";
    public string document_id = "";
}
