using Kestova.Game.Platform;

namespace Kestova.Game.Social;

/// <summary>Who owns the document: every device has an anonymous account, and sign-in providers lead other devices to it.</summary>
public static partial class RemoteSavesManager
{
    /// <summary>The name under which the backend knows this game's clients.</summary>
    const string PLATFORM = "android";

    /// <summary>Stored from the player's decision until the device is erased.</summary>
    const string DELETION_ASKED = "RemoteSavesManager.deletionAsked";

    static readonly AnonymousAuthProvider anonymous = new();
    static readonly FacebookAuthProvider facebook = new();
    static readonly AppleAuthProvider apple = new();
    static readonly GoogleAuthProvider google = new();
    static readonly VkAuthProvider vk = new();
    static readonly IAuthProvider[] thirdParties = [facebook, apple, google, vk], conflictOrder = [apple, google, facebook, vk];

    public enum AuthSystem
    {
        Anonymous,
        Facebook,
        Apple,
        Google,
        Vk,
    }

    public static bool connectedFacebook => facebook.Connected;

    public static bool connectedApple => apple.Connected;

    public static bool connectedGoogle => google.Connected;

    public static bool connectedVk => vk.Connected;

    /// <summary>The providers that are linked to another document than the main one.</summary>
    static IEnumerable<IAuthProvider> Strays =>
        conflictOrder.Where(static provider => provider.Connected && ReadText(provider.DocumentIdKey) != documentId);

    /// <summary>Registers the device at the start, unless it has a document and its token.</summary>
    public static void Auth(Action<bool>? callback)
    {
        if (!HasConsent("auth"))
        {
            callback?.Invoke(false);
            return;
        }

        FacebookAuthProvider.PrepareForStartupAuth();
        if (documentId.Length > 0 && anonymous.GetToken().Length > 0) callback?.Invoke(true);
        else Register(callback);
    }

    public static void AuthFacebook(bool sendRequest, Action<bool>? callback) => AuthProvider(facebook, sendRequest, callback);

    public static void AuthApple(bool sendRequest, Action<bool>? callback) => AuthProvider(apple, sendRequest, callback);

    public static void AuthGoogle(bool sendRequest, Action<bool>? callback) => AuthProvider(google, sendRequest, callback);

    public static void AuthVk(bool sendRequest, Action<bool>? callback) => AuthProvider(vk, sendRequest, callback);

    /// <summary>Deletes the account in the cloud, then everything on this device, and ends the game.</summary>
    public static void DeleteAccount(Action? fail)
    {
        // A deletion that waited for the network would surprise the player long after they have gone back to playing.
        if (IsBusy || !Outside.Services.CloudSaves.IsReachable)
        {
            OnFailed();
            return;
        }

        isPreparingRequest = true;
        DataStorage.SetBool(DELETION_ASKED, true, deviceSpecific: true);
        DataStorage.WhenSaved(Request, failed: Request);

        void Request()
        {
            isPreparingRequest = false;
            RequestDeletion(OnFailed);
        }

        void OnFailed()
        {
            DataStorage.DeleteKey(DELETION_ASKED);
            DataStorage.Save(false);
            fail?.Invoke();
        }
    }

    /// <summary>
    /// Finishes a deletion during which the game was ended. The cloud may have forgotten the player already, and would get the whole
    /// profile again with the next upload.
    /// </summary>
    /// <param name="otherwise">Called when there is none, or it fails.</param>
    public static void FinishDeletion(Action otherwise)
    {
        if (DataStorage.GetBool(DELETION_ASKED, deviceSpecific: true, false)) DeleteAccount(otherwise);
        else otherwise();
    }

    static void RequestDeletion(Action fail)
    {
        var connected = Array.FindAll(thirdParties, static provider => provider.Connected);
        var request = new OrderedDictionary<string, string>
        {
            ["user_id"] = UserIdentifiers.userId,
            ["device_id"] = UserIdentifiers.deviceId,
            ["platform"] = PLATFORM,
        };
        foreach (var provider in connected) request["token_" + provider.ProviderName] = provider.GetToken();
        backend.DeleteAccount(request, isDeleted =>
        {
            if (isDeleted) EraseDevice(connected);
            else fail();
        });
    }

