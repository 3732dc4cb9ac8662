namespace Kestova.Game.App;

/// <summary>Tells whether the game can reach what it needs beyond this machine.</summary>
public static class InternetCheck
{
    /// <summary>There is no server that the game can't do without, so any network is enough.</summary>
    public static void CheckInternet(Action<bool> onComplete) => onComplete(ApplicationValues.internetAvailable);
}
