namespace Kestova.Game.Core;

/// <summary>One key of the store: its scope (device or profile) and its cached value.</summary>
sealed class StoredValue<T>(StoredValues<T> kind, string key, bool isDeviceSpecific)
{
    T value = kind.Empty;
    State state;

    enum State
    {
        Untouched,

        /// <summary>The key was read in this run and had no value.</summary>
        Missing,
        Kept,
        Changed,
    }

    public string Key => key;

    public bool IsDeviceSpecific => isDeviceSpecific;

    /// <summary>The default of the last read, used while no value has been written.</summary>
    public T Default { get; private set; } = kind.Empty;

    /// <summary>Whether the value has been read or written since the start or the last reset.</summary>
    public bool IsTouched => state != State.Untouched;

    /// <summary>Whether it had been used, was forgotten, and hasn't been used since.</summary>
    public bool IsDeleted { get => field && !IsTouched; private set; }

    public T Get(Settings settings, T defaultValue)
    {
        Default = defaultValue;
        if (state >= State.Kept) return value;
        state = State.Missing;
        if (!settings.Has(key)) return defaultValue;
        state = State.Kept;
        return value = kind.Read(settings, key, defaultValue);
    }

    public void Set(T newValue)
    {
        if (state >= State.Kept && EqualityComparer<T>.Default.Equals(value, newValue)) return;
        value = newValue;
        if (state == State.Changed) return;
        state = State.Changed;
        kind.Changed.Add(this);
    }

    /// <summary>Copies a pending change to the settings; returns false if there is none.</summary>
    public bool Apply(Settings settings)
    {
        if (state != State.Changed) return false;
        kind.Write(settings, key, value);
        state = State.Kept;
        return true;
    }

    public bool Forget()
    {
        var wasTouched = IsTouched;
        state = State.Untouched;
        IsDeleted |= wasTouched;
        return wasTouched;
    }
}
