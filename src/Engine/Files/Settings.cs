namespace Kestova.Engine;

/// <summary>
/// The persistent key-value store for integers, floats and strings. Changes are written by the next save and at a normal exit.
/// Thread-safe.
/// </summary>
public sealed class Settings : IDisposable
{
    readonly Lock access = new();
    readonly Lock saving = new();
    readonly Dictionary<string, object> values;
    SafeFile? file;
    Recovery? recovery;
    int version;
    int savedVersion;

    /// <summary>Creates settings that are kept in memory only.</summary>
    public Settings() => values = [];

    /// <exception cref="UnusableFolderException">The folder can't be used, or another running game uses it.</exception>
    public Settings(string folder)
    {
        file = new(folder, "settings.txt");
        values = file.Read(SettingsText.Read) ?? [];
        recovery = file.Recovery;
    }

    /// <summary>Tells the first caller that the save was damaged, so that the player hears of it once.</summary>
    public Recovery? TakeRecovery() => Interlocked.Exchange(ref recovery, null);

    public bool Has(string key)
    {
        lock (access) return values.ContainsKey(key);
    }

    /// <summary>The stored number, or the default when the key is missing or has another type.</summary>
    public int GetInt(string key, int otherwise = 0) => Get(key, otherwise);

    public float GetFloat(string key, float otherwise = 0) => Get(key, otherwise);

    public string GetString(string key, string otherwise = "") => Get(key, otherwise);

    public void SetInt(string key, int value) => Set(key, value);

    public void SetFloat(string key, float value) => Set(key, value);

    public void SetString(string key, string value) => Set(key, value);

    public void Delete(string key)
    {
        lock (access)
        {
            if (values.Remove(key)) version++;
        }
    }

    public void DeleteAll()
    {
        lock (access)
        {
            if (values.Count > 0) version++;
            values.Clear();
        }
    }

    /// <summary>
    /// Returns when everything set so far is on the disk, which may cost a frame or two. A save that fails is logged
    /// and loses nothing: the next one tries again.
    /// </summary>
    public void Save()
    {
        lock (saving)
        {
            KeyValuePair<string, object>[] copy;
            int copied;
            lock (access)
            {
                if (file is null || version == savedVersion) return;
                copy = [.. values];
                copied = version;
            }

            try
            {
                file.Write(SettingsText.Write(copy));
                savedVersion = copied;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Error("The settings couldn't be saved; the last saved ones are still there", exception);
            }
        }
    }

    /// <summary>Saves on a background thread.</summary>
    public void SaveSoon() => ThreadPool.UnsafeQueueUserWorkItem(static settings => settings.Save(), this, preferLocal: false);

    /// <summary>Releases the folder without saving, like a killed process.</summary>
    public void Dispose()
    {
        lock (saving)
        {
            file?.Dispose();
            file = null;
        }
    }

    T Get<T>(string key, T otherwise)
    {
        lock (access) return values.TryGetValue(key, out var value) && value is T wanted ? wanted : otherwise;
    }

    void Set<T>(string key, T value) where T : notnull
    {
        lock (access)
        {
            if (values.TryGetValue(key, out var old) && old is T same && EqualityComparer<T>.Default.Equals(same, value)) return;
            values[key] = value;
            version++;
        }
    }
}
