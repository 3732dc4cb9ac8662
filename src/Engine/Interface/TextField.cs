using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The look of a text field, without its background.</summary>
public sealed record TextFieldStyle(TextStyle Text, TextStyle Placeholder)
{
    public required Color Caret { get; init; }

    public required Color Selection { get; init; }

    public float CaretWidth { get; init; } = 5;

    /// <summary>The padding between the node's edge and the text.</summary>
    public Edges Padding { get; init; }
}

/// <summary>Why editing ended.</summary>
public enum EditEndReason
{
    /// <summary>Editing was confirmed with the enter key.</summary>
    Done,

    /// <summary>With the escape key. The text is kept; the owner can restore the old one.</summary>
    Cancelled,

    /// <summary>By losing the focus.</summary>
    Left,
}

/// <summary>An editable text. It is never parsed as markup, and scrolls with the caret when it is longer than the field.</summary>
public sealed class TextField(TextFieldStyle style, string placeholder = "") : Drawing, IPressed, IClicked, IDragged, IKeyboardTarget
{
    const double BlinkSeconds = 1;

    readonly TextEdit edit = new();
    EditableLayout? layout;
    float layoutWidth;
    Vector2 scrolled;
    double movedAt;
    bool showsCaret;
    EditEndReason end = EditEndReason.Left;

    public string Text
    {
        get => edit.Text;
        set
        {
            var before = Text;
            edit.SelectAll();
            edit.Insert(value ?? "");
            if (!IsEditing) edit.MoveTo(0);
            Follow(before);
        }
    }

    /// <summary>Shown while the field is empty.</summary>
    public string Placeholder { get; set => Set(ref field, value); } = placeholder;

    public TextFieldStyle Style
    {
        get;
        set
        {
            layout = null;
            Set(ref field, value);
        }
    } = style;

    /// <summary>The longest text, counted as <see cref="string.Length"/> does; 0 for no limit.</summary>
    public int Limit { get => edit.Limit; init => edit.Limit = value; }

    /// <summary>Whether the field is multi-line: the text wraps, and enter inserts a line break instead of ending the edit.</summary>
    public bool IsMultiline { get => edit.IsMultiline; init => edit.IsMultiline = value; }

    /// <summary>Whether enter ends the edit also in a multi-line field, as in a chat. Together with shift it inserts a line break.</summary>
    public bool EndsWithEnter { get; init; }

    /// <summary>The height at which the whole text is in sight.</summary>
    public float FullHeight => Lay(Node.Size - Style.Padding.Total).Size.Y + Style.Padding.Total.Y;

    public bool Interactable
    {
        get;
        set
        {
            field = value;
            if (!value) Leave(EditEndReason.Left);
        }
    } = true;

    public bool IsEditing { get; private set; }

    /// <summary>What an input method is still composing. It stands underlined at the caret, and is no part of <see cref="Text"/>.</summary>
    public string Composition { get; private set => (field, layout) = (value, field == value ? layout : null); } = "";

    int ShownCaret => edit.Caret + Composition.Length;

    /// <summary>Raised with the new text, whether the player or code changed it.</summary>
    public event Action<string>? Changed;

    public event Action? Began;

    public event Action<EditEndReason>? Ended;

    /// <summary>Takes the keyboard focus and puts the caret at the end.</summary>
    public void Write()
    {
        if (IsEditing || !IsRunning || !Interactable || !Node.IsInteractable) return;
        Stage.Keyboard.Focus = this;
        IsEditing = true;
        edit.MoveTo(Text.Length);
        Follow(Text);
        Began?.Invoke();
    }

    void IPressed.Press(PointerEvent pointer)
    {
        if (IsEditing) MoveTo(IndexAt(pointer.Position), Stage.Keyboard.IsHeld(Key.Shift));
    }

    void IPressed.Release(PointerEvent pointer) { }

    /// <summary>Editing starts on the click, since a press may still become a drag of the enclosing list.</summary>
    void IClicked.Click(PointerEvent pointer)
    {
        if (!IsEditing) WriteAt(pointer.Position);
    }

    void IDragged.BeginDrag(PointerEvent pointer)
    {
        if (IsEditing) return;
        if (Pointer.FindHandler<IDragged>(Node.Parent) is { } outer) Stage.Pointer.TransferDragTo(outer);
        else WriteAt(Stage.Pointer.Origin);
    }

