namespace Kestova.Game.Values;

/// <summary>Keeps a parsed record of a remote value up to date and raises an event on changes.</summary>
public sealed class RemoteConfigParameterProvider<T> where T : class, new()
{
    readonly string configKey;
    T config = new();

    public RemoteConfigParameterProvider(string configKey)
    {
        this.configKey = configKey;
        FlexValues.onUpdated += UpdateConfig;
        UpdateConfig();
    }

    /// <summary>Raised with the record on each update that has one, even if it is unchanged.</summary>
    public event Action<T>? onUpdated;

    public T GetCurrentConfig() => config;

    void UpdateConfig()
    {
        if (FlexValues.GetObject<T>(configKey) is not { } found) return;
        config = found;
        onUpdated?.Invoke(config);
    }
}
