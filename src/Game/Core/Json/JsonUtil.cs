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
}
