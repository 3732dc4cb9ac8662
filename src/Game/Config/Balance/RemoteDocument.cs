using Kestova.Game.Values;

namespace Kestova.Game.Config;

/// <summary>A remote value that holds a typed record. Once bound, it is parsed ahead of use.</summary>
public sealed class RemoteDocument<T>(string key)
{
    public string Key => key;

    public void Bind() => FlexValues.MapKeyToType<T>(key);

    /// <summary>The record; nothing when there is none or it can't be read.</summary>
    public T? Read() => FlexValues.GetObject<T>(key, JsonUtil.SerializerMode.Default);
}
