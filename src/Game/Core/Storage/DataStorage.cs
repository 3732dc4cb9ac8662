using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>
/// The game's persistent key-value store. Reads and writes only touch memory and are thread-safe; a save, on the main thread,
/// copies changes to the engine's settings and periodically to disk.
/// </summary>
public static partial class DataStorage
{
    /// <summary>The minimum number of frames between unforced writes to disk.</summary>
    const int FRAMES_COOLDOWN = 120;

    static readonly Lock lockObject = new();
    static readonly StoredValues<float> floats = new(0, static (settings, key, otherwise) => settings.GetFloat(key, otherwise), static (settings, key, value) => settings.SetFloat(key, value));
    static readonly StoredValues<int> ints = new(0, static (settings, key, otherwise) => settings.GetInt(key, otherwise), static (settings, key, value) => settings.SetInt(key, value));
    static readonly StoredValues<string?> strings = new("", static (settings, key, otherwise) => settings.GetString(key, otherwise!), static (settings, key, value) => settings.SetString(key, value!));

    static int lastSaveFrame;
    static int lastFlushFrame = -1;
    static bool wasLastFlushForced;

    /// <summary>The settings have changes that aren't on disk yet, for example those made while an ad was showing.</summary>
    static bool isDiskBehind;

    static bool isHeld;
    static Settings? settings;

    /// <summary>Cached at the first use, on the main thread, since other threads have no stage.</summary>
    static Settings Settings => settings ??= Stage.Current.Settings;

    static int Frame => Stage.Current.Clock.Frame;

    public static void RegisterInt(string key, bool deviceSpecific) => Register(ints, key, deviceSpecific);

    public static void RegisterFloat(string key, bool deviceSpecific) => Register(floats, key, deviceSpecific);

    public static void RegisterString(string key, bool deviceSpecific) => Register(strings, key, deviceSpecific);

    public static int GetInt(string key, bool deviceSpecific, int defaultVal) => Get(ints, key, deviceSpecific, defaultVal);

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

    /// <summary>Reads a record; its empty value when there is none or it can't be understood.</summary>
    public static T? GetObject<T>(string key, JsonUtil.SerializerMode mode, bool deviceSpecific) where T : ISerializableToJson =>
        ReadRecord<T>(GetString(key, deviceSpecific, ""), mode);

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
            isDiskBehind |= Settings.Has(key);
            Settings.Delete(key);
            _ = ints.Forget(key) || floats.Forget(key) || strings.Forget(key);
        }
    }

    public static void DeleteAll()
    {
        lock (lockObject)
        {
            isDiskBehind = true;
            Settings.DeleteAll();
            ClearCache();
        }
    }

    /// <summary>
    /// Call it after a change. Normal saves are throttled and written in the background; a forced save is on disk when this
    /// returns. Neither writes while an overlay covers the game.
    /// </summary>
    public static void Save(bool forced)
    {
        // One write per frame is enough, except that an unforced write may not have reached the disk yet.
        var isEnough = lastFlushFrame == Frame && (wasLastFlushForced || !forced);
        if (InterruptiveOverlay.isActive || isEnough || isHeld) ApplyDirty();
        else if (forced || Frame > lastSaveFrame + FRAMES_COOLDOWN) FlushToDisk(forced);
    }

    /// <summary>For what must not begin before the disk has the changes, and can wait without holding up the frame.</summary>
    public static Task SaveInBackground()
    {
        FlushToDisk(forced: false);
        return Stage.Current.Folders.ArePersistent ? Task.Run(Settings.Save) : Task.CompletedTask;
    }

    /// <summary>
    /// Saves the second half of a change that began in an earlier frame. If the first half is on disk already, this one is
    /// written at once, so that a killed process can't keep both a sold item and its coins.
    /// </summary>
    public static void SaveRest(int firstFrame)
    {
        if (lastFlushFrame >= firstFrame && !InterruptiveOverlay.isActive && !isHeld) FlushToDisk(forced: false);
        else Save(false);
    }

    /// <summary>
    /// Makes changes that reach the disk in one write, so that a killed process keeps all of them or none. They are on disk when
    /// the outermost such call returns, also under an overlay.
    /// </summary>
    public static void SaveTogether(Action change)
    {
        var wasHeld = isHeld;
        isHeld = true;
        try
        {
            change();
        }
        finally
        {
            isHeld = wasHeld;
            if (!isHeld) FlushToDisk(forced: true);
        }
    }

    /// <summary>Copies what has changed into the engine's settings, without a write to the disk.</summary>
    public static void ApplyDirty()
    {
        lock (lockObject) isDiskBehind |= ints.Apply(Settings) | floats.Apply(Settings) | strings.Apply(Settings);
    }

    /// <summary>Deserialises a stored record. A damaged one counts as missing, so that the game can still start.</summary>
    internal static T? ReadRecord<T>(string text, JsonUtil.SerializerMode mode)
    {
        if (text.Length == 0) return default;
        try
        {
            var record = JsonUtil.Deserialize<T>(text, mode);
            if (record is not ISerializableToJson stored) return record;
            stored.PostDeserialize();
            return (T)stored;
        }
        catch (Exception exception)
        {
            DebugEx.Log(LogModule.DataStorage, text);
            DebugEx.LogException(LogModule.DataStorage, exception);
            return default;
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
            lastSaveFrame = 0;
            lastFlushFrame = -1;
            wasLastFlushForced = isDiskBehind = isHeld = false;
        }
    }

    static void FlushToDisk(bool forced)
    {
        if (TakeChanges())
        {
            lastFlushFrame = lastSaveFrame = Frame;
            wasLastFlushForced = forced;
            if (!forced) Settings.SaveSoon();
        }

        if (forced) Settings.Save();
    }

    /// <summary>Copies the changes to the settings and returns whether there is anything to write to disk.</summary>
    static bool TakeChanges()
    {
        lock (lockObject)
        {
            ApplyDirty();
            var wasBehind = isDiskBehind;
            isDiskBehind = false;
            return wasBehind;
        }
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
