using System.Numerics;

namespace Kestova.Engine;

/// <summary>The data of a pointer event. The instance is reused, so copy values instead of keeping it.</summary>
public sealed class PointerEvent
{
    /// <summary>Where the pointer is, in screen points.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last event, in the receiver's canvas units.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The node that the press began on.</summary>
    public Node? Pressed { get; internal set; }

    /// <summary>The node under the pointer now, if any.</summary>
    public Node? Over { get; internal set; }

    /// <summary>True when the press became a drag, so the release is not a click.</summary>
    public bool IsTakenOver { get; internal set; }
}

/// <summary>Receives the press on it and the following release, wherever that happens.</summary>
public interface IPressed
{
    void Press(PointerEvent pointer);

    void Release(PointerEvent pointer);
}

/// <summary>Receives a press and release that both happened on it, with no drag between them.</summary>
public interface IClicked
{
    void Click(PointerEvent pointer);
}

/// <summary>Receives drags that begin on its node or on a descendant.</summary>
public interface IDragged
{
    void BeginDrag(PointerEvent pointer);

    void Drag(PointerEvent pointer);

    void EndDrag(PointerEvent pointer);
}

/// <summary>Receives mouse wheel events.</summary>
public interface IScrolled
{
    void Scroll(Vector2 lines);
}

/// <summary>
/// The primary pointer: the left mouse button or the first finger; others are ignored. Events bubble up from the touched node to the
/// nearest component that handles them.
/// <para>
/// People double-click by habit, and the second click must not act on what the first one has brought under the pointer. So for half
/// a second after a click, a press at the same point doesn't count on what has taken the place of what was clicked. Some go on
/// clicking: where a click can't be taken back (<see cref="Button.IsFinal"/>), each further press starts that half second again.
/// </para>
/// </summary>
public sealed class Pointer(Screen screen, HitTester hitTester, Clock clock)
{
    /// <summary>How far a press may move before it becomes a drag, in window points.</summary>
    const float Threshold = 8;

    /// <summary>How soon after a click a press can still belong to it, and how near, in window points.</summary>
    const float DoubleClickSeconds = 0.5f, DoubleClickDistance = 20;

    readonly PointerEvent eventData = new();
    IPressed? pressed;
    IClicked? clicked;
    IDragged? dragged;
    bool isDragging;
    (object? Target, Vector2 Point, double Time) lastClick = (null, default, double.NegativeInfinity);

    /// <summary>What the last press that counted was on, but where and when the very last one ended.</summary>
    (object? Target, Vector2 Point, double Time) lastPress = (null, default, double.NegativeInfinity);

    /// <summary>In screen points; it may be read at any time.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Where the last press began, in screen points.</summary>
    public Vector2 Origin { get; private set; }

    public bool IsDown { get; private set; }

    /// <summary>True in the frame in which the pointer went down.</summary>
    public bool WentDown { get; private set; }

    public bool WentUp { get; private set; }

    /// <summary>Whether the pointer has left the place of the last press, so that it was no tap.</summary>
    public bool HasMoved { get; private set; }

    /// <summary>How many fingers touch the screen, the first one included; a mouse has none.</summary>
    public int Fingers { get; internal set => field = Math.Max(0, value); }

    /// <summary>The node under the pointer, hit-tested on each call.</summary>
    public Node? Over => hitTester.Find(Position);

    /// <summary>The node that a press at this screen point would reach.</summary>
    public Node? Find(Vector2 point) => hitTester.Find(point);

    /// <summary>Whether the pointer is on a node or on something in it.</summary>
    public bool IsOver(Node node)
    {
        for (var over = Over; over is not null; over = over.Parent)
        {
            if (over == node) return true;
        }

        return false;
    }

    /// <summary>Gives the running drag to another component, as if it had begun there.</summary>
    public void TransferDragTo(IDragged next)
    {
        if (!IsDown) return;
        EndDrag();
        dragged = next;
        BeginDrag();
    }

    internal void BeginFrame() => WentDown = WentUp = false;

    internal void Move(Vector2 position)
    {
        var delta = position - Position;
        Position = position;
        if (!IsDown || delta == Vector2.Zero) return;
        RefreshEvent();
        HasMoved |= Vector2.Distance(Origin, position) > Threshold * screen.Density;
        if (!isDragging && dragged is not null && HasMoved) BeginDrag();
        if (isDragging) Dispatch(dragged, static (target, eventData) => target.Drag(eventData), delta);
    }

