namespace Kestova.Game.Config;

/// <summary>A remote value that is a record of a known type. Once it is bound, it is read before it is needed.</summary>
public sealed class RemoteDocument<T>(string key)
{
    public string Key => key;

    public void Bind() => FlexValues.MapKeyToType<T>(key);

    /// <summary>The record; nothing when there is none or it can't be read.</summary>
    public T? Read() => FlexValues.GetObject<T>(key, JsonUtil.SerializerMode.Default);
}