    void IDragged.Drag(PointerEvent pointer)
    {
        if (IsEditing) MoveTo(IndexAt(pointer.Position), selects: true);
    }

    void IDragged.EndDrag(PointerEvent pointer) { }

    void IKeyboardTarget.Type(string text)
    {
        var before = Text;
        Composition = "";
        edit.Insert(text);
        Follow(before);
    }

    void IKeyboardTarget.Compose(string text)
    {
        var before = Text;
        if (text != "" && edit.HasSelection) edit.Insert("");
        Composition = text;
        Follow(before);
    }

    bool IKeyboardTarget.Press(Key key)
    {
        // Some input methods let the keys through with which the player chooses and confirms their text.
        if (Composition != "") return true;

        var before = Text;
        switch (key)
        {
            case Key.Escape: Leave(EditEndReason.Cancelled); return true;
            case Key.Enter when !IsMultiline || (EndsWithEnter && !Stage.Keyboard.IsHeld(Key.Shift)): Leave(EditEndReason.Done); return true;
            case Key.Enter: edit.Insert("\n"); break;
            case Key.Backspace: edit.Erase(forward: false); break;
            case Key.Delete: edit.Erase(forward: true); break;
            case Key.Copy: Copy(); break;
            case Key.Cut: Copy(); edit.Insert(""); break;
            case Key.Paste: edit.Insert(Stage.Application.Device.Clipboard); break;
            case Key.SelectAll: edit.SelectAll(); break;
            case Key.Left or Key.Right or Key.Up or Key.Down or Key.Home or Key.End:
                edit.MoveTo(PlaceAfter(key), Stage.Keyboard.IsHeld(Key.Shift));
                break;
            default: return false;
        }

        Follow(before);
        return true;
    }

    void IKeyboardTarget.LoseFocus()
    {
        var how = end;
        end = EditEndReason.Left;
        (IsEditing, Composition) = (false, "");
        edit.MoveTo(0);
        Follow(Text);
        Ended?.Invoke(how);
    }

    protected internal override void Update()
    {
        if (!IsEditing) return;
        if (Stage.Pointer.WentDown && !Stage.Pointer.IsOver(Node)) Leave(EditEndReason.Left);
        else Set(ref showsCaret, (Stage.Clock.UnscaledTime - movedAt) % BlinkSeconds < BlinkSeconds / 2);
    }

    protected internal override void Disabled() => Leave(EditEndReason.Left);

