namespace Kestova.Services;

/// <summary>Values that are set on a server, so that a game can be tuned while it is played.</summary>
public interface IRemoteConfiguration
{
    /// <summary>The keys of all values in force, wherever they come from.</summary>
    IReadOnlyCollection<string> Keys { get; }

    FetchStatus LastFetchStatus { get; }

    /// <summary>In universal time.</summary>
    DateTime LastFetchTime { get; }

    /// <summary>Gets the server's values as they are now. They count from the next activation on.</summary>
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
