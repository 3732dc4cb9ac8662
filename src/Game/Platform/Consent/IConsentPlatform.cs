namespace Kestova.Game.Platform;

/// <summary>One way to ask for the player's consent, with the answer that it has got.</summary>
public interface IConsentPlatform
{
    /// <summary>Its name in analytics.</summary>
    string name { get; }

    bool applicable { get; }

    /// <summary>False once it has failed to ask, so that the next platform takes over.</summary>
    bool active { get; }

    GDPR.State state { get; }

    /// <param name="silent">Whether an acceptance goes unreported.</param>
    /// <param name="shown">Called when the platform has asked, or has nothing to ask.</param>
    void ShowDialog(bool silent, Action shown, Action showFailed);

    void Accept();

    void Decline();
}
