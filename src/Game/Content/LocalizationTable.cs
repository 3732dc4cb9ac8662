namespace Kestova.Game.Content;

/// <summary>The game's texts: for each language the text of each key.</summary>
public sealed class LocalizationTable(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> texts)
{
    /// <summary>The text in that language, or in English when the game doesn't speak it; nothing when there is none.</summary>
    public string? Find(string key, string locale)
    {
        var ofLocale = texts.GetValueOrDefault(locale) ?? texts.GetValueOrDefault(MergeLocalization.CODE_ENGLISH);
        var text = ofLocale?.GetValueOrDefault(key);
        if (string.IsNullOrEmpty(text)) DebugEx.LogException(LogModule.Localization, $"{(text is null ? "Loc key not found!" : "Empty translation!")} LocaleID is {locale}, key is {key}");
        return text;
    }
}
