using System.Buffers.Text;
using System.Text.Json;

namespace Kestova.Game.Values;

/// <summary>
/// Reads the records among the remote values, each when its feature first asks for it. A text that can't be parsed, or in which an
/// <see cref="ICheckedRecord"/> is at fault, is reported once and then counts as none, so that the layer below answers.
/// </summary>
public static class RecordTexts
{
    static readonly Dictionary<(string Key, string Text), bool> verdicts = [];

    /// <summary>Whether the text says that there is no record, so that the built-in one holds. Most editors end a file with a line break.</summary>
    public static bool IsNone(string text) => text.AsSpan().Trim() is "" or "{}";

    public static bool IsSound(string key, string text) => verdicts.GetValueOrDefault((key, text));

    public static bool IsRefused(string key, string text) => verdicts.TryGetValue((key, text), out var isSound) && !isSound;

    /// <param name="describe">Makes the line for the log from the reason.</param>
    public static T? Read<T>(string key, string text, JsonUtil.SerializerMode mode, Func<string, string> describe)
    {
        if (IsNone(text) || IsRefused(key, text)) return default;
        try
        {
            var record = JsonUtil.DeserializeChecked<T>(Unpack(text), mode, out var unused);
            Accept(key, text, unused);
            return record;
        }
        catch (Exception exception)
        {
            Refuse(key, text, exception, describe);
            return default;
        }
    }

    /// <summary>Reads on a worker thread and answers on the main thread, with null for a text that is refused.</summary>
    public static void ReadAhead(string key, string text, Type type, Func<string, string> describe, Action<object?> done) =>
        Task.Run(() => (Record: JsonUtil.DeserializeChecked(Unpack(text), type, out var unused), Unused: unused)).ContinueWithOnMainThread(task =>
        {
            if (task.Exception is { } error) Refuse(key, text, error.InnerException ?? error, describe);
            else Accept(key, text, task.Result.Unused);
            done(task.IsCompletedSuccessfully ? task.Result.Record : null);
        });

    internal static void ResetAll() => verdicts.Clear();

    static void Accept(string key, string text, Leftovers unused)
    {
        if (IsSound(key, text)) return;
        verdicts[(key, text)] = true;
        if (unused.Nulls > 0) Log.Warning($"The value {key} has {unused.Nulls} null(s) where none is allowed. They count as not written.");
        if (unused.Members.Count == 0) return;
        Log.Warning($"The value {key} has members that change nothing: {string.Join(", ", unused.Members)}");
    }

    static void Refuse(string key, string text, Exception exception, Func<string, string> describe)
    {
        if (!IsRefused(key, text)) Log.Error(new InfoException(describe(ReasonOf(exception))));
        verdicts[(key, text)] = false;
    }

    static string ReasonOf(Exception exception) =>
        exception is JsonException { Path: { } path } && !exception.Message.Contains(path, StringComparison.Ordinal)
            ? $"{exception.Message} at {path}"
            : exception.Message;

    /// <summary>Long records may be sent compressed.</summary>
    static string Unpack(string text) =>
        text.AsSpan().TrimStart() is ['{' or '[' or '"', ..] || !Base64.IsValid(text) ? text : StringCompression.Decompress(text);
}
