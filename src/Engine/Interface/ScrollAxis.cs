namespace Kestova.Engine;

/// <summary>Scroll physics for one axis: rubber-banding past the ends, inertia and spring-back. Independent of the frame rate.</summary>
sealed class ScrollAxis
{
    /// <summary>Exponential decay rate: a seventh of the speed is left after one second.</summary>
    const float Friction = 2;

    /// <summary>The stiffness of the spring at the ends.</summary>
    const float Spring = 20;

    /// <summary>How far the content initially follows a drag past an end, as a fraction.</summary>
    const float Elasticity = 0.55f;

    /// <summary>Averages the drag velocity over about a tenth of a second.</summary>
    const float VelocitySmoothing = 25;

    /// <summary>The rate at which pending wheel movement is applied.</summary>
    const float WheelSmoothing = 18;

    /// <summary>Below this many units per second, the motion stops.</summary>
    const float MinSpeed = 5;

    /// <summary>Allows for rounding errors at the ends.</summary>
    const float Tolerance = 0.01f;

    float low, high;
    float viewport;
    float content;
    float dragged;
    float pendingWheel;

    public bool IsOn { get; set; }

    /// <summary>The content's lower or left edge, relative to the viewport's.</summary>
    public float Offset { get; private set; }

    public float Speed { get; set; }

    public bool Overflows => high > low;

    public bool IsMoving => Speed != 0 || pendingWheel != 0;

    /// <summary>The scroll position: 0 at the lower or left end, 1 at the opposite end.</summary>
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

    /// <summary>Updates the offset and sizes. Content smaller than the viewport is aligned by its pivot.</summary>
    public void Measure(float position, float content, float viewport, float pivot)
    {
        var spare = viewport - content;
        (Offset, this.content, this.viewport) = (position, content, Math.Max(1, viewport));
        (low, high) = spare < 0 ? (spare, 0) : (spare * pivot, spare * pivot);
    }

    public void Stop() => Speed = pendingWheel = dragged = 0;

    /// <summary>Moves the content with the pointer, with growing resistance past an end.</summary>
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

    /// <summary>Updates the smoothed drag velocity.</summary>
    public void TrackVelocity(float seconds)
    {
        if (seconds <= 0) return;
        Speed = float.Lerp(dragged / seconds, Speed, MathF.Exp(-VelocitySmoothing * seconds));
        dragged = 0;
    }

    /// <summary>Includes the movement since the last frame in the release velocity.</summary>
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

    /// <summary>Advances wheel movement, inertia or spring-back.</summary>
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

    /// <summary>Applies inertia. Returns false if it reached an end, and then leaves the unused time in the argument.</summary>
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

    /// <summary>A critically damped spring.</summary>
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
