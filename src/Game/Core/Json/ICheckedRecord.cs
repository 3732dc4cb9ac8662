using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Kestova.Game.Core;

/// <summary>
/// A record that can tell what makes it unusable. A text from outside is refused with it, wherever in the text it stands.
/// <see cref="JsonUtil.DeserializeChecked{T}"/> asks it; what the player has saved isn't asked.
/// </summary>
public interface ICheckedRecord
{
    /// <summary>The fault in a few words that follow the record's name, such as "has no orders"; null if there is none.</summary>
    string? FindFault();
}

static class RecordChecks
{
    /// <summary>How many nulls were left out of the text from outside that this thread reads; null while it reads none.</summary>
    static readonly ThreadLocal<int?> nulls = new();

    /// <summary>Whether this thread reads a text from outside.</summary>
    public static bool IsOn => nulls.Value is not null;

    public static void AddTo(JsonTypeInfo type)
    {
        if (type.Type.IsAssignableTo(typeof(ICheckedRecord))) type.OnDeserialized = static record => Check((ICheckedRecord)record);
    }

    public static T Run<T>(Func<T> read, out int unwantedNulls)
    {
        nulls.Value = 0;
        try
        {
            return read();
        }
        finally
        {
            (unwantedNulls, nulls.Value) = (nulls.Value ?? 0, null);
        }
    }

    public static void CountNull() => nulls.Value++;

    static void Check(ICheckedRecord record)
    {
        if (IsOn && record.FindFault() is { } fault) throw new JsonException($"{record.GetType().Name} {fault}");
    }
}
