using System.Numerics;

namespace Kestova.Engine;

/// <summary>What a component hears of the pointer. The same object serves every event, so keep values, not it.</summary>
public sealed class PointerEvent
{
    /// <summary>Where the pointer is, in screen points.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far it has moved since the last event, in the canvas units of whoever hears it.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The node that the press began on.</summary>
    public Node? Pressed { get; internal set; }

    /// <summary>The node under the pointer now, if any.</summary>
    public Node? Over { get; internal set; }

    /// <summary>A drag took the press over, so this release is no click.</summary>
    public bool IsTakenOver { get; internal set; }
}

/// <summary>Hears when the pointer goes down on it and up again, wherever that is by then.</summary>
public interface IPressed
{
    void Press(PointerEvent pointer);

    void Release(PointerEvent pointer);
}

/// <summary>Hears a press and a release that both happened on it, with no drag between them.</summary>
public interface IClicked
{
    void Click(PointerEvent pointer);
}

/// <summary>Takes over a press that has moved, its own or that of something inside it.</summary>
public interface IDragged
{
    void BeginDrag(PointerEvent pointer);

    void Drag(PointerEvent pointer);

    void EndDrag(PointerEvent pointer);
}

/// <summary>Hears the wheel.</summary>
public interface IScrolled
{
    void Scroll(Vector2 lines);
}

/// <summary>
/// The primary pointer: the left mouse button or the first finger; others are ignored. Events go to the nearest
/// component that takes them, from the touched node upwards.
/// </summary>
public sealed class Pointer(Screen screen, Touches touches)
{
    /// <summary>How far a press may stray before it is a drag, in points of the window system.</summary>
    const float Threshold = 8;

    readonly PointerEvent news = new();
    IPressed? pressed;
    IClicked? clicked;
    IDragged? dragged;
    bool isDragging;

    /// <summary>In screen points; it may be read at any time.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Where the last press began, in screen points.</summary>
    public Vector2 Origin { get; private set; }

    public bool IsDown { get; private set; }

    /// <summary>True in the frame in which the pointer went down.</summary>
    public bool WentDown { get; private set; }

    public bool WentUp { get; private set; }

    /// <summary>How many fingers touch the screen, the first one included; a mouse has none.</summary>
    public int Fingers { get; internal set => field = Math.Max(0, value); }

    /// <summary>The node under the pointer, found anew at each call.</summary>
    public Node? Over => touches.Find(Position);

    /// <summary>Everything under the pointer, the uppermost first.</summary>
    public IReadOnlyList<Node> AllOver => touches.FindAll(Position);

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
    public void HandDragTo(IDragged next)
    {
        if (!IsDown) return;
        EndDrag();
        dragged = next;
        BeginDrag();
    }

    internal void BeginFrame() => WentDown = WentUp = false;

    internal void Move(Vector2 position)
    {
        var way = position - Position;
        Position = position;
        if (!IsDown || way == Vector2.Zero) return;
        Look();
        if (!isDragging && dragged is not null && Vector2.Distance(Origin, position) > Threshold * screen.Density) BeginDrag();
        if (isDragging) Tell(dragged, static (target, news) => target.Drag(news), way);
    }

    internal void Press()
    {
        if (IsDown) return;
        IsDown = WentDown = true;
        Origin = Position;
        Look();
        news.Pressed = news.Over;
        news.IsTakenOver = false;
        pressed = Taker<IPressed>(news.Over);
        clicked = Taker<IClicked>(news.Over);
        dragged = Taker<IDragged>(news.Over);
        Tell(pressed, static (target, news) => target.Press(news));
    }

    internal void Release()
    {
        if (!IsDown) return;
        IsDown = false;
        WentUp = true;
        Look();
        var isClick = clicked == Taker<IClicked>(news.Over);
        Tell(pressed, static (target, news) => target.Release(news));
        if (isClick) Tell(clicked, static (target, news) => target.Click(news));
        EndDrag();
        pressed = null;
        clicked = null;
        dragged = null;
        news.Pressed = null;
    }

    internal void Scroll(Vector2 lines) => Taker<IScrolled>(Over)?.Scroll(lines);

    /// <summary>The nearest that takes such events, from a node upwards.</summary>
    internal static T? Taker<T>(Node? node) where T : class
    {
        for (; node is not null; node = node.Parent)
        {
            foreach (var component in node.Parts)
            {
                if (component is T taker && component.IsRunning) return taker;
            }
        }

        return null;
    }

    void Look()
    {
        news.Position = Position;
        news.Over = Over;
    }

    /// <summary>Whoever was pressed is let go first: what is dragged can't be clicked any more.</summary>
    void BeginDrag()
    {
        isDragging = true;
        clicked = null;
        if (pressed is not null && !ReferenceEquals(pressed, dragged))
        {
            news.IsTakenOver = true;
            Tell(pressed, static (target, news) => target.Release(news));
            pressed = null;
        }

        Tell(dragged, static (target, news) => target.BeginDrag(news));
    }

    void EndDrag()
    {
        if (isDragging) Tell(dragged, static (target, news) => target.EndDrag(news));
        isDragging = false;
    }

    /// <summary>One that was destroyed or switched off since the press hears nothing more.</summary>
    void Tell<T>(T? target, Action<T, PointerEvent> what, Vector2 way = default) where T : class
    {
        if (target is not Component { IsRunning: true } component) return;
        news.Delta = way / (component.Node.GetAbove<Canvas>()?.Factor ?? 1);
        try
        {
            what(target, news);
        }
        catch (Exception exception)
        {
            Log.Error($"{component.GetType().Name} on '{component.Node.Path}' failed at a touch", exception);
        }
    }
}
