using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>
/// The game's persistent key-value store. Reads and writes only touch memory and are thread-safe. At the end of each frame the changes
/// are copied to the engine's settings, from which they reach the disk all together or not at all: an action simply does its steps.
/// </summary>
public static partial class DataStorage
{
    static readonly Lock lockObject = new();
    static readonly StoredValues<float> floats = new(
        0,
        static (settings, key, otherwise) => settings.GetFloat(key, otherwise),
        static (settings, key, value) => settings.SetFloat(key, value));
    static readonly StoredValues<int> ints = new(
        0,
        static (settings, key, otherwise) => settings.GetInt(key, otherwise),
        static (settings, key, value) => settings.SetInt(key, value));
    static readonly StoredValues<string?> strings = new(
        "",
        static (settings, key, otherwise) => settings.GetString(key, otherwise!),
        static (settings, key, value) => settings.SetString(key, value!));

    static readonly List<Action> waiting = [];
    static Settings? settings;

    /// <summary>Cached at the first use, on the main thread, since other threads have no stage.</summary>
    static Settings Settings => settings ??= Stage.Current.Settings;

    public static void RegisterInt(string key, bool deviceSpecific) => Register(ints, key, deviceSpecific);

    public static void RegisterFloat(string key, bool deviceSpecific) => Register(floats, key, deviceSpecific);

    public static void RegisterString(string key, bool deviceSpecific) => Register(strings, key, deviceSpecific);

    public static int GetInt(string key, bool deviceSpecific, int defaultVal) => Get(ints, key, deviceSpecific, defaultVal);

    /// <summary>
    /// How many there are of something. A damaged save can't make it negative, unless that is the default,
    /// or greater than <paramref name="most"/>.
    /// </summary>
    public static int GetCount(string key, bool deviceSpecific, int defaultVal = 0, int most = int.MaxValue) =>
        Math.Clamp(GetInt(key, deviceSpecific, defaultVal), Math.Min(0, defaultVal), most);

    /// <summary>Whether something is saved under the key that can't be how many there are, so that <see cref="GetCount"/> doesn't tell the truth.</summary>
    public static bool IsDamagedCount(string key)
    {
        lock (lockObject) return Settings.Has(key) && Settings.GetInt(key, -1) < 0;
    }

    public static float GetFloat(string key, bool deviceSpecific, float defaultVal) => Get(floats, key, deviceSpecific, defaultVal);

    [return: NotNullIfNotNull(nameof(defaultVal))]
    public static string? GetString(string key, bool deviceSpecific, string? defaultVal) => Get(strings, key, deviceSpecific, defaultVal)!;

    /// <summary>True only for a stored 1.</summary>
    public static bool GetBool(string key, bool deviceSpecific, bool defaultValue) => GetInt(key, deviceSpecific, defaultValue ? 1 : 0) == 1;

