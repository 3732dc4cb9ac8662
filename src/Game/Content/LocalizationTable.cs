namespace Kestova.Game.Content;

/// <summary>The game's texts: for each language the text of each key.</summary>
public sealed class LocalizationTable(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> texts)
{
    static readonly (string Locale, string Column)[] columns =
    [
        (MergeLocalization.CODE_ENGLISH, "English"), ("es", "Spanish"), ("fr", "French"), ("de", "German"), ("it", "Italian"), ("pt", "Portuguese"),
        ("ja", "Japanese"), ("ko", "Korean"), ("zh", "Simplified Chinese"), ("zh-Hant", "Traditional Chinese"), ("ru", "Russian"), ("ar", "Arabic (MSA)"),
    ];

    /// <summary>Reads a table with a row for each key and a column for each language. Of two rows with one key the first counts.</summary>
    public static LocalizationTable Read(string csv)
    {
        var texts = new Dictionary<string, IReadOnlyDictionary<string, string>>();
        if (CsvToJson.ParseCSV(csv, ',') is not [var header, .. var rows]) return new(texts);
        foreach (var (locale, name) in columns)
        {
            var column = Array.IndexOf(header, name);
            if (column < 0) continue;
            var ofLocale = new Dictionary<string, string>();
            foreach (var row in rows)
            {
                if (row[0].Length > 0 && row.Length > column) ofLocale.TryAdd(row[0], row[column]);
            }

            if (ofLocale.Count > 0) texts[locale] = ofLocale;
        }

        return new(texts);
    }

    /// <summary>The text in that language, or in English when the game doesn't speak it; nothing when there is none.</summary>
    public string? Find(string key, string locale)
    {
        var ofLocale = texts.GetValueOrDefault(locale) ?? texts.GetValueOrDefault(MergeLocalization.CODE_ENGLISH);
        var text = ofLocale?.GetValueOrDefault(key);
        if (string.IsNullOrEmpty(text)) DebugEx.LogException(LogModule.Localization, $"{(text is null ? "Loc key not found!" : "Empty translation!")} LocaleID is {locale}, key is {key}");
        return text;
    }
}
