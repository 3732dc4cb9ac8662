using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// Scrolls content by drag, wheel or scroll bar. The viewport is the content's parent, which needs a <see cref="Mask"/>. Input
/// that it can't use goes to the enclosing scroll view.
/// </summary>
public sealed class ScrollView(Node content) : Component, IDragged, IScrolled
{
    /// <summary>The distance scrolled per notch of the mouse wheel.</summary>
    const float Notch = 160;

    readonly ScrollAxis horizontal = new();
    readonly ScrollAxis vertical = new() { IsOn = true };
    (Vector2 Offset, Vector2 Content, Vector2 Window) reported = (new(float.NaN), default, default);
    Vector2 measured;
    bool isHeld;

    /// <summary>The scrolled node. It may be replaced at any time, also by one in another viewport.</summary>
    public Node Content
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Velocity = default;
        }
    } = content;

    /// <summary>The scroll bar. It tracks and controls the position, and hides when there is nothing to scroll.</summary>
    public ScrollBar? Bar
    {
        get;
        set
        {
            if (field is not null) field.Moved -= FollowBar;
            field = value;
            if (field is not null) field.Moved += FollowBar;
            reported.Offset = new(float.NaN);
        }
    }

    public bool IsHorizontal { get => horizontal.IsOn; set => horizontal.IsOn = value; }

    public bool IsVertical { get => vertical.IsOn; set => vertical.IsOn = value; }

    /// <summary>The content's velocity in canvas units per second, y up. Setting it starts or stops inertial scrolling.</summary>
    public Vector2 Velocity
    {
        get => new(horizontal.Speed, vertical.Speed);
        set
        {
            horizontal.Stop();
            vertical.Stop();
            (horizontal.Speed, vertical.Speed) = (value.X, value.Y);
        }
    }

    /// <summary>The normalised scroll position, from (0, 0) at the lower left to (1, 1). The top of a list is y = 1.</summary>
    public Vector2 Position
    {
        get
        {
            Measure();
            return new(horizontal.Overflows ? horizontal.Normalized : 0, vertical.Overflows ? vertical.Normalized : 1);
        }
        set
        {
            Measure();
            (horizontal.Normalized, vertical.Normalized) = (value.X, value.Y);
            Apply();
        }
    }

    /// <summary>Raised once a frame while the content moves, and when its size or the window's has changed.</summary>
    public event Action? Changed;

    /// <summary>Raised when the player starts dragging.</summary>
    public event Action? DragStarted;

    public event Action? DragEnded;

    /// <summary>The position that brings a part of the content to the middle, or as near to it as the ends allow.</summary>
    public Vector2 PositionOf(Node part)
    {
        var (size, window) = (Content.Size, Content.Parent!.Size);
        var middle = Content.FromWorld(part.WorldCenter) + Content.Layout.Pivot * size;
        return Vector2.Clamp((middle - window / 2) / Vector2.Max(size - window, Vector2.One), Vector2.Zero, Vector2.One);
    }

    public Tween ScrollTo(Vector2 position, float seconds) =>
        Motions.Animate(this, static view => view.Position, static (view, position) => view.Position = position, position, seconds);

    void IDragged.BeginDrag(PointerEvent pointer)
    {
        var direction = pointer.Position - Stage.Pointer.Origin;
        if (direction != default && !CanUse(direction) && Outer<IDragged>(direction) is { } outer)
        {
            Stage.Pointer.TransferDragTo(outer);
            return;
        }

        Velocity = default;
        isHeld = true;
        DragStarted?.Invoke();
    }

    void IDragged.Drag(PointerEvent pointer)
    {
        if (!isHeld) return;
        Measure();
        horizontal.DragBy(pointer.Delta.X);
        vertical.DragBy(pointer.Delta.Y);
        Apply();
    }

    void IDragged.EndDrag(PointerEvent pointer)
    {
        if (!isHeld) return;
        horizontal.Release(Stage.Clock.UnscaledDelta);
        vertical.Release(Stage.Clock.UnscaledDelta);
        isHeld = false;
        DragEnded?.Invoke();
    }

    void IScrolled.Scroll(Vector2 lines)
    {
        if (!CanUse(lines) && Outer<ScrollView>(lines) is IScrolled outer)
        {
            outer.Scroll(lines);
            return;
        }

        // Most mice have only a vertical wheel, so it also scrolls horizontal views.
        var swapsAxes = !IsVertical && lines.X == 0;
        horizontal.AddWheel((swapsAxes ? lines.Y : -lines.X) * Notch);
        vertical.AddWheel(-lines.Y * Notch);
    }

    /// <summary>Comes after everything else that may have moved the content or changed its size.</summary>
    protected internal override void LateUpdate()
    {
        if (!Measure()) return;
        if (isHeld)
        {
            horizontal.TrackVelocity(Stage.Clock.UnscaledDelta);
            vertical.TrackVelocity(Stage.Clock.UnscaledDelta);
        }
        else
        {
            if ((horizontal.IsMoving || vertical.IsMoving) && Stage.Pointer.WentDown && Stage.Pointer.IsOver(Node)) Velocity = default;
            horizontal.Move(Stage.Clock.UnscaledDelta);
            vertical.Move(Stage.Clock.UnscaledDelta);
            Apply();
        }

        RaiseChanged();
    }

    protected internal override void Disabled()
    {
        isHeld = false;
        Velocity = default;
    }

    bool CanUse(Vector2 direction)
    {
        Measure();
        var axis = MathF.Abs(direction.X) > MathF.Abs(direction.Y) ? horizontal : vertical;
        return axis is { IsOn: true, Overflows: true };
    }

    /// <summary>The nearest enclosing handler, skipping scroll views that can't scroll in that direction.</summary>
    T? Outer<T>(Vector2 direction) where T : class
    {
        var outer = Pointer.FindHandler<T>(Node.Parent);
        while (outer is ScrollView view && !view.CanUse(direction)) outer = Pointer.FindHandler<T>(view.Node.Parent);
        return outer;
    }

    /// <summary>Updates both axes; returns false if the content is gone or has no viewport.</summary>
    bool Measure()
    {
        if (Content is not { Exists: true, Parent: { } viewport }) return false;
        var (size, room, layout) = (Content.Size, viewport.Size, Content.Layout);
        measured = Vector2.Lerp(layout.AnchorMin, layout.AnchorMax, layout.Pivot) * room + layout.Position - layout.Pivot * size;
        horizontal.Measure(measured.X, size.X, room.X, layout.Pivot.X);
        vertical.Measure(measured.Y, size.Y, room.Y, layout.Pivot.Y);
        return true;
    }

    void Apply()
    {
        if (Content.Exists) Content.Position += new Vector2(horizontal.Offset, vertical.Offset) - measured;
    }

    void RaiseChanged()
    {
        var now = (new Vector2(horizontal.Offset, vertical.Offset), Content.Size, Content.Parent!.Size);
        if (now == reported) return;
        reported = now;
        if (Bar is { Exists: true })
        {
            var axis = Bar.IsSideways ? horizontal : vertical;
            Bar.Node.Active = axis.Overflows;
            Bar.Show(axis.VisibleFraction, axis.Normalized);
        }

        Changed?.Invoke();
    }

    void FollowBar(float value) => Position = Bar!.IsSideways ? Position with { X = value } : Position with { Y = value };
}
