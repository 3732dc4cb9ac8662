namespace Kestova.Services;

/// <summary>The platform's record of what a player has achieved.</summary>
public interface IGamesService
{
    bool IsAuthenticated { get; }

    Task<SignInStatus> Authenticate();

    /// <returns>Whether the service has recorded it.</returns>
    Task<bool> Unlock(string achievementId);
}

public enum SignInStatus
{
    Success,
    InternalError,
    Canceled,
}

/// <summary>Records achievements in "reports/achievements.jsonl".</summary>
public sealed class LocalGamesService : IGamesService
{
    public bool IsAuthenticated { get; private set; }

    /// <summary>How a sign-in ends.</summary>
    public SignInStatus Answer { get; init; }

    /// <summary>Lets every unlock fail.</summary>
    public bool IsFailing { get; set; }

    public JsonLinesFile File => field ??= new("achievements");

    public async Task<SignInStatus> Authenticate()
    {
        await NetworkDelay.For(0);
        IsAuthenticated = Answer is SignInStatus.Success;
        return Answer;
    }

    public async Task<bool> Unlock(string achievementId)
    {
        await NetworkDelay.For(0);
        if (!IsAuthenticated || IsFailing) return false;

        File.Append(new KeyValuePair<string, object?>("unlocked", achievementId));
        return true;
    }
}
