using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Game.Content;

/// <summary>Provides the game's texts in the selected language.</summary>
public static class MergeLocalization
{
    public const string CODE_ENGLISH = "en";
    public const string CODE_SPANISH = "es";
    public const string CODE_FRENCH = "fr";
    public const string CODE_GERMAN = "de";
    public const string CODE_ITALIAN = "it";
    public const string CODE_PORTUGUESE = "pt";
    public const string CODE_JAPANESE = "ja";
    public const string CODE_KOREAN = "ko";
    public const string CODE_CHINESE_SIMPLIFIED = "zh";
    public const string CODE_CHINESE_TRADITIONAL = "zh-Hant";
    public const string CODE_RUSSIAN = "ru";
    public const string CODE_ARABIC = "ar";

    public static readonly IReadOnlyList<string> localesIds =
    [
        CODE_ENGLISH, CODE_SPANISH, CODE_FRENCH, CODE_GERMAN, CODE_ITALIAN, CODE_PORTUGUESE,
        CODE_JAPANESE, CODE_KOREAN, CODE_CHINESE_SIMPLIFIED, CODE_CHINESE_TRADITIONAL, CODE_RUSSIAN, CODE_ARABIC,
    ];

    static readonly List<Action> stringsAwaitingInitialization = [];
    static LocalizationTable? table;
    static RemoteLocalizationLoader? loader;

    /// <summary>Raised when the check for newer texts has finished, whatever its result.</summary>
    public static event Action? onLoaded;

    /// <summary>Raised when texts must be refreshed because the language or the table has changed.</summary>
    public static event Action? onLocaleChanged;

    public static string currentLocaleID { get; private set; } = CODE_ENGLISH;

    public static bool isInited => table is not null;

    public static bool isArabic => currentLocaleID == CODE_ARABIC;

    public static bool isEnglish => currentLocaleID == CODE_ENGLISH;

    /// <summary>Sets the texts and restores the player's language; on the first start, uses the system's.</summary>
    public static void Init(LocalizationTable texts)
    {
        table = texts;
        loader = new(texts, UseTable);
        SelectLocale(ProfileStorage.languageCode ?? GetSystemLanguage());
        FlexValues.onUpdated -= RequestRemoteLocalization;
        FlexValues.onUpdated += RequestRemoteLocalization;
    }

    /// <summary>The key's text formatted with the arguments; empty if there is none.</summary>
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

    /// <summary>The key's text for a label, which updates when the language changes.</summary>
    public static LocalizedText Localized(string? key, params object?[]? args) => new(() => GetLocalization(key, args));

    public static void ApplyLocalization(Label textField, string? key, params object?[]? args) =>
        textField.LocalizedText = Localized(key, args);

    /// <summary>Calls back as soon as texts are loaded, and again whenever they change.</summary>
    public static void GetLocalizationAsync(Action<string> applyString, string? key, params object?[]? args)
    {
        if (isInited) Deliver();
        else stringsAwaitingInitialization.Add(Deliver);

        void Deliver() => applyString(GetLocalization(key, args));
    }

    public static bool ContainsLocalizationKey(string? key) => !string.IsNullOrEmpty(key) && table?.Contains(key) is true;

    /// <summary>The language's name in that language.</summary>
    public static string GetLanguageName(string id) => table?.Find("ui_settings_language_name", id) ?? "";

    /// <summary>Switches to the player's chosen language and saves the choice.</summary>
    public static void SelectLocale(string id)
    {
        ProfileStorage.languageCode = id;
        DataStorage.Save(false);
        currentLocaleID = id;
        Stage.Current.Language = id;
        ShowTexts();
    }

    /// <summary>The system's language if the game supports it, otherwise English.</summary>
    public static string GetSystemLanguage() => Stage.Current.Application.Device.Languages is [var first, ..] ? LocaleFor(first) : CODE_ENGLISH;

    /// <summary>Removes all subscribers and clears the texts, which start-up loads again.</summary>
    public static void UnsubscribeAll()
    {
        FlexValues.onUpdated -= RequestRemoteLocalization;
        onLoaded = onLocaleChanged = null;
        stringsAwaitingInitialization.Clear();
        table = null;
        loader = null;
        currentLocaleID = CODE_ENGLISH;
    }

    /// <param name="language">As systems write it: "de", "pt-BR", "zh-Hant-TW". For Chinese the region tells the script, if nothing else does.</param>
    static string LocaleFor(string language)
    {
        var parts = language.Split('-', '_');
        if (parts[0] != CODE_CHINESE_SIMPLIFIED) return localesIds.Contains(parts[0]) ? parts[0] : CODE_ENGLISH;
        if (parts.Any(static part => part is "Hant" or "TW" or "HK" or "MO")) return CODE_CHINESE_TRADITIONAL;
        return parts.Any(static part => part is "Hans" or "CN" or "SG") ? CODE_CHINESE_SIMPLIFIED : CODE_ENGLISH;
    }

    static void RequestRemoteLocalization() => EngineEventsHelper.StartRoutine(LoadRemoteLocalization());

    static IEnumerator<Wait> LoadRemoteLocalization()
    {
        if (loader is null) yield break;
        yield return Wait.For(loader.Load());
        DeliverAwaiting();
        onLoaded.Raise();
    }

    static void UseTable(LocalizationTable texts)
    {
        table = texts;
        ShowTexts();
    }

    static void ShowTexts()
    {
        Stage.Current.RefreshTexts();
        DeliverAwaiting();
        onLocaleChanged.Raise();
    }

    static void DeliverAwaiting()
    {
        if (!isInited) return;
        foreach (var deliver in stringsAwaitingInitialization) Log.Guard(deliver, "A text that somebody has asked for");
    }
}
