namespace Kestova.Engine;

/// <summary>
/// How a content moves along one direction of the window it is seen through. Pulled past an end it yields less and
/// less; let go it coasts, slows down and slides back. All of it is worked out for the time that has passed, so that
/// it moves the same at any frame rate.
/// </summary>
sealed class ScrollAxis
{
    /// <summary>What coasts loses all but a seventh of its speed in a second.</summary>
    const float Friction = 2;

    /// <summary>How hard an end pulls back.</summary>
    const float Spring = 20;

    /// <summary>The first unit past an end moves the content by this much.</summary>
    const float Elasticity = 0.55f;

    /// <summary>How fast the speed follows the hand: what counts is its last tenth of a second.</summary>
    const float VelocitySmoothing = 25;

    /// <summary>How fast the content makes up for a turn of the wheel.</summary>
    const float WheelSmoothing = 18;

    /// <summary>Units a second that nobody sees any more.</summary>
    const float MinSpeed = 5;

    /// <summary>What rounding leaves between a place and an end that it was put on.</summary>
    const float Tolerance = 0.01f;

    float low, high;
    float viewport;
    float content;
    float dragged;
    float pendingWheel;

    public bool IsOn { get; set; }

    /// <summary>The content's lower or left edge, counted from the window's.</summary>
    public float Offset { get; private set; }

    public float Speed { get; set; }

    public bool Overflows => high > low;

    public bool IsMoving => Speed != 0 || pendingWheel != 0;

    /// <summary>0 while the lower or left end shows, 1 while the other does.</summary>
    public float Normalized
    {
        get => Math.Clamp((high - Offset) / (high - low), 0, 1);
        set
        {
            Stop();
            if (IsOn) Offset = high - value * (high - low);
        }
    }

    /// <summary>How much of the content shows; less while it is pulled past an end.</summary>
    public float VisibleFraction => Math.Max(0, viewport - MathF.Abs(Offset - Clamped)) / Math.Max(content, 1);

    bool IsInside => MathF.Abs(Offset - Clamped) < Tolerance;

    float Clamped => Math.Clamp(Offset, low, high);

    /// <summary>Takes in what has changed around it. A content that is smaller than the window stands at its pivot.</summary>
    public void Measure(float place, float content, float viewport, float pivot)
    {
        var spare = viewport - content;
        (Offset, this.content, this.viewport) = (place, content, Math.Max(1, viewport));
        (low, high) = spare < 0 ? (spare, 0) : (spare * pivot, spare * pivot);
    }

    public void Stop() => Speed = pendingWheel = dragged = 0;

    /// <summary>Follows the hand.</summary>
    public void DragBy(float distance)
    {
        if (!IsOn) return;
        var last = Offset;
        var overshoot = Offset - Clamped;
        var pointer = Clamped + overshoot * viewport / (Elasticity * Math.Max(1, viewport - MathF.Abs(overshoot))) + distance;
        overshoot = pointer - Math.Clamp(pointer, low, high);
        Offset = pointer - overshoot + overshoot * viewport * Elasticity / (MathF.Abs(overshoot) * Elasticity + viewport);
        dragged += Offset - last;
    }

    /// <summary>Learns how fast the hand has been.</summary>
    public void TrackVelocity(float seconds)
    {
        if (seconds <= 0) return;
        Speed = float.Lerp(dragged / seconds, Speed, MathF.Exp(-VelocitySmoothing * seconds));
        dragged = 0;
    }

    /// <summary>Takes what the hand did since the last frame into the speed it leaves with.</summary>
    public void Release(float seconds)
    {
        if (dragged != 0) TrackVelocity(seconds);
    }

    public void AddWheel(float distance)
    {
        if (!IsOn) return;
        Speed = 0;
        pendingWheel += distance;
    }

    /// <summary>Moves on by itself.</summary>
    public void Move(float seconds)
    {
        if (!IsOn || (!IsMoving && IsInside)) return;
        if (pendingWheel != 0 && IsInside) ApplyWheel(seconds);
        else if (!IsInside || !Coast(ref seconds)) SpringBack(seconds);
    }

    void ApplyWheel(float seconds)
    {
        var step = MathF.Abs(pendingWheel) < 1 ? pendingWheel : pendingWheel * (1 - MathF.Exp(-WheelSmoothing * seconds));
        pendingWheel -= step;
        Offset += step;
        if (IsInside) return;
        Offset = Clamped;
        pendingWheel = 0;
    }

    /// <summary>Answers whether it stayed between the ends; if not, it is at one now, with some of the time left.</summary>
    bool Coast(ref float seconds)
    {
        var left = (Speed > 0 ? high : low) - Offset;
        var decay = MathF.Exp(-Friction * seconds);
        var distance = Speed * (1 - decay) / Friction;
        if (MathF.Abs(distance) < MathF.Abs(left))
        {
            Offset += distance;
            Speed = MathF.Abs(Speed) < MinSpeed ? 0 : Speed * decay;
            return true;
        }

        seconds += MathF.Log(1 - left * Friction / Speed) / Friction;
        Speed -= left * Friction;
        Offset += left;
        return false;
    }

    /// <summary>A spring that is damped just enough not to swing.</summary>
    void SpringBack(float seconds)
    {
        pendingWheel = 0;
        var end = Clamped;
        var overshoot = Offset - end;
        var impulse = Speed + Spring * overshoot;
        var decay = MathF.Exp(-Spring * seconds);
        overshoot = (overshoot + impulse * seconds) * decay;
        Speed = (Speed - Spring * impulse * seconds) * decay;
        Offset = end + overshoot;
        if (MathF.Abs(overshoot) > 0.5f || MathF.Abs(Speed) > 2 * MinSpeed) return;
        Offset = end;
        Speed = 0;
    }
}