    public static DateTime? GetDateTime(string key, bool deviceSpecific, DateTime? defaultVal)
    {
        var text = GetString(key, deviceSpecific, "");
        if (text.Length == 0) return defaultVal;
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date)) return date;
        DebugEx.LogException(LogModule.DataStorage, $"'{text}' under {key} is no date.");
        return defaultVal;
    }

    public static void SetInt(string key, int val, bool deviceSpecific) => Set(ints, key, val, deviceSpecific);

    public static void SetFloat(string key, float val, bool deviceSpecific) => Set(floats, key, val, deviceSpecific);

    /// <summary>An empty text deletes the key.</summary>
    public static void SetString(string key, string? val, bool deviceSpecific)
    {
        if (string.IsNullOrEmpty(val)) DeleteKey(key);
        else Set(strings, key, val, deviceSpecific);
    }

    public static void SetBool(string key, bool value, bool deviceSpecific) => SetInt(key, value ? 1 : 0, deviceSpecific);

    /// <summary>Whole seconds are kept, and no time zone.</summary>
    public static void SetDateTime(string key, DateTime val, bool deviceSpecific) =>
        SetString(key, val.ToString(CultureInfo.InvariantCulture), deviceSpecific);

    public static void SetObject<T>(string key, T? obj, bool deviceSpecific) where T : ISerializableToJson
    {
        if (obj is null)
        {
            DebugEx.LogError(LogModule.DataStorage, "Can't serialize null object");
            return;
        }

        obj.PreSerialize();
        SetString(key, JsonUtil.Serialize(obj, obj.mode), deviceSpecific);
    }

    /// <summary>Also true for a key that was only read in this run.</summary>
    public static bool HasKey(string key)
    {
        lock (lockObject) return Settings.Has(key) || ints.IsTouched(key) || floats.IsTouched(key) || strings.IsTouched(key);
    }

    public static void DeleteKey(string key)
    {
        lock (lockObject)
        {
            Settings.Delete(key);
            _ = ints.Forget(key) || floats.Forget(key) || strings.Forget(key);
        }
    }

    public static void DeleteAll()
    {
        // Else what is still to be stored would come back.
        ApplyDirty();
        lock (lockObject)
        {
            Settings.DeleteAll();
            ClearCache();
        }
    }

    /// <summary>
    /// Call it after a change. It is written in the background: a forced one at the end of this frame, others within two seconds.
    /// </summary>
    public static void Save(bool forced)
    {
        if (forced) Settings.SaveFrame();
        else Settings.SaveSoon();
    }

    /// <summary>
    /// For whatever must not happen before the disk has all of this frame's changes, such as a call to a store. A game that ends in
    /// between never calls back.
    /// </summary>
    /// <param name="saved">Called on the main thread when they are on disk. While nothing can be written, that may take long.</param>
    /// <param name="failed">Called instead if they can't be written at once; null to wait for as long as it takes.</param>
    public static void WhenSaved(Action saved, Action? failed = null) =>
        EngineEventsHelper.StartRoutine(CallWhenSaved(Settings.SaveFrame(), saved, failed));

    /// <summary>For state that is kept elsewhere and would be costly to store after each change: it is stored at the end of this frame.</summary>
    public static void StoreAtFrameEnd(Action store) => waiting.Add(store);

    /// <summary>Copies what has changed into the engine's settings.</summary>
    public static void ApplyDirty()
    {
        Action[] stores = [.. waiting];
        waiting.Clear();
        foreach (var store in stores) Log.Guard(store, "Storing a frame's changes");
        lock (lockObject)
        {
            ints.Apply(Settings);
            floats.Apply(Settings);
            strings.Apply(Settings);
        }
    }

    /// <summary>Restores the initial state for a restart inside the process.</summary>
    internal static void ResetAll()
    {
        lock (lockObject)
        {
            ints.Unregister();
            floats.Unregister();
            strings.Unregister();
            settings = null;
            waiting.Clear();
        }
    }

    static IEnumerator<Wait> CallWhenSaved(int frame, Action saved, Action? failed)
    {
        yield return Wait.Until(() => Settings.IsSaved(frame) || (failed is not null && Settings.HasFailed(frame)));
        if (Settings.IsSaved(frame)) saved();
        else failed!();
    }

    static void ClearCache()
    {
        ints.ForgetAll();
        floats.ForgetAll();
        strings.ForgetAll();
    }

    static void Register<T>(StoredValues<T> values, string key, bool deviceSpecific)
    {
        lock (lockObject) values.Register(key, deviceSpecific);
    }

    static T Get<T>(StoredValues<T> values, string key, bool deviceSpecific, T defaultVal)
    {
        lock (lockObject) return values.Register(key, deviceSpecific).Get(Settings, defaultVal);
    }

    static void Set<T>(StoredValues<T> values, string key, T value, bool deviceSpecific)
    {
        lock (lockObject) values.Register(key, deviceSpecific).Set(value);
    }
}
