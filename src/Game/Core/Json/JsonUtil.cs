using System.Diagnostics.CodeAnalysis;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Kestova.Game.Core;

/// <summary>
/// The one door through which records become JSON text and come back. Every record names one of two converters:
/// <list type="table">
/// <item>
/// <term><see cref="SerializerMode.Default"/></term>
/// <description>
/// takes records, maps, lists and <c>T[,]</c>, by public fields and properties. <c>[JsonPropertyName("x")]</c> renames a
/// member, <c>[JsonInclude]</c> adds a private one, <c>[JsonIgnore]</c> leaves one out: do so for every computed
/// property. <c>[JsonConverter(typeof(JsonStringEnumConverter))]</c> writes an enumeration by name.
/// </description>
/// </item>
/// <item>
/// <term><see cref="SerializerMode.Fast"/></term>
/// <description>
/// takes plain records with a constructor that needs nothing, by their public fields and whatever <c>[JsonInclude]</c>
/// marks, under the names they have in the code. It passes over <c>[JsonIgnore]</c>, other properties, maps, dates and
/// nullable numbers. A list by itself travels in <see cref="SerializerMode.FastWithWrapper"/>.
/// </description>
/// </item>
/// </list>
/// A null member keeps its default, and a null element or entry is dropped, unless the declaration says that it may be null. Text from
/// outside can only ever create the types that a record's members name.
/// </summary>
public static class JsonUtil
{
    static readonly JsonSerializerOptions general = Options(
        new DefaultJsonTypeInfoResolver { Modifiers = { StoredMembers.Arrange, RecordChecks.AddTo } },
        new EnumConverter(keepsMarks: true));
    static readonly JsonSerializerOptions generalWithoutNulls = new(general) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };
    static readonly JsonSerializerOptions fast = Options(new PlainRecords(), new EnumConverter(keepsMarks: false));

    const string WrapperStart = """{"t":""";

    static int mainThreadId = -1;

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

    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThreadId;

    /// <summary>Records the current thread as the one that the fast modes may run on. Call it before the first scene.</summary>
    public static void CaptureMainThread() => mainThreadId = Environment.CurrentManagedThreadId;

    internal static void ResetAll() => mainThreadId = -1;

    public static string Serialize<T>(T obj, SerializerMode mode, NullValueHandling nullValueHandling = NullValueHandling.Include)
    {
        if (IsFast<T>(mode, nameof(Serialize)) && mode is SerializerMode.Fast) return JsonSerializer.Serialize(obj, FastRecord<T>());
        return JsonSerializer.Serialize(obj, nullValueHandling is NullValueHandling.Ignore ? generalWithoutNulls : general);
    }

    /// <summary>Reads a record; an empty text holds none.</summary>
    /// <exception cref="JsonException">The text is no JSON, or holds something else than a <typeparamref name="T"/>.</exception>
    public static T? Deserialize<T>(string value, SerializerMode mode)
    {
        if (!IsFast<T>(mode, nameof(Deserialize))) return Read<T>(value, general.GetTypeInfo(typeof(T)));
        if (mode is SerializerMode.Fast) return Read<T>(value, FastRecord<T>());
        return Read<Wrapper<T>>($"{WrapperStart}{(string.IsNullOrWhiteSpace(value) ? "null" : value)}}}", fast.GetTypeInfo(typeof(Wrapper<T>)))!.t;
    }

    /// <summary>The text without the value that made <see cref="Deserialize"/> throw; null if nothing of it can be kept.</summary>
    public static string? LeaveOut(JsonException damage, string value, SerializerMode mode) =>
        DamagedEntry.Blank(value, damage, mode is SerializerMode.FastWithWrapper && IsMainThread ? WrapperStart.Length : 0);

    /// <summary>Does the same with a text that comes from outside, and refuses one in which an <see cref="ICheckedRecord"/> is at fault.</summary>
    /// <inheritdoc cref="Deserialize"/>
    public static T? DeserializeChecked<T>(string value, SerializerMode mode, out Leftovers leftovers) =>
        RecordChecks.Run(() => Deserialize<T>(value, mode), out leftovers);

    /// <inheritdoc cref="DeserializeChecked{T}"/>
    public static object? DeserializeChecked(string value, Type type, out Leftovers leftovers) =>
        RecordChecks.Run(() => Read(value, general.GetTypeInfo(type)), out leftovers);

    /// <summary>Deserializes on a worker thread and calls back on the main thread. A failure is logged and passes null.</summary>
    public static void DeserializeAsync<T>(string value, Action<T?>? callback) =>
        DeserializeAsyncByType(value, typeof(T), record => callback?.Invoke(record is null ? default : (T)record));

    /// <inheritdoc cref="DeserializeAsync"/>
    public static void DeserializeAsyncByType(string value, Type type, Action<object?>? callback) =>
        Task.Run(() => Read(value, general.GetTypeInfo(type))).ContinueWithOnMainThread(task =>
        {
            if (task.Exception is { } error) Log.Error(new ExceptionCustom($"Can't Deserialize to {type.Name}\n{value}\n{error.Message}", ""));
            callback?.Invoke(task.IsCompletedSuccessfully ? task.Result : null);
        });

    static T? Read<T>(string value, JsonTypeInfo type) => Read(value, type) is T record ? record : default;

    static object? Read(string value, JsonTypeInfo type)
    {
        if (string.IsNullOrWhiteSpace(value)) return null;
        return RecordChecks.IsOn || value.Contains("null", StringComparison.Ordinal)
            ? JsonSerializer.Deserialize(UnwantedNulls.Blank(value, type), type)
            : JsonSerializer.Deserialize(value, type);
    }

    static bool IsFast<T>(SerializerMode mode, string operation)
    {
        if (mode is not (SerializerMode.Fast or SerializerMode.FastWithWrapper)) return false;
        if (!IsMainThread) Log.Warning($"[JsonUtil] {operation}<{typeof(T).Name}> off the main thread, using the general converter");
        return IsMainThread;
    }

    static JsonTypeInfo<T> FastRecord<T>()
    {
        var type = (JsonTypeInfo<T>)fast.GetTypeInfo(typeof(T));
        if (type.Kind is JsonTypeInfoKind.Enumerable or JsonTypeInfoKind.Dictionary)
        {
            throw new JsonException(
                $"The fast mode takes one record at a time, and {typeof(T)} is none. "
                + $"A list travels in {nameof(SerializerMode.FastWithWrapper)}.");
        }

        return type;
    }

    static JsonSerializerOptions Options(IJsonTypeInfoResolver types, EnumConverter enumerations) => new()
    {
        TypeInfoResolver = types,
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters =
        {
            enumerations, new GridConverter(), new TextConverter(), new FlagConverter(), new WholeNumberConverter<int>(), new WholeNumberConverter<long>(),
            new UntypedConverter(),
        },
    };

    /// <summary>Wraps a bare value or list for the fast converter.</summary>
    public sealed class Wrapper<T>
    {
        [AllowNull] public T t = default;
    }
}
