/*
 * Ties a cloud save to the player's VK ID. Authorizing stores the user id encrypted, and the token
 * is its SHA-1 digest, computed at each call. No live session is consulted: the flag and the
 * stored id together decide whether the token can be used.
 */
namespace Kestova.Game.Social;

sealed class VkAuthProvider : IAuthProvider
{
    /// <summary>Sealed, since the backend takes its digest as the credential.</summary>
    const string VK_USER_ID = "RemoteSavesManager.vkUserId";

    public RemoteSavesManager.AuthSystem AuthSystem => RemoteSavesManager.AuthSystem.Vk;

    public string ProviderName => "vk";

    public string DocumentIdKey => "RemoteSavesManager.documentIdVk";

    public string AuthFlagKey => "RemoteSavesManager.vkAuth";

    public bool Connected => DataStorage.HasKey(AuthFlagKey);

    public bool AuthenticatedForSave => Connected && GetToken().Length > 0;

    public string GetToken() => EncryptedStorage.GetString(VK_USER_ID) is { Length: > 0 } id ? Crypto.Sha1String(id) : "";

    public void SignIn(bool sendRequest, Action<bool> callback)
    {
        // A linked player whose stored id is gone is sent to authorize again when asking for it,
        // because Connected alone doesn't end the call here.
        if (!sendRequest || AuthenticatedForSave)
        {
            callback(true);
            return;
        }

        VkIdAuth.Instance.Authorize(result =>
        {
            if (result.success) EncryptedStorage.SetString(VK_USER_ID, result.userId);
            else DebugEx.LogError(LogModule.RemoteSaves, "VK authorize failed: " + result.error);
            DataStorage.Save(false);
            EventThirdPartyConnect.Send(ProviderName, result.success);
            callback(result.success);
        });
    }
}