    internal void Press()
    {
        if (IsDown || IsStray(FindTarget(Position))) return;
        IsDown = WentDown = true;
        HasMoved = false;
        Origin = Position;
        RefreshEvent();
        eventData.Pressed = eventData.Over;
        eventData.IsTakenOver = false;
        pressed = FindHandler<IPressed>(eventData.Over);
        clicked = FindHandler<IClicked>(eventData.Over);
        dragged = FindHandler<IDragged>(eventData.Over);
        Dispatch(pressed, static (target, eventData) => target.Press(eventData));
    }

    internal void Release()
    {
        if (!IsDown)
        {
            lastPress = (lastPress.Target, Position, clock.UnscaledTime);
            return;
        }

        IsDown = false;
        WentUp = true;
        RefreshEvent();
        var isClick = clicked == FindHandler<IClicked>(eventData.Over);
        RememberClick();
        Dispatch(pressed, static (target, eventData) => target.Release(eventData));
        if (isClick) Dispatch(clicked, static (target, eventData) => target.Click(eventData));
        EndDrag();
        pressed = null;
        clicked = null;
        dragged = null;
        eventData.Pressed = null;
    }

    /// <summary>Ends a press whose release will not be reported, as if the pointer had left the window before it.</summary>
    internal void Cancel()
    {
        if (!IsDown) return;
        Position = -Vector2.One;
        Release();
    }

    internal void Scroll(Vector2 lines) => FindHandler<IScrolled>(Over)?.Scroll(lines);

    /// <summary>The nearest running component of that type on the node or its ancestors.</summary>
    internal static T? FindHandler<T>(Node? node) where T : class
    {
        for (; node is not null; node = node.Parent)
        {
            foreach (var component in node.ComponentList)
            {
                if (component is T handler && component.IsRunning) return handler;
            }
        }

        return null;
    }

    /// <summary>Makes a button that was hidden or means something else now count as a new one.</summary>
    internal void Forget(Button button)
    {
        if (lastPress.Target == button) lastPress.Target = null;
    }

    /// <summary>What doesn't respond, such as a closing popup, brings nothing that a second click could hit.</summary>
    void RememberClick()
    {
        if (isDragging) return;
        lastPress = (pressed ?? (object?)clicked, Origin, clock.UnscaledTime);
        if (lastPress.Target is not Component { Node.IsInteractable: false }) lastClick = lastPress;
    }

    /// <summary>Whether a press would hit what has turned up under a clicking hand.</summary>
    bool IsStray(object? target) =>
        (lastClick.Target is not null && HasReplaced(lastClick, target))
        || (target is Button { IsFinal: true } && HasReplaced(lastPress, target));

    /// <summary>
    /// Whether something else has taken the place of what was pressed. While that is still there, a press is meant for a neighbour.
    /// </summary>
    bool HasReplaced((object? Target, Vector2 Point, double Time) last, object? target)
    {
        if (clock.UnscaledTime > last.Time + DoubleClickSeconds || target == last.Target) return false;
        var there = FindTarget(last.Point);
        if (there == last.Target) return false;

        // Fingers scatter, so what can't be taken back has turned up under them wherever it covers both points.
        var isUnderBoth = target is Button { IsFinal: true } && there == target;
        return isUnderBoth || Vector2.Distance(Position, last.Point) <= DoubleClickDistance * screen.Density;
    }

    object? FindTarget(Vector2 point)
    {
        var node = Find(point);
        return FindHandler<IPressed>(node) ?? (object?)FindHandler<IClicked>(node);
    }

    void RefreshEvent()
    {
        eventData.Position = Position;
        eventData.Over = Over;
    }

    /// <summary>Releases the pressed component first, since a drag cancels the click.</summary>
    void BeginDrag()
    {
        isDragging = true;
        clicked = null;
        if (pressed is not null && !ReferenceEquals(pressed, dragged))
        {
            eventData.IsTakenOver = true;
            Dispatch(pressed, static (target, eventData) => target.Release(eventData));
            pressed = null;
        }

        Dispatch(dragged, static (target, eventData) => target.BeginDrag(eventData));
    }

    void EndDrag()
    {
        if (isDragging) Dispatch(dragged, static (target, eventData) => target.EndDrag(eventData));
        isDragging = false;
    }

    /// <summary>Skips a target that was destroyed or disabled since the press.</summary>
    void Dispatch<T>(T? target, Action<T, PointerEvent> what, Vector2 delta = default) where T : class
    {
        if (target is not Component { IsRunning: true } component) return;
        eventData.Delta = delta / (component.Node.GetAbove<Canvas>()?.Factor ?? 1);
        try
        {
            what(target, eventData);
        }
        catch (Exception exception)
        {
            Log.Error($"{component.GetType().Name} on '{component.Node.Path}' failed at a touch", exception);
        }
    }
}
