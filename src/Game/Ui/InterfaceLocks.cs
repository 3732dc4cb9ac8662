namespace Kestova.Game.Ui;

/// <summary>Switches parts of the interface off and on by their flags. Each part adds itself, so nobody has to know them all.</summary>
public sealed class InterfaceLocks
{
    Action<LockUIFlags>? changed;
    LockUIFlags requested;
    int holds;

    /// <summary>What is switched off now.</summary>
    public LockUIFlags currentLockUIState => holds > 0 ? requested | LockUIFlags.All : requested;

    /// <summary>Calls <paramref name="apply"/> with the flags in force, now and after each change.</summary>
    public void Add(Action<LockUIFlags> apply)
    {
        changed += apply;
        apply(currentLockUIState);
    }

    /// <summary>Tells <paramref name="setLocked"/> whether the flag is set, now and after each change.</summary>
    public void Add(LockUIFlags flag, Action<bool> setLocked) => Add(flags => setLocked(flags.HasFlag(flag)));

    /// <summary>Keeps the buttons in a node from answering while the flag is set.</summary>
    public void Add(LockUIFlags flag, Node node)
    {
        var group = node.GetOrAdd<Group>();
        Add(flag, isLocked => group.Interactable = !isLocked);
    }

    /// <summary>Switches these parts off and all others on.</summary>
    public void LockUI(LockUIFlags flags)
    {
        requested = flags;
        changed.Raise(currentLockUIState);
    }

    /// <summary>Locks everything for an animation, until <see cref="Release"/> brings back what a tutorial has locked.</summary>
    public void Hold()
    {
        holds++;
        changed.Raise(currentLockUIState);
    }

    public void Release()
    {
        holds = Math.Max(0, holds - 1);
        changed.Raise(currentLockUIState);
    }
}
