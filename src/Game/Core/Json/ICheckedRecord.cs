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
    /// <summary>The members whose nulls were left out of the text from outside that this thread reads.</summary>
    static readonly ThreadLocal<SortedSet<string>?> nulls = new();

    /// <summary>Whether this thread reads a text from outside.</summary>
    public static bool IsOn => nulls.Value is not null;

    public static void AddTo(JsonTypeInfo type)
    {
        if (type.Type.IsAssignableTo(typeof(ICheckedRecord))) type.OnDeserialized = static record => Check((ICheckedRecord)record);
    }

    public static T Run<T>(Func<T> read, out IReadOnlyCollection<string> membersWithNulls)
    {
        membersWithNulls = nulls.Value = [];
        try
        {
            return read();
        }
        finally
        {
            nulls.Value = null;
        }
    }

    public static void NoteNull(string member) => nulls.Value?.Add(member);

    static void Check(ICheckedRecord record)
    {
        if (IsOn && record.FindFault() is { } fault) throw new JsonException($"{record.GetType().Name} {fault}");
    }
}
