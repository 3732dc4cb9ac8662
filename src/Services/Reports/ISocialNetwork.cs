namespace Kestova.Services;

/// <summary>A social network that keeps statistics of the game's use.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }

    /// <param name="gameShown">Gets false when a screen of the network covers the game, and true when it is gone.</param>
    Task Initialize(Action<bool> gameShown);

    void ActivateApp();
}

/// <summary>Only logs the activation.</summary>
public sealed class LocalSocialNetwork : ISocialNetwork
{
    public bool IsInitialized { get; private set; }

    /// <summary>Lets the initialisation end without success.</summary>
    public bool IsFailing { get; init; }

    public async Task Initialize(Action<bool> gameShown)
    {
        await NetworkDelay.For(0);
        IsInitialized = !IsFailing;
    }

    public void ActivateApp() => Log.Info("The local stand-in of the social network has noted the start; nothing was sent.");
}
