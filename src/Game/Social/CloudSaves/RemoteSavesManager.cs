using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Game.Platform;

namespace Kestova.Game.Social;

/// <summary>
/// Keeps the player's profile in a document of the cloud. Each upload has a stamp in seconds and names the one before it, so
/// the server notices when another device has saved in between. The player then decides which progress goes on.
/// </summary>
public static partial class RemoteSavesManager
{
    public const string DOCUMENT_ID = "RemoteSavesManager.documentId", ID_TOKEN = "RemoteSavesManager.idToken";

    const string LAST_SYNC_SEC = "RemoteSavesManager.lastSyncSec", SENT_SYNC_SEC = "RemoteSavesManager.sentSyncSec";
    const int VERSION = 2, Saved = 200, NotTheOwner = 403, Conflict = 409;

    static IBackend? createdBackend;
    static bool forcedSave, isSaveOwed, isPlayerDeciding, isPreparingRequest;

    /// <summary>Carries the cloud's profile, the action that takes it, and the one that keeps this device's.</summary>
    public static event Action<RemoteUserProfile, Action, Action>? onConflictDetected;

    /// <summary>The profile that the player has chosen to go on with; the restart applies it.</summary>
    public static RemoteUserProfile? remoteUserProfile { get; set; }

    /// <summary>The account was deleted, so nothing of it may stay on this device.</summary>
    public static bool forced { get; set; }

    /// <summary>Empty until the device is registered.</summary>
    public static string documentId { get => ReadText(DOCUMENT_ID); private set => Store(DOCUMENT_ID, value); }

    public static bool IsBusy => isPreparingRequest || backend.inProgress;

    static IBackend backend => createdBackend ??= new BackendV1(Outside.Services.CloudSaves);

    /// <summary>The stamp of the document as this device last knew it.</summary>
    static long lastSync { get => ReadSeconds(LAST_SYNC_SEC); set => Store(LAST_SYNC_SEC, Text(value)); }

    /// <summary>The stamp of the last upload, whose answer may never have come.</summary>
    static long sentSync { get => ReadSeconds(SENT_SYNC_SEC); set => Store(SENT_SYNC_SEC, Text(value)); }

    static string Installation => Crypto.Sha1String("installation" + UserIdentifiers.installId);

    /// <summary>Uploads the profile. While the backend is busy, the player is deciding or hasn't agreed, it follows afterwards.</summary>
    public static void Save()
    {
        if (documentId.Length == 0 || remoteUserProfile is not null || forced) return;
        isSaveOwed = IsBusy || isPlayerDeciding || !HasConsent("save");
        if (isSaveOwed) return;

        isPreparingRequest = true;
        EngineEventsHelper.StartRoutine(Upload());
    }

    /// <summary>Fetches a document and lets the player decide if it isn't this device's.</summary>
    /// <param name="forced">Whether the document is known to be another than the one that this device has saved to.</param>
    /// <param name="callback">Gets false when it is over; it isn't called when nobody listens for conflicts.</param>
    public static void Load(bool forced, Action<bool>? callback, AuthSystem authSystem)
    {
        if (!HasConsent("load") || IsBusy || documentId.Length == 0)
        {
            callback?.Invoke(false);
            return;
        }

        var provider = Array.Find(thirdParties, provider => provider.AuthSystem == authSystem && provider.AuthenticatedForSave) ?? anonymous;
        backend.GetDocument(provider.GetToken(), ReadText(provider.DocumentIdKey), provider.ProviderName, Text(lastSync), OnLoaded, VERSION);

        void OnLoaded(RemoteUserProfile? profile)
        {
            if (profile?.GetDate() is not null && IsInConflict(profile, forced))
            {
                isPlayerDeciding = onConflictDetected is not null;
                onConflictDetected?.Invoke(profile, () => TakeCloud(profile, provider, callback), () => KeepDevice(callback));
                return;
            }

            callback?.Invoke(false);
            SaveIfOwed();
        }
    }

    /// <summary>Forgets what belonged to the game that has ended. Its requests were stopped with the routines.</summary>
    public static void UnsubscribeAll()
    {
        (onConflictDetected, createdBackend) = (null, null);
        forcedSave = isSaveOwed = isPlayerDeciding = isPreparingRequest = false;
    }

    internal static void ResetAll() => (remoteUserProfile, forced) = (null, false);

    /// <summary>
    /// The cloud gets nothing that this disk doesn't have. After a kill, the game would else take its own upload for a stranger's, and
    /// orders that are granted in it would be granted again.
    /// </summary>
    static IEnumerator<Wait> Upload()
    {
        // The caller may be in the middle of a change.
        yield return Wait.EndOfFrame;

        // Stamps only grow, so that two saves within a second, or a clock that was set back, still differ.
        var stamp = Math.Max((long)Stage.Current.Clock.UtcNow.TotalSeconds(utc: true), Math.Max(lastSync, sentSync) + 1);
        sentSync = stamp;
        var data = JsonUtil.Serialize(TakeProfile(stamp), JsonUtil.SerializerMode.Fast);
        DataStorage.WhenSaved(() => Send(data, stamp), failed: PutOff);
    }

