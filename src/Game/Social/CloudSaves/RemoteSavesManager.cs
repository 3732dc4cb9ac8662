namespace Kestova.Game.Social;

/// <summary>Keeps the player's profile in the cloud. What is wanted of the next restart waits here.</summary>
public static class RemoteSavesManager
{
    /// <summary>The profile that the player has chosen to go on with.</summary>
    public static RemoteUserProfile? remoteUserProfile { get; set; }

    /// <summary>The account was deleted, so nothing of it may stay on this device.</summary>
    public static bool forced { get; set; }

    // There is nowhere to sign in yet.
    public static bool connectedFacebook => false;

    public static bool connectedGoogle => false;

    public static bool connectedVk => false;

    /// <summary>Copies the profile into the cloud, if the player is signed in.</summary>
    public static void Save()
    {
    }

    internal static void ResetAll()
    {
        remoteUserProfile = null;
        forced = false;
    }
}
