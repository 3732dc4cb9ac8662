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

/// <summary>What was left out of a text from outside.</summary>
public sealed class Leftovers
{
    /// <summary>How many nulls stood where none is allowed.</summary>
    public int Nulls { get; set; }

    /// <summary>The names of members that no record has, such as misspelt ones.</summary>
    public SortedSet<string> Members { get; } = new(StringComparer.Ordinal);
}

static class RecordChecks
{
    /// <summary>Those of the text from outside that this thread reads; null while it reads none.</summary>
    static readonly ThreadLocal<Leftovers?> leftovers = new();

    /// <summary>Whether this thread reads a text from outside.</summary>
    public static bool IsOn => leftovers.Value is not null;

    public static void AddTo(JsonTypeInfo type)
    {
        if (type.Type.IsAssignableTo(typeof(ICheckedRecord))) type.OnDeserialized = static record => Check((ICheckedRecord)record);
    }

    public static T Run<T>(Func<T> read, out Leftovers found)
    {
        leftovers.Value = found = new();
        try
        {
            return read();
        }
        finally
        {
            leftovers.Value = null;
        }
    }

    public static void CountNull()
    {
        if (leftovers.Value is { } found) found.Nulls++;
    }

    public static void NoteUnknownMember(string name) => leftovers.Value?.Members.Add(name);

    static void Check(ICheckedRecord record)
    {
        if (IsOn && record.FindFault() is { } fault) throw new JsonException($"{record.GetType().Name} {fault}");
    }
}
