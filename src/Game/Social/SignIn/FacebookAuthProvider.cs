/*
 * Ties a cloud save to the player's Facebook account. The platform service holds the session,
 * while the store holds a digest of the user's id, written after a successful sign-in. GetToken
 * prefers the live id and falls back to that stored digest when the service reports none.
 */
using Kestova.Services;

namespace Kestova.Game.Social;

sealed class FacebookAuthProvider : IAuthProvider
{
    const string FACEBOOK_AUTH = "RemoteSavesManager.facebookAuth", ID_TOKEN_FACEBOOK = "RemoteSavesManager.idTokenFacebook";

    public RemoteSavesManager.AuthSystem AuthSystem => RemoteSavesManager.AuthSystem.Facebook;

    public string ProviderName => "facebook";

    public string DocumentIdKey => "RemoteSavesManager.documentIdFacebook";

    public string AuthFlagKey => FACEBOOK_AUTH;

    public bool Connected => Service.IsSignedIn;

    public bool AuthenticatedForSave => Connected;

    static ISignInService Service => Outside.Services.Facebook;

    /// <summary>The link ends with every start; the document's id stays.</summary>
    public static void PrepareForStartupAuth()
    {
        Service.SignOut();
        DataStorage.DeleteKey(ID_TOKEN_FACEBOOK);
        DataStorage.DeleteKey(FACEBOOK_AUTH);
    }

    public string GetToken() => Service.UserId is { } id ? Crypto.Sha1String(id) : EncryptedStorage.GetString(ID_TOKEN_FACEBOOK);

    public async void SignIn(bool sendRequest, Action<bool> callback)
    {
        // Without the player's request no sign-in is started, yet the answer is still true, so a
        // caller that needs a live session has to look at Connected.
        if (!sendRequest || Connected)
        {
            callback(true);
            return;
        }

        var isSignedIn = await Service.SignIn("public_profile", "email");
        if (isSignedIn) EncryptedStorage.SetString(ID_TOKEN_FACEBOOK, GetToken());
        else DebugEx.Log(LogModule.RemoteSaves, "User cancelled login");
        EventThirdPartyConnect.Send(ProviderName, isSignedIn);
        callback(isSignedIn);
    }

    public void Logout() => Service.SignOut();
}
