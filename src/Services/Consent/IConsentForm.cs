namespace Kestova.Services;

/// <summary>An outside service that knows where consent is needed, and asks for it with a form of its own.</summary>
public interface IConsentForm
{
    /// <exception cref="IOException">The service can't tell.</exception>
    Task<ConsentStatus> Update(bool isUnderAge);

    /// <summary>Ends when the player has dismissed the form.</summary>
    /// <exception cref="IOException">The form can't be shown.</exception>
    Task ShowIfRequired();
}

public enum ConsentStatus
{
    Unknown,
    NotRequired,
    Required,
    Obtained,
}

/// <summary>Has no form, so wherever one is required the game's own popup takes over.</summary>
public sealed class LocalConsentForm : IConsentForm
{
    /// <summary>Null lets the update fail.</summary>
    public ConsentStatus? Status { get; init; } = ConsentStatus.NotRequired;

    public async Task<ConsentStatus> Update(bool isUnderAge)
    {
        await NetworkDelay.For(0);
        return Status ?? throw new IOException("The local consent service was told to fail.");
    }

    public Task ShowIfRequired() => Task.FromException(new IOException("The local consent service has no form."));
}
