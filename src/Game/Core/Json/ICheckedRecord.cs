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
    static readonly ThreadLocal<bool> isOn = new();

    /// <summary>Whether this thread reads a text from outside.</summary>
    public static bool IsOn => isOn.Value;

    public static void AddTo(JsonTypeInfo type)
    {
        if (type.Type.IsAssignableTo(typeof(ICheckedRecord))) type.OnDeserialized = static record => Check((ICheckedRecord)record);
    }

    public static T Run<T>(Func<T> read)
    {
        isOn.Value = true;
        try
        {
            return read();
        }
        finally
        {
            isOn.Value = false;
        }
    }

    static void Check(ICheckedRecord record)
    {
        if (IsOn && record.FindFault() is { } fault) throw new JsonException($"{record.GetType().Name} {fault}");
    }
}
