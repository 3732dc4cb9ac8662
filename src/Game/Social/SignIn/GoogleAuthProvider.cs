/*
 * Ties a cloud save to the player's Google Play Games account. Being linked is read from the
 * stored flag, and using the link for a save also takes a live session with the games service.
 * Sign-in goes through the shared gate.
 */
namespace Kestova.Game.Social;

sealed class GoogleAuthProvider : IAuthProvider
{
    const string GOOGLE_AUTH_PROCESSED = "RemoteSavesManager.googleAuthCheck";

    public RemoteSavesManager.AuthSystem AuthSystem => RemoteSavesManager.AuthSystem.Google;

    public string ProviderName => "google";

    public string DocumentIdKey => "RemoteSavesManager.documentIdGoogle";

    public string AuthFlagKey => "RemoteSavesManager.googleAuth";

    public bool Connected => DataStorage.HasKey(AuthFlagKey);

    public bool AuthenticatedForSave => Connected && Outside.Services.PlayGames.IsSignedIn;

    public string GetToken() => Outside.Services.PlayGames.UserId is { } id ? Crypto.Sha1String(id) : "";

    public void SignIn(bool sendRequest, Action<bool> callback)
    {
        // After one success, a call without the player's request gets true without asking the
        // service; a cancelled attempt leaves no mark, so the next one asks again.
        if (!sendRequest && DataStorage.HasKey(GOOGLE_AUTH_PROCESSED))
        {
            callback(true);
            return;
        }

        GooglePlayGamesAuthGate.Authenticate(isSignedIn =>
        {
            DebugEx.Log(LogModule.RemoteSaves, $"Google .ProcessAuthentication: {(isSignedIn ? "Success" : "Canceled")}");
            EventThirdPartyConnect.Send(ProviderName, isSignedIn);
            if (isSignedIn) DataStorage.SetInt(GOOGLE_AUTH_PROCESSED, 1, deviceSpecific: true);
            callback(isSignedIn);
        });
    }
}
