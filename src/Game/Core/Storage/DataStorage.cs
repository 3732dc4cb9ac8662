using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>A record that the store keeps as JSON.</summary>
public interface ISerializableToJson
{
    JsonUtil.SerializerMode mode { get; }

    /// <summary>Called before the record is written.</summary>
    void PreSerialize();

    /// <summary>Called after it was read.</summary>
    void PostDeserialize();
}

/// <summary>
/// Everything that outlives a run is a value under a key here. Reads and writes touch only memory; a save copies what
/// has changed into the engine's settings, and now and then to the disk.
/// </summary>
public static partial class DataStorage
{
    /// <summary>So many frames lie between two writes to the disk, unless one is forced.</summary>
    const int FRAMES_COOLDOWN = 120;

    const string DateFormat = "MM/dd/yyyy HH:mm:ss";

    static readonly Lock lockObject = new();
    static readonly ValueKind<int> ints = new(static (settings, key) => settings.GetInt(key), static (settings, key, value) => settings.SetInt(key, value));
    static readonly ValueKind<float> floats = new(static (settings, key) => settings.GetFloat(key), static (settings, key, value) => settings.SetFloat(key, value));
    static readonly ValueKind<string> strings = new(static (settings, key) => settings.GetString(key), static (settings, key, value) => settings.SetString(key, value));

    static int lastSaveFrame;
    static int lastFlushFrame = -1;

    static Settings Settings => Stage.Current.Settings;

    static int Frame => Stage.Current.Clock.Frame;

    public static void RegisterInt(string key, bool deviceSpecific) => Register(ints, key, deviceSpecific);

    public static void RegisterFloat(string key, bool deviceSpecific) => Register(floats, key, deviceSpecific);

    public static void RegisterString(string key, bool deviceSpecific) => Register(strings, key, deviceSpecific);

    public static int GetInt(string key, bool deviceSpecific, int defaultVal) => Get(ints, key, deviceSpecific, defaultVal);

    public static float GetFloat(string key, bool deviceSpecific, float defaultVal) => Get(floats, key, deviceSpecific, defaultVal);

    public static string GetString(string key, bool deviceSpecific, string defaultVal) => Get(strings, key, deviceSpecific, defaultVal);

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
    public static T? GetObject<T>(string key, JsonUtil.SerializerMode mode, bool deviceSpecific) where T : ISerializableToJson
    {
        var text = GetString(key, deviceSpecific, "");
        if (text.Length == 0) return default;
        try
        {
            var record = JsonUtil.Deserialize<T>(text, mode);
            record?.PostDeserialize();
            return record;
        }
        catch (Exception exception)
        {
            DebugEx.Log(LogModule.DataStorage, text);
            DebugEx.LogException(LogModule.DataStorage, exception);
            return default;
        }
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
        SetString(key, val.ToString(DateFormat, CultureInfo.InvariantCulture), deviceSpecific);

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
        lock (lockObject) return Settings.Has(key) || ints.Has(key) || floats.Has(key) || strings.Has(key);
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
        Settings.DeleteAll();
        ForgetAll();
    }

    /// <summary>
    /// What features call after their changes. It reaches the disk at most once in a while, a forced save at once, and
    /// neither while something stands in front of the game.
    /// </summary>
    public static void Save(bool forced)
    {
        if (InterruptiveOverlay.isActive) ApplyDirty();
        else if (forced) FlushToDisk();
        else if (lastFlushFrame == Frame) ApplyDirty();
        else if (Frame > lastSaveFrame + FRAMES_COOLDOWN) FlushToDisk();
    }

    /// <summary>Copies what has changed into the engine's settings, without a write to the disk.</summary>
    public static void ApplyDirty() => CopyDirty();

    /// <summary>As if the program had just begun, for the next game in the same process.</summary>
    internal static void ResetAll()
    {
        ForgetAll();
        ints.Unregister();
        floats.Unregister();
        strings.Unregister();
        lastSaveFrame = 0;
        lastFlushFrame = -1;
    }

    static void FlushToDisk()
    {
        var isSecondInFrame = lastFlushFrame == Frame;
        if (!CopyDirty() || isSecondInFrame) return;
        lastFlushFrame = lastSaveFrame = Frame;
        Settings.Save();
    }

    static bool CopyDirty() => ints.Apply(Settings) | floats.Apply(Settings) | strings.Apply(Settings);

    static void ForgetAll()
    {
        ints.ForgetAll();
        floats.ForgetAll();
        strings.ForgetAll();
    }

    static void Register<T>(ValueKind<T> kind, string key, bool deviceSpecific) where T : notnull
    {
        lock (lockObject)
        {
            if (!kind.Register(key, deviceSpecific)) DebugEx.LogError(LogModule.DataStorage, $"Value configured not correctly: {key}");
        }
    }

    static T Get<T>(ValueKind<T> kind, string key, bool deviceSpecific, T defaultVal) where T : notnull
    {
        Register(kind, key, deviceSpecific);
        lock (lockObject) return kind.Get(Settings, key, defaultVal);
    }

    static void Set<T>(ValueKind<T> kind, string key, T value, bool deviceSpecific) where T : notnull
    {
        Register(kind, key, deviceSpecific);
        lock (lockObject) kind.Set(key, value);
    }
}