    protected internal override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (layout is not { HasIcons: true }) return;
        painter.Canvas.Save();
        painter.Canvas.ClipRect(VisibleArea(painter.Size));
        painter.Canvas.Translate(Style.Padding.Left - scrolled.X, Style.Padding.Top - scrolled.Y);
        layout.DrawIcons(painter, TintPaint(painter.Opacity));
        painter.Canvas.Restore();
    }

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var room = size - Style.Padding.Total;
        var corner = new Vector2(Style.Padding.Left, Style.Padding.Top);
        var text = Lay(room);
        Reveal(text, room);
        canvas.ClipRect(VisibleArea(size));
        if (Text == "" && Composition == "") PaintPlaceholder(canvas, corner, room);

        canvas.Translate(corner.X - scrolled.X, corner.Y - scrolled.Y);
        using var paint = new SKPaint { Color = Style.Selection.ToSkia(), IsAntialias = true };
        if (edit.HasSelection) text.PaintSelection(canvas, edit.Start, edit.End, paint);
        text.Paint(canvas, default);
        paint.Color = Style.Caret.ToSkia();
        if (Composition != "") text.PaintSelection(canvas, edit.Caret, ShownCaret, paint, Style.CaretWidth);
        if (!IsEditing || !showsCaret) return;

        var (caret, width) = (text.CaretAt(ShownCaret), Style.CaretWidth);
        canvas.DrawRoundRect(SKRect.Create(caret.X - width / 2, caret.Y, width, text.LineHeight), width / 2, width / 2, paint);
    }

    SKRect VisibleArea(Vector2 size)
    {
        var (padding, rim) = (Style.Padding, Style.CaretWidth);
        return new(padding.Left - rim, padding.Top - rim, size.X - padding.Right + rim, size.Y - padding.Bottom + rim);
    }

    /// <summary>Shrinks a placeholder that is too long for its line, as translations often are.</summary>
    void PaintPlaceholder(SKCanvas canvas, Vector2 corner, Vector2 room)
    {
        var look = Style.Placeholder;
        var hint = new EditableLayout(Placeholder, look, IsMultiline ? room.X : float.PositiveInfinity);
        if (hint.Size.X > room.X) hint = new(Placeholder, look with { Size = look.Size * room.X / hint.Size.X }, float.PositiveInfinity);
        if (!IsMultiline) corner += new Vector2(hint.IsRightToLeft ? room.X - hint.Size.X : 0, (room.Y - hint.Size.Y) / 2);
        hint.Paint(canvas, corner);
    }

    /// <summary>Finds the caret index first, since the text may scroll when editing begins.</summary>
    void WriteAt(Vector2 point)
    {
        var index = IndexAt(point);
        Write();
        if (IsEditing) MoveTo(index);
    }

    void Leave(EditEndReason how)
    {
        if (!IsEditing) return;
        end = how;
        Stage.Keyboard.Focus = null;
    }

    void Copy()
    {
        if (edit.HasSelection) Stage.Application.Device.Clipboard = edit.Selected;
    }

    void MoveTo(int index, bool selects = false)
    {
        edit.MoveTo(index, selects);
        Follow(Text);
    }

    /// <summary>Repaints after an edit, restarts the caret's blinking and raises <see cref="Changed"/>.</summary>
    void Follow(string before)
    {
        var isChanged = before != Text;
        if (isChanged) layout = null;
        movedAt = Stage.Clock.UnscaledTime;
        showsCaret = true;
        Repaint();
        if (isChanged) Changed?.Invoke(Text);
    }

    EditableLayout Lay(Vector2 room)
    {
        var width = IsMultiline ? room.X : float.PositiveInfinity;
        if (layout is not null && layoutWidth == width) return layout;
        layoutWidth = width;
        return layout = new(Text.Insert(edit.Caret, Composition), Style.Text, width);
    }

    /// <summary>Scrolls just enough to make the caret visible.</summary>
    void Reveal(EditableLayout text, Vector2 room)
    {
        var caret = text.CaretAt(ShownCaret);
        scrolled = IsMultiline
            ? new(0, Scroll(scrolled.Y, caret.Y, caret.Y + text.LineHeight, text.Size.Y, room.Y, 0))
            : new(Scroll(scrolled.X, caret.X, caret.X, text.Size.X, room.X, text.IsRightToLeft ? 1 : 0), (text.Size.Y - room.Y) / 2);

        // Nothing has been written yet that could tell the direction, but the language can.
        if (Text == "" && Composition == "" && Stage.IsRightToLeft) scrolled.X = -room.X;
    }

    static float Scroll(float now, float from, float to, float length, float room, float align)
    {
        if (length <= room) return (length - room) * align;
        return Math.Clamp(Math.Min(Math.Max(now, to - room), from), 0, length - room);
    }

    int IndexAt(Vector2 point)
    {
        if (Composition != "") return edit.Caret;

        var size = Node.Size;
        var local = Node.FromWorld(Stage.Screen.ToWorld(point)) + Node.Layout.Pivot * size;
        var room = size - Style.Padding.Total;
        var text = Lay(room);
        Reveal(text, room);
        return text.IndexAt(new Vector2(local.X - Style.Padding.Left, size.Y - local.Y - Style.Padding.Top) + scrolled);
    }

    int PlaceAfter(Key key)
    {
        var text = Lay(Node.Size - Style.Padding.Total);
        if (key is Key.Home) return text.LineAt(edit.Caret).Start;
        if (key is Key.End) return text.LineAt(edit.Caret).End;
        var caret = text.CaretAt(edit.Caret);
        if (key is Key.Up) return caret.Y <= 0 ? 0 : text.IndexAt(caret - new Vector2(0, text.LineHeight / 2));
        if (key is Key.Down) return caret.Y + 1.5f * text.LineHeight > text.Size.Y ? Text.Length : text.IndexAt(caret + new Vector2(0, 1.5f * text.LineHeight));

        var isForward = key is Key.Right != text.IsBackwardAt(edit.Caret);
        if (edit.HasSelection && !Stage.Keyboard.IsHeld(Key.Shift)) return isForward ? edit.End : edit.Start;
        return isForward ? edit.After(edit.Caret) : edit.Before(edit.Caret);
    }
}
