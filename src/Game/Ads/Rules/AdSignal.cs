using System.Globalization;

namespace Kestova.Ads;

/// <summary>Reads the parameters of a signal such as "REWARDED_VIDEO?placement=OutOfEnergy&amp;cooldown=30".</summary>
readonly struct AdSignal(string text)
{
    readonly string[] sections = Split(text, '?');

    /// <summary>The key and each part after a question mark. Only the second holds parameters.</summary>
    public int Sections => sections.Length;

    /// <summary>The parameter of a signal that has exactly one.</summary>
    public (string Name, string Value)? OnlyParameter =>
        sections is [_, var query] && Split(query, '=') is [var name, var value] ? (name, value) : null;

    /// <summary>Each as its name and, if it is whole, its value.</summary>
    public IEnumerable<string[]> Parameters => Sections < 2 ? [] : Split(sections[1], '&').Select(static item => Split(item, '='));

    /// <summary>Of several with that name, the last.</summary>
    /// <exception cref="FormatException">Some parameter has no value.</exception>
    public string? GetText(string name)
    {
        string? found = null;
        foreach (var parameter in Parameters)
        {
            if (parameter.Length < 2) throw new FormatException("A parameter has no value.");
            if (parameter[0] == name) found = parameter[1];
        }
        return found;
    }

    /// <exception cref="FormatException">Some parameter has no value, or this one is no whole number.</exception>
    public int? GetNumber(string name) => GetText(name) is not { } value ? null
        : int.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number
        : throw new FormatException($"The {name} '{value}' is no whole number.");

    static string[] Split(string text, char separator) => text.Split(separator, StringSplitOptions.RemoveEmptyEntries);
}
