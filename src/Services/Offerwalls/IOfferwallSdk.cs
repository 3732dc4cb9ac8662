namespace Kestova.Services;

/// <summary>A service that shows tasks and keeps credits for the player who finishes them. A failed request ends its task with the error.</summary>
public interface IOfferwallSdk
{
    /// <summary>Raised with the placement when its content covers the game.</summary>
    event Action<string>? ContentShown;

    event Action<string>? ContentDismissed;

    event Action<int>? EarnedCurrency;

    bool IsConnected { get; }

    /// <param name="hasConsent">Null while the player hasn't decided.</param>
    void SetPrivacy(bool isSubjectToGdpr, bool? hasConsent);

    Task Connect();

    Task SetUserId(string userId);

    Task RequestContent(string placement);

    bool IsContentReady(string placement);

    void ShowContent(string placement);

    Task<int> GetBalance();

    /// <returns>The credits that remain.</returns>
    Task<int> Spend(int credits);
}
