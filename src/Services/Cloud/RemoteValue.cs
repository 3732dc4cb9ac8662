using System.Globalization;

namespace Kestova.Services;

public enum ValueSource
{
    /// <summary>Nobody has set the value.</summary>
    Static,
    Remote,
    Default,
}

/// <summary>A remote value: a string with conversions to other types.</summary>
public readonly record struct RemoteValue(ValueSource Source, string Text)
{
    /// <exception cref="FormatException">The text is no whole number of 64 bits.</exception>
    public long ToLong() => long.TryParse(Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw Unlike("whole number");

    /// <exception cref="FormatException">The text is no number.</exception>
    public double ToDouble() =>
        double.TryParse(Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : throw Unlike("number");

    /// <exception cref="FormatException">The text is neither true nor false.</exception>
    public bool ToBool() => Text.Trim().ToLowerInvariant() switch
    {
        "true" or "1" => true,
        "false" or "0" => false,
        _ => throw Unlike("truth value"),
    };

    FormatException Unlike(string kind) => new($"'{Text}' is no {kind}.");
}
