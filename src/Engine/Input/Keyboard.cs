namespace Kestova.Engine;

/// <summary>The keys that the game knows; everything else arrives as typed text.</summary>
public enum Key
{
    Escape,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    Copy,
    Cut,
    Paste,
    SelectAll,
}

/// <summary>Takes what is typed while it has the keyboard's focus.</summary>
public interface ITyped
{
    void Type(string text);

    /// <summary>Answers whether it had a use for the key.</summary>
    bool Press(Key key);

    void LoseFocus();
}

public sealed class Keyboard
{
    readonly HashSet<Key> released = [];
    bool isTaken;

    /// <summary>Who gets the keys; a window shows an input method only while there is one.</summary>
    public ITyped? Focus
    {
        get => field is IMortal { Exists: false } ? null : field;
        set
        {
            if (field == value) return;
            var last = field;
            field = value;
            last?.LoseFocus();
        }
    }

    /// <summary>Let go in this frame, and not used up by whoever has the focus.</summary>
    public bool WasReleased(Key key) => released.Contains(key);

    internal void BeginFrame() => released.Clear();

    internal void Type(string text) => Focus?.Type(text);

    internal void Press(Key key) => isTaken = Focus?.Press(key) ?? false;

    internal void Release(Key key)
    {
        if (!isTaken) released.Add(key);
        isTaken = false;
    }

}
