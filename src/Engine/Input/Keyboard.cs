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
    Up,
    Down,
    Home,
    End,
    Copy,
    Cut,
    Paste,
    SelectAll,
    Shift,
}

/// <summary>Takes what is typed while it has the keyboard's focus.</summary>
public interface IKeyboardTarget
{
    void Type(string text);

    /// <summary>Answers whether it had a use for the key.</summary>
    bool Press(Key key);

    void LoseFocus();
}

public sealed class Keyboard
{
    readonly Dictionary<Key, bool> held = [];
    readonly HashSet<Key> released = [];

    /// <summary>Who gets the keys; a window shows an input method only while there is one.</summary>
    public IKeyboardTarget? Focus
    {
        get => field is Component { IsRunning: false } ? null : field;
        set
        {
            if (field == value) return;
            var last = field;
            field = value;
            last?.LoseFocus();
        }
    }

    public bool IsHeld(Key key) => held.ContainsKey(key);

    /// <summary>Let go in this frame, and not used up by whoever has the focus.</summary>
    public bool WasReleased(Key key) => released.Contains(key);

    internal void BeginFrame() => released.Clear();

    internal void Type(string text) => Focus?.Type(text);

    /// <summary>The first press decides whose key it is; while it is held, the focus may get it again and again.</summary>
    internal void Press(Key key) => held.TryAdd(key, Focus?.Press(key) ?? false);

    /// <summary>An input method keeps the press of a key to itself and may still let its release through; that one counts for nobody.</summary>
    internal void Release(Key key)
    {
        if (held.Remove(key, out var isUsed) && !isUsed) released.Add(key);
    }
}
