namespace Kestova.Game.Content;

/// <summary>The game's texts: for each language the text of each key.</summary>
public sealed class LocalizationTable(IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> texts)
{
    static readonly IReadOnlyDictionary<string, string> none = new Dictionary<string, string>();

    readonly IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> texts = texts;

    /// <summary>
    /// Reads a table with a row for each key and a column for each language; a language without a column has no texts.
    /// Of two rows with one key the first counts. Null when the first row names no language, as in a file of another kind.
    /// </summary>
    public static LocalizationTable? TryRead(string csv)
    {
        if (CsvToJson.ParseCSV(csv, ',') is not [var header, .. var rows]) return null;
        if (!MergeLocalization.localesIds.Any(locale => header.Contains(ColumnOf(locale)))) return null;
        return new(MergeLocalization.localesIds.ToDictionary(static locale => locale, locale => ReadColumn(rows, Array.IndexOf(header, ColumnOf(locale)))));
    }

    /// <summary>Reads the built-in texts. Without them the game continues with empty texts.</summary>
    public static LocalizationTable Read(string csv)
    {
        if (TryRead(csv) is { } table) return table;
        DebugEx.LogException(LogModule.Localization, "[LOCALIZATION MANAGER] Broken default localization csv!");
        return new(new Dictionary<string, IReadOnlyDictionary<string, string>>());
    }

    /// <summary>
    /// Returns this table overlaid with newer texts. An empty text never replaces an existing one, a new text that isn't translated yet
    /// is shown in English, and a table without any texts is how earlier ones are taken back.
    /// </summary>
    public LocalizationTable MergedWith(LocalizationTable newer)
    {
        if (newer.texts.Values.All(static ofLocale => ofLocale.Count == 0)) return this;
        var merged = new Dictionary<string, IReadOnlyDictionary<string, string>>();
        var english = newer.texts.GetValueOrDefault(MergeLocalization.CODE_ENGLISH, none);
        foreach (var (locale, own) in texts)
        {
            var all = new Dictionary<string, string>(own);
            foreach (var (key, text) in english) all.TryAdd(key, text);
            foreach (var (key, text) in newer.texts.GetValueOrDefault(locale, none))
            {
                if (text.Length > 0 || !all.ContainsKey(key)) all[key] = text;
            }

            merged[locale] = all;
        }

        return new(merged);
    }

    /// <summary>
    /// Logs for each language which of the newer texts it lacks. A row that ends after the English text is English on purpose, and a
    /// known text keeps its translation.
    /// </summary>
    public void ReportUntranslated(LocalizationTable newer)
    {
        const int MaxNamed = 10;
        var toTranslate = newer.texts.Where(static ofLocale => ofLocale.Key != MergeLocalization.CODE_ENGLISH)
            .SelectMany(static ofLocale => ofLocale.Value.Keys).Distinct().ToList();
        foreach (var (locale, own) in texts)
        {
            var added = newer.texts.GetValueOrDefault(locale, none);
            var missing = toTranslate.Where(key => !own.ContainsKey(key) && string.IsNullOrEmpty(added.GetValueOrDefault(key))).ToList();
            if (missing.Count == 0) continue;
            var rest = missing.Count > MaxNamed ? $" and {missing.Count - MaxNamed} more" : "";
            var names = string.Join(", ", missing.Take(MaxNamed));
            DebugEx.LogWarning(LogModule.Localization, $"The remote texts have new keys that aren't translated into {locale}: {names}{rest}");
        }
    }

    /// <summary>Whether any language has the key. Unlike <see cref="Find"/>, it logs nothing.</summary>
    public bool Contains(string key) => texts.Values.Any(ofLocale => ofLocale.ContainsKey(key));

    /// <summary>The text in that language, or in English if the language is unsupported; null if there is none.</summary>
    public string? Find(string key, string locale)
    {
        if (!texts.TryGetValue(locale, out var ofLocale))
        {
            if (locale == MergeLocalization.CODE_ENGLISH) return "";
            DebugEx.LogException(LogModule.Localization, $"LocaleID {locale} is not found!");
            return Find(key, MergeLocalization.CODE_ENGLISH);
        }

        var text = ofLocale.GetValueOrDefault(key);
        if (string.IsNullOrEmpty(text))
        {
            var problem = text is null ? "Loc key not found!" : "Empty translation!";
            DebugEx.LogException(LogModule.Localization, $"{problem} LocaleID is {locale}, key is {key}");
        }

        return text;
    }

    static IReadOnlyDictionary<string, string> ReadColumn(List<string[]> rows, int column)
    {
        if (column < 0) return none;
        var texts = new Dictionary<string, string>();
        foreach (var row in rows)
        {
            if (row[0].Length > 0 && row.Length > column) texts.TryAdd(row[0], row[column]);
        }

        return texts;
    }

    static string ColumnOf(string locale) => locale switch
    {
        MergeLocalization.CODE_SPANISH => "Spanish",
        MergeLocalization.CODE_FRENCH => "French",
        MergeLocalization.CODE_GERMAN => "German",
        MergeLocalization.CODE_ITALIAN => "Italian",
        MergeLocalization.CODE_PORTUGUESE => "Portuguese",
        MergeLocalization.CODE_JAPANESE => "Japanese",
        MergeLocalization.CODE_KOREAN => "Korean",
        MergeLocalization.CODE_CHINESE_SIMPLIFIED => "Simplified Chinese",
        MergeLocalization.CODE_CHINESE_TRADITIONAL => "Traditional Chinese",
        MergeLocalization.CODE_RUSSIAN => "Russian",
        MergeLocalization.CODE_ARABIC => "Arabic (MSA)",
        _ => "English",
    };
}
