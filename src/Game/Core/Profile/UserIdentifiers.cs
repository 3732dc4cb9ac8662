namespace Kestova.Game.Core;

/// <summary>The ids of the player and of this installation.</summary>
public static class UserIdentifiers
{
    const string USER_ID = "Kestova.UserIdentifiers.userId";
    const string USER_ID_2 = "Kestova.UserIdentifiers.userId2";
    const string NAKAMA_USER_ID = "Kestova.UserIdentifiers.nakamaUserId";
    const string INSTALL_ID = "Kestova.UserIdentifiers.INSTALL_ID";
    const string USER_EMAIL = "Kestova.UserIdentifiers.userEmail";
    const string TAPJOY_ID = "Kestova.UserIdentifiers.tapjoyId";

    /// <summary>The player's id; it changes when a cloud profile is restored.</summary>
    public static string userId => GetOrMake(USER_ID, deviceSpecific: true);

    /// <summary>The id of the progress, which is saved with the profile.</summary>
    public static string userId2 => GetOrMake(USER_ID_2, deviceSpecific: false);

    public static string installId => GetOrMake(INSTALL_ID, deviceSpecific: true);

    /// <summary>The player's account on the game server; empty before the first sign-in.</summary>
    public static string nakamaUserId => DataStorage.GetString(NAKAMA_USER_ID, deviceSpecific: true, "");

    /// <summary>Each data folder counts as a device of its own.</summary>
    public static string deviceId => Crypto.Sha1String("device" + installId);

    public static void SetNakamaUserId(string id)
    {
        DataStorage.SetString(NAKAMA_USER_ID, id, deviceSpecific: true);
        DataStorage.Save(false);
    }

    /// <summary>Where the receipts of web payments go; empty until the player has entered it.</summary>
    public static string userEmail => DataStorage.GetString(USER_EMAIL, deviceSpecific: true, "");

    /// <summary>The id that the offerwall has given to the player, if any.</summary>
    public static string tapjoyId => DataStorage.GetString(TAPJOY_ID, deviceSpecific: false, "");

    public static void SetEmail(string? email) => DataStorage.SetString(USER_EMAIL, email, deviceSpecific: true);

    public static void SetTapjoyId(string? id)
    {
        DataStorage.SetString(TAPJOY_ID, id, deviceSpecific: false);
        DataStorage.Save(false);
    }

    public static void ForcedSetUserId(string newId)
    {
        DataStorage.SetString(USER_ID, newId, deviceSpecific: true);
        DataStorage.Save(true);
    }

    /// <summary>Makes sure that a restored profile has a progress id.</summary>
    public static void LoadUserId2() => _ = userId2;

    /// <summary>Resets the identifiers to those of a new player on a new installation.</summary>
    public static void Reset()
    {
        Make(USER_ID, deviceSpecific: true);
        Make(USER_ID_2, deviceSpecific: false);
        Make(INSTALL_ID, deviceSpecific: true);
        foreach (var key in (string[])[USER_EMAIL, NAKAMA_USER_ID, TAPJOY_ID]) DataStorage.DeleteKey(key);
        DataStorage.Save(false);
    }

    static string GetOrMake(string key, bool deviceSpecific)
    {
        var id = DataStorage.GetString(key, deviceSpecific, "");
        if (id.Length > 0) return id;
        id = Make(key, deviceSpecific);
        DataStorage.Save(true);
        return id;
    }

    static string Make(string key, bool deviceSpecific)
    {
        var id = $"{new DateTimeOffset(Stage.Current.Clock.UtcNow).ToUnixTimeMilliseconds()}{Guid.NewGuid()}";
        DataStorage.SetString(key, id, deviceSpecific);
        return id;
    }
}
