using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// Moves a content that is larger than the window it is seen through, by hand, by wheel or by a scroll bar. The window
/// is the content's parent, which needs a <see cref="Mask"/> to cut off the rest. What one scroll view has no use for
/// goes to the next one around it; switched off, it leaves everything to that.
/// </summary>
public sealed class ScrollView(Node content) : Component, IDragged, IScrolled
{
    /// <summary>How far a notch of the wheel goes.</summary>
    const float Notch = 160;

    readonly Glide across = new();
    readonly Glide along = new() { IsOn = true };
    (Vector2 Place, Vector2 Content, Vector2 Window) told = (new(float.NaN), default, default);
    Vector2 measured;
    bool isHeld;

    /// <summary>What is moved. It may be replaced at any time, also by something that is seen through another window.</summary>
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

    /// <summary>Follows the content, moves it when the player drags it, and hides when there is nothing to scroll.</summary>
    public ScrollBar? Bar
    {
        get;
        set
        {
            if (field is not null) field.Moved -= FollowBar;
            field = value;
            if (field is not null) field.Moved += FollowBar;
            told.Place = new(float.NaN);
        }
    }

    public bool IsHorizontal { get => across.IsOn; set => across.IsOn = value; }

    public bool IsVertical { get => along.IsOn; set => along.IsOn = value; }

    /// <summary>In canvas units a second, y up, as the content moves. Setting it throws the content or stops it.</summary>
    public Vector2 Velocity
    {
        get => new(across.Speed, along.Speed);
        set
        {
            across.Stop();
            along.Stop();
            (across.Speed, along.Speed) = (value.X, value.Y);
        }
    }

    /// <summary>What is seen, from (0, 0), the lower left end of the content, to (1, 1): a list starts at y 1.</summary>
    public Vector2 Position
    {
        get
        {
            Measure();
            return new(across.Overflows ? across.Share : 0, along.Overflows ? along.Share : 1);
        }
        set
        {
            Measure();
            (across.Share, along.Share) = (value.X, value.Y);
            Apply();
        }
    }

    /// <summary>Raised once a frame while the content moves, and when its size or the window's has changed.</summary>
    public event Action? Changed;

    /// <summary>The player takes hold of the content.</summary>
    public event Action? Grabbed;

    public event Action? LetGo;

    public Tween ScrollTo(Vector2 position, float seconds) =>
        Motions.Lead(this, static view => view.Position, static (view, position) => view.Position = position, position, seconds);

    void IDragged.BeginDrag(PointerEvent pointer)
    {
        var way = pointer.Position - Stage.Pointer.Origin;
        if (way != default && !CanUse(way) && Outer<IDragged>(way) is { } outer)
        {
            Stage.Pointer.HandDragTo(outer);
            return;
        }

        Velocity = default;
        isHeld = true;
        Grabbed?.Invoke();
    }

    void IDragged.Drag(PointerEvent pointer)
    {
        if (!isHeld) return;
        Measure();
        across.Pull(pointer.Delta.X);
        along.Pull(pointer.Delta.Y);
        Apply();
    }

    void IDragged.EndDrag(PointerEvent pointer)
    {
        if (!isHeld) return;
        across.LetGo(Stage.Clock.UnscaledDelta);
        along.LetGo(Stage.Clock.UnscaledDelta);
        isHeld = false;
        LetGo?.Invoke();
    }

    void IScrolled.Scroll(Vector2 lines)
    {
        if (!CanUse(lines) && Outer<ScrollView>(lines) is IScrolled outer)
        {
            outer.Scroll(lines);
            return;
        }

        // Most mice have one wheel, which then has to do for a strip that runs sideways.
        var isTurned = !IsVertical && lines.X == 0;
        across.Turn((isTurned ? lines.Y : -lines.X) * Notch);
        along.Turn(-lines.Y * Notch);
    }

    /// <summary>Comes after everything else that may have moved the content or changed its size.</summary>
    protected internal override void LateUpdate()
    {
        if (!Measure()) return;
        if (isHeld)
        {
            across.FollowHand(Stage.Clock.UnscaledDelta);
            along.FollowHand(Stage.Clock.UnscaledDelta);
        }
        else
        {
            if ((across.IsMoving || along.IsMoving) && Stage.Pointer.WentDown && Stage.Pointer.IsOver(Node)) Velocity = default;
            across.Move(Stage.Clock.UnscaledDelta);
            along.Move(Stage.Clock.UnscaledDelta);
            Apply();
        }

        Tell();
    }

    protected internal override void Disabled()
    {
        isHeld = false;
        Velocity = default;
    }

    bool CanUse(Vector2 way)
    {
        Measure();
        var direction = MathF.Abs(way.X) > MathF.Abs(way.Y) ? across : along;
        return direction is { IsOn: true, Overflows: true };
    }

    /// <summary>The next one around this that can use a move in a direction; only scroll views are asked, others decide for themselves.</summary>
    T? Outer<T>(Vector2 way) where T : class
    {
        var outer = Pointer.Taker<T>(Node.Parent);
        while (outer is ScrollView view && !view.CanUse(way)) outer = Pointer.Taker<T>(view.Node.Parent);
        return outer;
    }

    /// <summary>Answers whether there is anything to scroll through.</summary>
    bool Measure()
    {
        if (Content is not { Exists: true, Parent: { } window }) return false;
        var (size, room, layout) = (Content.Size, window.Size, Content.Layout);
        measured = Vector2.Lerp(layout.AnchorMin, layout.AnchorMax, layout.Pivot) * room + layout.Position - layout.Pivot * size;
        across.Measure(measured.X, size.X, room.X, layout.Pivot.X);
        along.Measure(measured.Y, size.Y, room.Y, layout.Pivot.Y);
        return true;
    }

    void Apply()
    {
        if (Content.Exists) Content.Position += new Vector2(across.Place, along.Place) - measured;
    }

    void Tell()
    {
        var now = (new Vector2(across.Place, along.Place), Content.Size, Content.Parent!.Size);
        if (now == told) return;
        told = now;
        if (Bar is { Exists: true })
        {
            var direction = Bar.IsSideways ? across : along;
            Bar.Node.Active = direction.Overflows;
            Bar.Show(direction.Seen, direction.Share);
        }

        Changed?.Invoke();
    }

    void FollowBar(float value) => Position = Bar!.IsSideways ? Position with { X = value } : Position with { Y = value };
}
