namespace Kestova.Engine;

/// <summary>
/// A change over time. It starts when it is created and can be configured by chained calls in the same frame. It ends silently
/// when its target is destroyed.
/// </summary>
public abstract class Tween
{
    /// <summary>A position before the start, even for a tween of zero length.</summary>
    private protected const double Before = -1;

    const int Endless = int.MaxValue;

    Func<float, float> curve = static time => Engine.Ease.OutQuad.At(time);
    float delay;
    int rounds = 1;
    bool isBackAndForth;
    bool isUnscaled;
    Action? onDone, onRound, onStop;

    State state;
    int round;
    bool hasBegun;

    private protected Tween(object? target, float seconds)
    {
        Target = target;
        Duration = Math.Max(0, seconds);
        Stage.Current.Tweens.Add(this);
    }

    enum State
    {
        Active,
        Done,
        Stopped,
    }

    /// <summary>The object it changes; all tweens of a target can be stopped together.</summary>
    public object? Target { get; private set; }

    /// <summary>Whether the tween has started and not ended; it may be in its delay.</summary>
    public bool IsActive => state == State.Active;

    /// <summary>Whether a sequence drives this tween.</summary>
    internal bool IsPart { get; set; }

    /// <summary>The seconds that it takes with its delay and all its rounds.</summary>
    internal double Length => delay + (rounds == Endless ? double.PositiveInfinity : Duration * rounds);

    /// <summary>The seconds since its start, the delay included.</summary>
    internal double Position { get; private set; }

    /// <summary>The seconds that one round takes.</summary>
    private protected double Duration { get; set; }

    bool IsTargetGone => Target is IDestroyable { Exists: false };

    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    public Tween Ease(Ease ease, float overshoot = Easing.Overshoot) => Ease(time => ease.At(time, overshoot));

    /// <summary>Uses a custom easing curve, from normalised time to progress.</summary>
    public Tween Ease(Func<float, float> curve)
    {
        this.curve = curve;
        return this;
    }

    /// <summary>Repeats the tween, forever by default: either restarting each time or alternating direction.</summary>
    public Tween Loop(int rounds = Endless, bool backAndForth = false)
    {
        this.rounds = Math.Max(1, rounds);
        isBackAndForth = backAndForth;
        return this;
    }

    /// <summary>Ignores the clock's time scale.</summary>
    public Tween Unscaled()
    {
        isUnscaled = true;
        return this;
    }

    /// <summary>Sets the target: the tween is stopped with the target's tweens and when the target is destroyed.</summary>
    public Tween Of(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Called when the end is reached, by itself or by <see cref="Finish"/>. A second call replaces the first.</summary>
    public Tween OnDone(Action call)
    {
        onDone = call;
        return this;
    }

    /// <summary>Called at the end of each round, the last one included.</summary>
    public Tween OnRound(Action call)
    {
        onRound = call;
        return this;
    }

    /// <summary>Called when the tween ends, whether it completed or was stopped.</summary>
    public Tween OnStop(Action call)
    {
        onStop = call;
        return this;
    }

    /// <summary>Stops at the current values without calling the done handler.</summary>
    public virtual void Stop()
    {
        if (!IsActive) return;
        state = State.Stopped;
        Log.Guard(onStop, this);
    }

    /// <summary>Jumps to the end and calls the done handler. An endless tween only stops.</summary>
    public void Finish()
    {
        if (rounds == Endless) Stop();
        else if (IsActive) MoveTo(Length);
    }

    /// <summary>Begins anew, also after it has ended, with the start values of its first run.</summary>
    public void Restart(bool withDelay = true)
    {
        Renew();
        Position = withDelay ? 0 : delay;
        Stage.Current.Tweens.Add(this);
    }

    public override string ToString() => Target is null ? "A tween" : $"A tween of '{Target}'";

    internal void Advance(Clock clock)
    {
        if (IsTargetGone) Stop();
        else MoveTo(Position + (isUnscaled ? clock.UnscaledDelta : clock.Delta));
    }

    /// <summary>Resets the tween to its state before the first run, without invoking callbacks.</summary>
    internal void Renew()
    {
        state = State.Active;
        round = 0;
        Position = Before;
        Rewind();
    }

    /// <summary>Seeks to a position. A finished tween can still seek, but doesn't complete a second time.</summary>
    internal void MoveTo(double position)
    {
        var isWaiting = Math.Max(Position, position) < delay - Clock.Slack;
        Position = position;
        if (isWaiting || state == State.Stopped || IsTargetGone) return;
        try
        {
            if (!hasBegun) Begin();
            hasBegun = true;
            if (IsActive) Proceed();
            else Show((int)Math.Clamp((position - delay) / Duration, 0, rounds - 1));
        }
        catch (Exception exception)
        {
            Log.Error($"{this} failed and has ended", exception);
            Stop();
        }
    }

    /// <summary>Reads the start values, when the delay is over.</summary>
    private protected virtual void Begin() { }

    /// <summary>Applies the state at the given progress.</summary>
    private protected abstract void Apply(float progress);

    private protected virtual void Rewind()
    {
        if (hasBegun && !IsTargetGone) Apply(0);
    }

    /// <summary>Advances through all loops up to the position. Any callback may stop, finish or restart the tween.</summary>
    void Proceed()
    {
        do
        {
            Show(round);
            if (!IsActive || ShareOf(round) < 1) return;
            round++;
            Log.Guard(onRound, this);
            if (!IsActive || round == 0) return;
            if (round == rounds)
            {
                Complete();
                return;
            }

            if (!IsWayBack(round)) Rewind();
        }
        while (Duration > Clock.Slack || rounds != Endless); // An endless one without length has one round a frame.
    }

    void Complete()
    {
        state = State.Done;
        Log.Guard(onDone, this);
        if (!IsActive) Log.Guard(onStop, this);
    }

    void Show(int round)
    {
        var share = ShareOf(round);
        Apply(curve(IsWayBack(round) ? 1 - share : share));
    }

    float ShareOf(int round)
    {
        var time = Position - delay;
        return time >= (round + 1) * Duration - Clock.Slack ? 1 : (float)Math.Max(0, time / Duration - round);
    }

    bool IsWayBack(int round) => isBackAndForth && round % 2 == 1;
}
