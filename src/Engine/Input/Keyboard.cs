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

/// <summary>Receives keyboard input while it has the focus.</summary>
public interface IKeyboardTarget
{
    void Type(string text);

    /// <summary>Shows what an input method is still composing, in place of what it showed before; empty when that has ended.</summary>
    void Compose(string text)
    {
    }

    /// <summary>Returns whether the key was handled.</summary>
    bool Press(Key key);

    void LoseFocus();
}

public sealed class Keyboard
{
    readonly Dictionary<Key, bool> held = [];
    readonly HashSet<Key> released = [];

    /// <summary>The target of key presses and text; the input method is shown only while there is one.</summary>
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

    /// <summary>Whether the key was released in this frame and not handled by the focused target.</summary>
    public bool WasReleased(Key key) => released.Contains(key);

    internal void BeginFrame() => released.Clear();

    internal void Type(string text) => Focus?.Type(text);

    internal void Compose(string text) => Focus?.Compose(text);

    /// <summary>The first press decides whether the key counts as handled; repeats still reach the focused target.</summary>
    internal void Press(Key key) => held.TryAdd(key, Focus?.Press(key) ?? false);

    /// <summary>Ignores a release without a press, which input methods can produce.</summary>
    internal void Release(Key key)
    {
        if (held.Remove(key, out var isUsed) && !isUsed) released.Add(key);
    }
}
