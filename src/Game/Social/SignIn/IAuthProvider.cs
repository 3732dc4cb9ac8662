namespace Kestova.Game.Social;

/// <summary>One way to own a cloud save. A provider has no state of its own: that is in the store and with its platform.</summary>
public interface IAuthProvider
{
    RemoteSavesManager.AuthSystem AuthSystem { get; }

    /// <summary>Its name on the backend.</summary>
    string ProviderName { get; }

    /// <summary>The stored key of the document that it is linked to.</summary>
    string DocumentIdKey { get; }

    /// <summary>The stored key that exists once it is linked; empty when it has none.</summary>
    string AuthFlagKey => "";

    bool Connected => false;

    /// <summary>Whether its token can be used now.</summary>
    bool AuthenticatedForSave { get; }

    string GetToken();

    /// <param name="sendRequest">Whether the player has asked for it, so that the platform may show its dialog.</param>
    void SignIn(bool sendRequest, Action<bool> callback);

    void Logout()
    {
    }
}

sealed class AnonymousAuthProvider : IAuthProvider
{
    public RemoteSavesManager.AuthSystem AuthSystem => RemoteSavesManager.AuthSystem.Anonymous;

    public string ProviderName => "anonymous";

    public string DocumentIdKey => RemoteSavesManager.DOCUMENT_ID;

    public bool AuthenticatedForSave => true;

    public string GetToken() => EncryptedStorage.GetString(RemoteSavesManager.ID_TOKEN);

    public void SignIn(bool sendRequest, Action<bool> callback) => callback(true);
}

/// <summary>This platform has no such sign-in.</summary>
sealed class AppleAuthProvider : IAuthProvider
{
    public RemoteSavesManager.AuthSystem AuthSystem => RemoteSavesManager.AuthSystem.Apple;

    public string ProviderName => "apple";

    public string DocumentIdKey => "RemoteSavesManager.documentIdApple";

    public bool Connected => AuthenticatedForSave;

    public bool AuthenticatedForSave => false;

    public string GetToken() => "";

    public void SignIn(bool sendRequest, Action<bool> callback) => callback(false);
}
