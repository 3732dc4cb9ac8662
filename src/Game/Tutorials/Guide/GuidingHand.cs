using System.Numerics;

namespace Kestova.Game.Tutorials;

/// <summary>The tutorial hand: it repeats a pointing, tapping or dragging gesture and follows its target.</summary>
public sealed class GuidingHand : Component
{
    const float Size = 230, Tilt = 24, RingSize = 90;

    /// <summary>How far the hand extends to the right of its fingertip.</summary>
    const float Reach = 175;

    /// <summary>How far the hand extends below its fingertip. Nearer to the lower edge, it comes from above.</summary>
    const float Depth = 200;

    /// <summary>The hand's scale while it is not pressing.</summary>
    const float Raised = 1.2f;

    /// <summary>The hand's offset from the target between taps.</summary>
    static readonly Vector2 hover = new(30, -50);

    static readonly Vector2 middle = new(0.5f);

    readonly Picture hand = new("👆") { Touchable = false, Alpha = 0 };
    readonly Picture ring = new("particles/wave.svg") { Touchable = false, Alpha = 0 };
    readonly Node finger;
    readonly Node side;
    Tween? motion, fade;

    /// <summary>The gesture to show after the hand has left its previous target.</summary>
    Action? next;

    /// <summary>The point within the target that the hand touches.</summary>
    Vector2 spot;

    /// <summary>Whether the hand is mirrored because the target is near the right edge of the screen.</summary>
    bool comesFromLeft;

    /// <summary>The drag's progress on each axis.</summary>
    Vector2 progress;

    public GuidingHand()
    {
        // The pivot is the fingertip.
        var picture = new Node("Picture", Layout.Size(Size, Size) with { Pivot = new(0.39f, 0.92f) }) { hand };
        picture.Rotation = Tilt;
        finger = new("Finger", Layout.Size(0, 0)) { picture };
        side = new("Side", Layout.Size(0, 0)) { finger };
    }

    /// <summary>The node to tap or drag from; null while the hand is hidden.</summary>
    public Node? Start { get; private set; }

    /// <summary>The node to drag to.</summary>
    public Node? End { get; private set; }

    /// <summary>Points at a node without covering its text or pictures.</summary>
    public void Point(Node target) => Show(target, null, new(0.8f, 0.3f), Pointing);

    public void Tap(Node target) => Show(target, null, middle, Tapping);

    public void Drag(Node from, Node to) => Show(from, to, middle, Dragging);

    public void Hide()
    {
        next = null;
        Leave();
    }

    protected override void Created()
    {
        Node.Add(new Node("Ring", Layout.Size(RingSize, RingSize)) { ring });
        Node.Add(side);
    }

    /// <summary>The target may move, or be destroyed without notice.</summary>
    protected override void LateUpdate()
    {
        if (Start is null) return;
        if (!Start.IsLive || End is { IsLive: false }) Rest();
        else Follow(Start, End ?? Start);
    }

    void Follow(Node start, Node end)
    {
        comesFromLeft = false;
        comesFromLeft = IsAtEdge(start) || IsAtEdge(end);
        side.Scale = new(comesFromLeft ? -1 : 1, IsAtBottom(start) || IsAtBottom(end) ? -1 : 1);
        Node.WorldPosition = SpotOf(start) + (SpotOf(end) - SpotOf(start)) * progress;
    }

    /// <summary>Whether the screen would cut the hand off there.</summary>
    bool IsAtEdge(Node target) => Node.Parent is { } screen && screen.FromWorld(SpotOf(target)).X > screen.Width / 2 - Reach;

    bool IsAtBottom(Node target) => Node.Parent is { } screen && screen.FromWorld(SpotOf(target)).Y < Depth - screen.Height / 2;

    Vector2 SpotOf(Node target)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        target.GetWorldCorners(corners);
        return corners[0] + (corners[2] - corners[0]) * (comesFromLeft ? new(1 - spot.X, spot.Y) : spot);
    }

    void Show(Node from, Node? to, Vector2 spot, Func<Tween> move)
    {
        next = () =>
        {
            (Start, End, this.spot, progress) = (from, to, spot, default);
            (finger.Position, finger.Scale, finger.Rotation) = (hover, new(Raised), 0);
            motion = move();
        };
        if (Start is null) Rest();
        else Leave();
    }

    void Leave()
    {
        Stop();
        fade = hand.FadeTo(0, 0.2f).OnDone(Rest);
    }

    void Rest()
    {
        Stop();
        (Start, End) = (null, null);
        hand.Alpha = ring.Alpha = 0;
        var show = next;
        next = null;
        show?.Invoke();
    }

    void Stop()
    {
        motion?.Stop();
        fade?.Stop();
    }

    Tween Pointing()
    {
        fade = hand.FadeTo(1, 0.3f).Ease(Ease.OutCirc);
        return TouchDown(new(this), 0.1f).Wait(0.2f).Loop(backAndForth: true);
    }

    Tween Tapping() => Press(Press(Appear(TouchDown(new(this), 0.1f), 0.1f), 0.4f), 0.8f)
        .Insert(1.3, hand.FadeTo(0, 0.5f).Ease(Ease.InCirc))
        .Join(finger.MoveTo(new(-30, -100), 0.5f).Ease(Ease.InCirc))
        .Join(finger.RotateTo(30, 0.5f).Ease(Ease.InCirc))
        .Wait(0.2f)
        .Loop();

    Tween Dragging() => Appear(TouchDown(new(this), 0.2f), 0.2f)
        .Insert(0.6, Motions.Animate(this, static hand => hand.progress.X, static (hand, x) => hand.progress.X = x, 1, 0.8f).Ease(Ease.InOutSine))
        .Join(Motions.Animate(this, static hand => hand.progress.Y, static (hand, y) => hand.progress.Y = y, 1, 0.8f).Ease(Ease.InBack))
        .Insert(1.5, finger.MoveTo(hover, 0.3f).Ease(Ease.InOutSine))
        .Join(finger.ScaleTo(Raised, 0.3f).Ease(Ease.InOutExpo))
        .Join(hand.FadeTo(0, 0.3f).Ease(Ease.InCirc))
        .Wait(0.3f)
        .Loop();

    Sequence Appear(Sequence motion, float at) => motion.Insert(at, hand.FadeTo(1, 0.2f).Ease(Ease.OutCirc));

    Sequence TouchDown(Sequence motion, float at) => motion
        .Insert(at, finger.ScaleTo(1, 0.3f).Ease(Ease.InOutExpo))
        .Join(finger.MoveXTo(0, 0.3f).Ease(Ease.InOutSine))
        .Join(finger.MoveYTo(0, 0.3f).Ease(Ease.OutBack));

    Sequence Press(Sequence motion, float at) => motion
        .Insert(at, finger.ScaleTo(0.88f, 0.2f).Ease(Ease.OutSine))
        .Insert(at, ring.FadeTo(1, 0.15f).Ease(Ease.OutCirc))
        .Insert(at, ring.Node.ScaleTo(1, 0))
        .Insert(at + 0.15, ring.FadeTo(0, 0.24f).Ease(Ease.InSine))
        .Join(ring.Node.ScaleTo(3, 0.24f).Ease(Ease.InSine))
        .Insert(at + 0.2, finger.ScaleTo(1, 0.2f).Ease(Ease.OutSine));
}