    static void EraseDevice(IAuthProvider[] connected)
    {
        foreach (var provider in connected) Log.Guard(provider.Logout, provider);
        AnalyticsHub.SendEvent("accountDeleted", new Dictionary<string, object> { ["document"] = documentId });
        (forced, remoteUserProfile) = (true, null);
        Stage.Current.Scenes.Load("Wait");
    }

    static void Register(Action<bool>? callback) =>
        backend.AuthAnonymous(UserIdentifiers.userId, UserIdentifiers.deviceId, PLATFORM, documentId, response =>
        {
            if (response is not null)
            {
                if (documentId.Length > 0 && documentId != response.document_id) ForgetLinks();
                EncryptedStorage.SetString(ID_TOKEN, response.id_token);
                documentId = response.document_id;
            }

            callback?.Invoke(response is not null);
        });

    /// <summary>The server has given out a new document, to which no provider leads and nothing was saved yet.</summary>
    static void ForgetLinks()
    {
        foreach (var provider in thirdParties) DataStorage.DeleteKey(provider.AuthFlagKey);
        (lastSync, isSaveOwed) = (0, true);
    }

    static void AuthProvider(IAuthProvider provider, bool sendRequest, Action<bool>? callback)
    {
        if (!HasConsent("auth " + provider.ProviderName))
        {
            GDPR.ShowDialog(static () => { });
            callback?.Invoke(false);
        }
        else if (IsBusy)
        {
            var running = isPreparingRequest ? nameof(IBackend.SetDocument) : backend.GetRunningCoroutineName();
            DebugEx.LogWarning(LogModule.RemoteSaves, $"Skipping auth {provider.ProviderName}. Backend in progress: {running}");
            callback?.Invoke(false);
        }
        else
        {
            // The server may not know this device: it was away at the start, or the settings name another one now.
            provider.SignIn(sendRequest, Then(() => Register(Then(() => LinkProvider(provider, callback), callback)), callback));
        }
    }

    static void LinkProvider(IAuthProvider provider, Action<bool>? callback)
    {
        Link(provider, forced: false, Then(OnLinked, callback));

        void OnLinked()
        {
            if (provider.AuthFlagKey.Length > 0) DataStorage.SetInt(provider.AuthFlagKey, 1, deviceSpecific: true);
            if (thirdParties.Any(other => other != provider && other.Connected))
            {
                SolveConflicts(callback);
                return;
            }

            documentId = ReadText(provider.DocumentIdKey);
            Register(Then(OnRegistered, callback));
        }

        void OnRegistered()
        {
            callback?.Invoke(true);

            // A player who signs in to keep the village safe expects it in the cloud now, and not after the next order.
            isSaveOwed = true;
            Load(forced: true, null, provider.AuthSystem);
        }
    }

    /// <summary>The sign-in has worked, whichever progress the player then chooses.</summary>
    static void SolveConflicts(Action<bool>? callback)
    {
        callback?.Invoke(true);
        if (Strays.FirstOrDefault() is { } stray) Load(forced: true, null, stray.AuthSystem);
    }

    static void SetMainDocument()
    {
        foreach (var stray in Strays.ToList()) Link(stray, forced: true, static _ => SaveIfOwed());
    }

    static void Link(IAuthProvider provider, bool forced, Action<bool> complete) => backend.AuthWithToken(
        UserIdentifiers.userId, UserIdentifiers.deviceId, PLATFORM, provider.GetToken(), documentId, provider.ProviderName, forced, linked =>
        {
            if (linked.Length > 0) Store(provider.DocumentIdKey, linked);
            else DebugEx.LogError(LogModule.RemoteSaves, $"{provider.ProviderName} AuthWithToken was canceled.");
            complete(linked.Length > 0);
        });

    /// <summary>A completion that goes on after a success, and hands a failure to the caller.</summary>
    static Action<bool> Then(Action next, Action<bool>? callback) => hasWorked =>
    {
        if (hasWorked) next();
        else callback?.Invoke(false);
    };
}
