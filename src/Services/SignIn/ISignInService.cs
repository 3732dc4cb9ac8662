namespace Kestova.Services;

/// <summary>A platform's account that a player can sign in with.</summary>
public interface ISignInService
{
    /// <summary>Whether it can be offered at all.</summary>
    bool IsAvailable { get; }

    /// <summary>The player's id on the platform; none while nobody is signed in.</summary>
    string? UserId { get; }

    bool IsSignedIn => UserId is not null;

    /// <summary>Ends on the main thread, in a later frame, with whether the player is signed in then.</summary>
    Task<bool> SignIn(params string[] permissions);

    void SignOut();
}

/// <summary>Stands in for a platform that a desktop doesn't have. It signs in whoever the settings name, and checks nothing.</summary>
public sealed class LocalSignIn(string? account) : ISignInService
{
    /// <summary>Plays a player who closes the platform's dialog.</summary>
    public bool IsCancelling { get; set; }

    public bool IsAvailable => !string.IsNullOrEmpty(account);

    public string? UserId { get; private set; }

    public async Task<bool> SignIn(params string[] permissions)
    {
        await NetworkDelay.For(0);
        if (IsAvailable && !IsCancelling) UserId = account;
        return UserId is not null;
    }

    public void SignOut() => UserId = null;
}
