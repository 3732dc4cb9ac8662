using System.Globalization;
using System.Text.Json;

namespace Kestova.LocalServer;

/// <summary>JSON from a client. Every read checks type and bounds, and throws a <see cref="Refusal"/> that names the member.</summary>
public readonly struct Payload(JsonElement element)
{
    const int LongestId = 128, MaxLines = 10;

    public static Payload Parse(ReadOnlyMemory<byte> json)
    {
        try
        {
            using var document = JsonDocument.Parse(json);
            return new(document.RootElement.Clone());
        }
        catch (JsonException)
        {
            throw Refusal.Invalid("The request is no JSON.");
        }
    }

    public static Payload Parse(string json) => Parse(System.Text.Encoding.UTF8.GetBytes(json));

    public Payload this[string name] => new(Member(name));

    public bool Has(string name) => Member(name).ValueKind is not (JsonValueKind.Undefined or JsonValueKind.Null);

    /// <summary>The whole payload as a text.</summary>
    public string AsText() => TextOf(element) ?? throw Refusal.Invalid("The request is no JSON text.");

    /// <summary>An absent text counts as empty.</summary>
    public string Text(string name, int shortest = 1, int longest = LongestId) =>
        (Has(name) ? TextOf(Member(name)) : "") is { } text && text.Length >= shortest && text.Length <= longest
            ? text
            : throw Refusal.Invalid($"\"{name}\" must be a text of {shortest} to {longest} characters.");

    /// <summary>A text that other players will see. It may have a few line breaks, but no other control characters.</summary>
    public string PublicText(string name, int shortest, int longest, int maxLines = MaxLines)
    {
        var text = Text(name, shortest, longest);
        return text.AsSpan().Count('\n') < maxLines && text.All(static letter => letter == '\n' || !IsControl(letter))
            ? text
            : throw Refusal.Invalid($"\"{name}\" must have no control characters and at most {maxLines} lines.");
    }

    /// <summary>A number may come as a text of digits.</summary>
    public double Number(string name, double least, double most) =>
        double.TryParse(TextOf(Member(name)) ?? (Has(name) ? Member(name).GetRawText() : ""), CultureInfo.InvariantCulture, out var number)
        && number >= least && number <= most
            ? number
            : throw Refusal.Invalid($"\"{name}\" must be a number from {least} to {most}.");

    public int Int(string name, int least, int most) => (int)Number(name, least, most);

    public bool Flag(string name) => Member(name).ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw Refusal.Invalid($"\"{name}\" must be true or false."),
    };

    public List<Payload> List(string name, int longest) =>
        Member(name) is { ValueKind: JsonValueKind.Array } list && list.GetArrayLength() <= longest
            ? [.. list.EnumerateArray().Select(static item => new Payload(item))]
            : throw Refusal.Invalid($"\"{name}\" must be a list of at most {longest} entries.");

    /// <summary>The parser lets invalid Unicode pass until a name or a text is read.</summary>
    JsonElement Member(string name)
    {
        try
        {
            return element.ValueKind is JsonValueKind.Object && element.TryGetProperty(name, out var member) ? member : default;
        }
        catch (InvalidOperationException)
        {
            throw Refusal.Invalid("The request is no valid Unicode.");
        }
    }

    static string? TextOf(JsonElement value)
    {
        try
        {
            return value.ValueKind is JsonValueKind.String ? value.GetString() : null;
        }
        catch (InvalidOperationException)
        {
            return null;
        }
    }

    static bool IsControl(char letter) => char.GetUnicodeCategory(letter)
        is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
