using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>The one door through which records become JSON text and come back.</summary>
public static class JsonUtil
{
    static readonly JsonSerializerOptions general = new() { IncludeFields = true, PropertyNameCaseInsensitive = true, NumberHandling = JsonNumberHandling.AllowReadingFromString };

    public enum SerializerMode
    {
        Default,
        Fast,
        FastWithWrapper,
    }

    public enum NullValueHandling
    {
        Include,
        Ignore,
    }

    public static string Serialize<T>(T obj, SerializerMode mode, NullValueHandling nullValueHandling = NullValueHandling.Include) => JsonSerializer.Serialize(obj, general);

    public static T? Deserialize<T>(string value, SerializerMode mode) => JsonSerializer.Deserialize<T>(value, general);

    /// <summary>Reads the text on another thread. The callback gets the record on the main thread, or null when the text is broken.</summary>
    public static async void DeserializeAsyncByType(string value, Type type, Action<object?> callback)
    {
        object? result = null;
        try
        {
            result = await Task.Run(() => JsonSerializer.Deserialize(value, type, general));
        }
        catch (JsonException exception)
        {
            Log.Error(new ExceptionCustom($"Can't Deserialize to {type.Name}\n{value}\n{exception.Message}", ""));
        }

        callback(result);
    }
}
