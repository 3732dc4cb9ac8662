namespace Kestova.Engine;

/// <summary>
/// Decides when a window's next frame is due. Input and motions that end get 60 frames a second; endless idle motions get
/// a fraction of that, and a window without focus or player less still. All times count from the same start.
/// </summary>
sealed class FramePacer
{
    /// <summary>How many times fewer pictures are drawn than at the full rate.</summary>
    const int IdleSlowdown = 5, AbandonedSlowdown = 15, UnfocusedSlowdown = 30;

    /// <summary>The share of idle time that motions may run at the full rate, so that one which restarts for ever counts as idle too.</summary>
    const double MotionShare = 0.02;

    static readonly TimeSpan idleDelay = TimeSpan.FromSeconds(2), abandonedDelay = TimeSpan.FromSeconds(30);

    /// <summary>Enough for the longest celebration that one touch sets off.</summary>
    static readonly TimeSpan fullMotionBudget = TimeSpan.FromSeconds(10);

    /// <summary>Shorter than the longest frame that the clock counts in full, so that game time never falls behind.</summary>
    static readonly TimeSpan longestStep = TimeSpan.FromSeconds(0.25);

    TimeSpan frameStart, frameDue, lastInput, motionBudget, lastPicture, pictureCost;
    TimeSpan frame = TimeSpan.FromSeconds(1 / 60.0);
    int slowdown = 1;

    public bool IsFocused { get; set; } = true;

    public bool IsSlowed => slowdown > 1;

    public TimeSpan NextFrame => frameDue + Min(PictureInterval, longestStep);

    /// <summary>A machine too slow for the full rate slows down by the same factor from the rate that it reaches.</summary>
    TimeSpan PictureInterval => slowdown == 1 ? frame : slowdown * Max(frame, pictureCost);

    public void SetFullRate(int framesPerSecond) => frame = TimeSpan.FromSeconds(1.0 / framesPerSecond);

    /// <summary>Returns to the full rate at once; call it for every input.</summary>
    public void Wake(TimeSpan now)
    {
        if (slowdown > 1) frameDue = now - frame;
        (lastInput, motionBudget, slowdown) = (now, fullMotionBudget, 1);
    }

    /// <summary>Returns whether this frame may draw; otherwise it only updates.</summary>
    public bool BeginFrame(TimeSpan now)
    {
        var due = NextFrame;
        var elapsed = now - frameStart;
        (frameStart, frameDue) = (now, now > due + frame ? now : due);
        if (now - lastInput > idleDelay) motionBudget = Min(fullMotionBudget, motionBudget + (slowdown == 1 ? -elapsed : elapsed * MotionShare));
        return PictureInterval <= longestStep || now + frame >= lastPicture + PictureInterval;
    }

    /// <summary>The cost is smoothed, so that one slow picture isn't followed by a long pause.</summary>
    public void Drew(TimeSpan start, TimeSpan end)
    {
        lastPicture = start;
        pictureCost += (Min(end - start, longestStep) - pictureCost) / 8;
    }

    public void EndFrame(TimeSpan now, bool hasMotion, bool isPointerDown)
    {
        if (isPointerDown) Wake(now);
        var idle = now - lastInput;
        if (idle < idleDelay) slowdown = 1;
        else if (!IsFocused) slowdown = UnfocusedSlowdown;
        else if (hasMotion && motionBudget > TimeSpan.Zero) slowdown = 1;
        else slowdown = idle < abandonedDelay ? IdleSlowdown : AbandonedSlowdown;
    }

    static TimeSpan Min(TimeSpan one, TimeSpan other) => one < other ? one : other;

    static TimeSpan Max(TimeSpan one, TimeSpan other) => one > other ? one : other;
}
