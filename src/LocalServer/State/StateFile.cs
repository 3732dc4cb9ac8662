/*
 * Keeps one object as JSON bytes in a SafeFile. Read and Write both finish by storing the bytes in
 * written, which lets Write skip an unchanged state and LastWritten parse a separate copy. Without
 * a folder, Read returns null and Write stores nothing, so LastWritten stays null.
 */
using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Kestova.LocalServer;

/// <summary>A record in a JSON file that is written as safely as the player's save. Without a folder nothing is kept.</summary>
sealed class StateFile<T>(string? folder, string name) : IDisposable where T : class
{
    /// <summary>
    /// Computed properties such as Player.IsVillager have no setter, so they stay out of the file
    /// and are worked out again after loading.
    /// </summary>
    static readonly JsonSerializerOptions options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        IgnoreReadOnlyProperties = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { DropNulls } },
    };

    readonly SafeFile? file = folder is null ? null : new(folder, name);

    byte[] written = [];
    bool isClosed;

    /// <summary>A new copy of what the file holds.</summary>
    public T? LastWritten => written.Length == 0 ? null : Parse(written);

    public T? Read() => file?.Read(content =>
    {
        var state = Parse(content);
        // Set only once Parse has succeeded, so content that can't be read never becomes
        // LastWritten.
        written = content;
        return state;
    });

    public void Write(T state)
    {
        // Comes before the check for a file, so a write after Dispose throws even when nothing is
        // kept.
        ObjectDisposedException.ThrowIf(isClosed, this);
        if (file is null) return;
        var content = JsonSerializer.SerializeToUtf8Bytes(state, options);
        if (content.AsSpan().SequenceEqual(written)) return;
        file.Write(content);
        // Follows the file's write, so that after a failed one the same state isn't taken for
        // unchanged and can be written again.
        written = content;
    }

    public void Dispose()
    {
        isClosed = true;
        file?.Dispose();
    }

    /// <summary>No list or map of a state holds nulls, so that one costs only itself.</summary>
    static void DropNulls(JsonTypeInfo type)
    {
        if (type.Kind is not (JsonTypeInfoKind.Enumerable or JsonTypeInfoKind.Dictionary)) return;
        type.OnDeserialized = static collection =>
        {
            if (collection is IDictionary map)
            {
                // The keys are gathered first, so the map doesn't change while its keys are
                // enumerated.
                foreach (var key in map.Keys.Cast<object>().Where(key => map[key] is null).ToList()) map.Remove(key);
            }
            else if (collection is IList list)
            {
                while (list.Contains(null)) list.Remove(null);
            }
        };
    }

    static T Parse(byte[] content)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(content, options) ?? throw new JsonException("The file holds no record.");
        }
        catch (JsonException exception)
        {
            // Callers get this one exception both for malformed JSON and for a file that holds
            // just null.
            throw new InvalidDataException(exception.Message, exception);
        }
    }
}