    /// <summary>The upload follows when the disk can be written again. Until then the player can sign in, or delete the account.</summary>
    static void PutOff()
    {
        (isPreparingRequest, isSaveOwed) = (false, true);
        DataStorage.WhenSaved(SaveIfOwed);
    }

    static void Send(string data, long stamp)
    {
        isPreparingRequest = false;
        var provider = Array.Find(thirdParties, static provider => provider.AuthenticatedForSave) ?? anonymous;
        backend.SetDocument(
            provider.GetToken(), documentId, provider.ProviderName, data, Text(stamp), Text(lastSync), forcedSave, UserIdentifiers.userId,
            UserIdentifiers.nakamaUserId, status => OnSaved(status, stamp), VERSION);
    }

    static RemoteUserProfile TakeProfile(long stamp)
    {
        // The game-server account goes with the profile, also when teams haven't been opened yet.
        UserIdentifiers.LoadUserId2();
        return new()
        {
            userId = UserIdentifiers.userId,
            appVersion = ApplicationValues.version,
            deviceName = Environment.MachineName,
            date = DateTimeExtensions.UnixTimeStampSecondsToDateTimeLocal(stamp).ToString(CultureInfo.InvariantCulture),
            snapshot = DataStorage.GetSnapshot(false),
            level = ProfileStorage.numLevels,
            exp = CurrencyManager.instance.expSystem.CurrentLevelNum,
            coins = ProfileStorage.numCoins,
            gems = ProfileStorage.numGems,
            syncSeconds = stamp,
            installation = Installation,
            isWhole = true,
        };
    }

    static void OnSaved(long status, long stamp)
    {
        if (status == Conflict)
        {
            Load(forced: true, null, AuthSystem.Anonymous);
            return;
        }

        if (status == NotTheOwner)
        {
            Register(static _ => SaveIfOwed());
            return;
        }

        if (status == Saved)
        {
            DebugEx.Log(LogModule.RemoteSaves, "Cloud save done!");
            (lastSync, forcedSave) = (stamp, false);
        }

        SaveIfOwed();
    }

    static void SaveIfOwed()
    {
        if (isSaveOwed) Save();
    }

    /// <summary>An upload of this device whose answer got lost is no conflict: it is confirmed now, and saving goes on from it.</summary>
    static bool IsInConflict(RemoteUserProfile profile, bool isForced)
    {
        var stamp = profile.GetSyncSeconds();
        if (profile.installation == Installation && stamp > lastSync && stamp <= sentSync)
        {
            (lastSync, isSaveOwed) = (stamp, isSaveOwed || stamp < sentSync);
            return false;
        }

        return isForced || profile.userId != UserIdentifiers.userId || profile.deviceName != Environment.MachineName || stamp != lastSync;
    }

    static void TakeCloud(RemoteUserProfile profile, IAuthProvider provider, Action<bool>? callback)
    {
        documentId = ReadText(provider.DocumentIdKey);
        remoteUserProfile = profile;
        SetMainDocument();
        Stage.Current.Scenes.Load("Wait");
        callback?.Invoke(false);
    }

    /// <summary>
    /// Called by the restart together with applying the profile. Any earlier, and a game that is ended in between would take
    /// its old progress for the cloud's, and overwrite that without asking.
    /// </summary>
    internal static void ConfirmTaken(RemoteUserProfile profile)
    {
        (lastSync, sentSync) = (profile.GetSyncSeconds(), 0);
        DataStorage.Save(true);
    }

    static void KeepDevice(Action<bool>? callback)
    {
        (isPlayerDeciding, forcedSave) = (false, true);
        SetMainDocument();
        EventCloudSaveConflict.Send(!thirdParties.Any(static provider => provider.Connected), UserIdentifiers.userId);
        Save();
        callback?.Invoke(false);
    }

    static bool HasConsent(string purpose)
    {
        if (GDPR.state is GDPR.State.Accepted) return true;
        DebugEx.LogWarning(LogModule.RemoteSaves, $"Skipping {purpose}. GDPR declined!");
        return false;
    }

    static string ReadText(string key) => DataStorage.GetString(key, deviceSpecific: true, "");

    static long ReadSeconds(string key) => long.TryParse(ReadText(key), CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;

    static string Text(long seconds) => seconds.ToString(CultureInfo.InvariantCulture);

    static void Store(string key, string value)
    {
        DataStorage.SetString(key, value, deviceSpecific: true);
        DataStorage.Save(false);
    }
}
