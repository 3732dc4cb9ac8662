namespace Kestova.Game.Config;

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

    /// <summary>Brings the record at each update that has one, also when it is the same.</summary>
    public event Action<T>? onUpdated;

    public T GetCurrentConfig() => config;

    void UpdateConfig()
    {
        if (FlexValues.GetObject<T>(configKey) is not { } found) return;
        config = found;
        onUpdated?.Invoke(config);
    }
}
