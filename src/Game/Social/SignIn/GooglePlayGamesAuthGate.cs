namespace Kestova.Game.Social;

/// <summary>Lets several callers share one sign-in to the games service. They are answered in the order in which they asked.</summary>
public static class GooglePlayGamesAuthGate
{
    static Action<bool>? pendingCallbacks;

    public static async void Authenticate(Action<bool> callback)
    {
        var service = Outside.Services.PlayGames;
        if (service.IsSignedIn)
        {
            callback(true);
            return;
        }

        var isUnderWay = pendingCallbacks is not null;
        pendingCallbacks += callback;
        if (isUnderWay) return;

        var isSignedIn = await service.SignIn();
        Interlocked.Exchange(ref pendingCallbacks, null).Raise(isSignedIn);
    }

    public static void ResetAll() => pendingCallbacks = null;
}
