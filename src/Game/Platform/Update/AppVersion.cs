namespace Kestova.Game.Platform;

/// <summary>Parses the version strings in remote values.</summary>
public static class AppVersion
{
    static readonly Version none = new(0, 0);

    /// <summary>Whether the running game is older than that version.</summary>
    public static bool IsBelow(string? version) => Parse(ApplicationValues.version) < Parse(version);

    /// <summary>Ignores a suffix after "_". An invalid version sorts below all others.</summary>
    public static Version Parse(string? text)
    {
        if (string.IsNullOrEmpty(text)) return none;
        if (Version.TryParse(text.Split('_')[0], out var version)) return version;
        Log.Error($"'{text}' is no version of the game, so it holds nobody up.");
        return none;
    }
}
