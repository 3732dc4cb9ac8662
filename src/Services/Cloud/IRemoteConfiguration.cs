namespace Kestova.Services;

/// <summary>Configuration values from a server, so that the game can be tuned after release.</summary>
public interface IRemoteConfiguration
{
    /// <summary>The keys of all active values, from any source.</summary>
    IReadOnlyCollection<string> Keys { get; }

    FetchStatus LastFetchStatus { get; }

    /// <summary>In universal time.</summary>
    DateTime LastFetchTime { get; }

    /// <summary>Fetches the server's current values. They take effect at the next activation.</summary>
    Task Fetch();

    /// <summary>Activates the values that were fetched last.</summary>
    Task Activate();

    RemoteValue GetValue(string key);
}

public enum FetchStatus
{
    Success,
    Failure,
    Pending,
}
