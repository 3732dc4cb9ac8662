namespace Kestova.Engine;

/// <summary>
/// The persistent key-value store for integers, floats and strings. The disk only ever gets the state at the end of a frame, written
/// on a background thread. A write that fails is repeated until it succeeds. Thread-safe.
/// </summary>
public sealed class Settings : IDisposable
{
    /// <summary>The shortest time between two writes that nobody waits for.</summary>
    static readonly TimeSpan cooldown = TimeSpan.FromSeconds(2);

    static readonly TimeSpan retryDelay = TimeSpan.FromSeconds(5);

    readonly Lock access = new();
    readonly Lock writing = new();
    readonly TimeProvider time;
    readonly ITimer? retry;
    readonly Dictionary<string, object> values;
    SafeFile? file;
    Recovery? recovery;

    /// <summary>The newest copy that isn't on disk.</summary>
    Copy? unsaved;

    long lastCopy;
    int version, savedVersion, copies, savedCopy, failedCopy;
    bool isAsked, isUrgent;

    /// <summary>Creates settings that are kept in memory only.</summary>
    public Settings()
    {
        time = TimeProvider.System;
        values = [];
    }

    /// <exception cref="UnusableFolderException">The folder can't be used, or another running game uses it.</exception>
    public Settings(string folder, TimeProvider? time = null)
    {
        this.time = time ?? TimeProvider.System;
        file = new(folder, "settings.txt");
        values = file.Read(SettingsText.Read) ?? [];
        recovery = file.Recovery;
        retry = this.time.CreateTimer(_ => StartWriting(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Raised at the end of each frame and before <see cref="Save"/>, so that changes which are kept elsewhere come along.</summary>
    public event Action? Collecting;

    /// <summary>Whether the disk takes nothing at the moment.</summary>
    public bool IsFailing => failedCopy > savedCopy;

    /// <summary>Completes when no write is under way.</summary>
    internal Task Writing { get; private set; } = Task.CompletedTask;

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

    /// <summary>Asks for a write at the end of a frame, in two seconds at the latest.</summary>
    public void SaveSoon() => isAsked = true;

    /// <summary>Asks for a write at the end of this frame.</summary>
    /// <returns>A number for <see cref="IsSaved"/> and <see cref="HasFailed"/>.</returns>
    public int SaveFrame()
    {
        isUrgent = true;
        return copies + 1;
    }

    /// <summary>Whether everything up to the end of that frame is on disk.</summary>
    public bool IsSaved(int frame) => savedCopy >= frame;

    /// <summary>Whether the end of that frame couldn't be written when it was last tried.</summary>
    public bool HasFailed(int frame) => !IsSaved(frame) && failedCopy >= frame;

    /// <summary>Writes now, and returns whether everything is on disk. Inside a frame, it may write half of an action.</summary>
    public bool Save()
    {
        Collecting?.Invoke();
        TakeCopy();
        WriteNewest();
        return !IsFailing;
    }

    /// <summary>Releases the folder without saving, like a killed process.</summary>
    public void Dispose()
    {
        retry?.Dispose();
        lock (writing)
        {
            file?.Dispose();
            file = null;
        }
    }

    internal void EndFrame()
    {
        Collecting?.Invoke();
        var isDue = isUrgent || (isAsked && time.GetElapsedTime(lastCopy) >= cooldown);
        if (isDue && TakeCopy()) StartWriting();
    }

    /// <summary>Returns whether there is anything to write.</summary>
    bool TakeCopy()
    {
        lock (access)
        {
            (isAsked, isUrgent, copies) = (false, false, copies + 1);
            if (file is null || version == savedVersion)
            {
                savedCopy = copies;
                return false;
            }

            (unsaved, lastCopy) = (new([.. values], version, copies), time.GetTimestamp());
            return true;
        }
    }

    /// <summary>One write follows the other, and each takes the newest copy.</summary>
    void StartWriting()
    {
        lock (access) Writing = Writing.ContinueWith(_ => WriteNewest(), TaskScheduler.Default);
    }

    void WriteNewest()
    {
        lock (writing)
        {
            if (file is null || unsaved is not { } copy) return;
            try
            {
                file.Write(SettingsText.Write(copy.Values));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                if (!IsFailing)
                {
                    Log.Error(
                        "The settings can't be saved. The last saved ones are still there, and it is tried again every few seconds",
                        exception);
                }

                failedCopy = copy.Number;
                retry!.Change(retryDelay, Timeout.InfiniteTimeSpan);
                return;
            }

            if (IsFailing) Log.Info("The settings can be saved again.");
            lock (access)
            {
                // Another frame may have asked for the same values meanwhile.
                if (unsaved.Version == copy.Version) (copy, unsaved) = (unsaved, null);
                (savedVersion, savedCopy) = (copy.Version, copy.Number);
            }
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

    sealed record Copy(KeyValuePair<string, object>[] Values, int Version, int Number);
}
