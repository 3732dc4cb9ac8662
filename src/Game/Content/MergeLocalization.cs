using System.Globalization;

namespace Kestova.Game.Content;

/// <summary>Where every part of the game gets its texts, in the language that the player has chosen.</summary>
public static class MergeLocalization
{
    public const string CODE_ENGLISH = "en";

    static LocalizationTable? table;

    /// <summary>Raised when texts must be shown anew, in another language or from another table.</summary>
    public static event Action? onLocaleChanged;

    public static string currentLocaleID { get; private set; } = CODE_ENGLISH;

    /// <summary>Takes the texts, and the language that the player has chosen before.</summary>
    public static void Init(LocalizationTable texts)
    {
        table = texts;
        SelectLocale(ProfileStorage.languageCode ?? CODE_ENGLISH);
    }

    /// <summary>The text of a key with the arguments in its places; empty when there is none.</summary>
    public static string GetLocalization(string? key, params object?[]? args)
    {
        if (string.IsNullOrEmpty(key) || table?.Find(key, currentLocaleID) is not { } text) return "";
        if (args is not { Length: > 0 }) return text;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, args);
        }
        catch (FormatException exception)
        {
            DebugEx.LogException(LogModule.Localization, $"The text of {key} doesn't fit its {args.Length} arguments: {exception.Message}");
            return "";
        }
    }

    /// <summary>The same for a label, which then follows the language.</summary>
    public static Words Localized(string? key, params object?[]? args) => new(() => GetLocalization(key, args));

    public static void SelectLocale(string id)
    {
        ProfileStorage.languageCode = id;
        DataStorage.Save(false);
        Stage.Current.Language = currentLocaleID = id;
        onLocaleChanged.Raise();
    }

    /// <summary>Forgets the texts too; the start takes them again.</summary>
    public static void UnsubscribeAll()
    {
        onLocaleChanged = null;
        table = null;
        currentLocaleID = CODE_ENGLISH;
    }
}
