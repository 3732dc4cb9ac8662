namespace Kestova.Engine;

/// <summary>
/// A change over time. It runs from the moment it is made; what is said of it in the same breath still counts. One
/// whose target is destroyed ends silently.
/// </summary>
public abstract class Tween
{
    /// <summary>Frames rarely add up to a round number of seconds; a tenth of a millisecond isn't worth another frame.</summary>
    const double Slack = 1e-4;

    const int Endless = int.MaxValue;

    Func<float, float>? curve;
    Ease ease = Engine.Ease.OutQuad;
    float overshoot = Easing.Overshoot;
    int rounds = 1;
    bool isBackAndForth;
    Action? onDone, onRound, onStop;
    Action<float>? onStep;

    double position;
    int round;
    bool hasBegun;
    bool isCutShort;

    private protected Tween(object? target, float seconds)
    {
        Target = target;
        Duration = seconds;
        Stage.Current.Tweens.Add(this);
    }

    /// <summary>Whom it changes; all tweens of a target can be stopped together.</summary>
    public object? Target { get; private set; }

    /// <summary>Under way, though perhaps paused or still waiting for its delay.</summary>
    public bool IsActive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    public bool IsPlaying => IsActive && !IsPaused;

    private protected double Duration { get; set; }

    internal bool IsUnscaled { get; private set; }

    /// <summary>Part of a sequence, which now says when it runs.</summary>
    internal bool IsDriven { get; private set; }

    internal double Length => StartDelay + (rounds == Endless ? double.PositiveInfinity : Duration * rounds);

    private protected double StartDelay { get; private set; }

    bool IsTargetGone => Target is IMortal { Exists: false };

    public Tween Delay(float seconds)
    {
        StartDelay = seconds;
        return this;
    }

    public Tween Ease(Ease ease, float overshoot = Easing.Overshoot)
    {
        this.ease = ease;
        this.overshoot = overshoot;
        return this;
    }

    /// <summary>Follows a curve of its own: from the share of the time to the share of the way.</summary>
    public Tween Ease(Func<float, float> curve)
    {
        this.curve = curve;
        return this;
    }

    /// <summary>Repeats, for ever if no number is given: each time from the start, or there and back in turn.</summary>
    public Tween Loop(int rounds = Endless, bool backAndForth = false)
    {
        this.rounds = Math.Max(1, rounds);
        isBackAndForth = backAndForth;
        return this;
    }

    /// <summary>Doesn't care for the speed of game time.</summary>
    public Tween Unscaled()
    {
        IsUnscaled = true;
        return this;
    }

    /// <summary>Names another target for being stopped together with it and ending when it is destroyed.</summary>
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

    /// <summary>Called after each change, with the share of the way that is done.</summary>
    public Tween OnStep(Action<float> call)
    {
        onStep = call;
        return this;
    }

    /// <summary>Called once it is over, however that came about.</summary>
    public Tween OnStop(Action call)
    {
        onStop = call;
        return this;
    }

    /// <summary>Stands still until <see cref="Play"/>.</summary>
    public Tween Pause()
    {
        IsPaused = true;
        return this;
    }

    public Tween Play()
    {
        IsPaused = false;
        return this;
    }

    /// <summary>Leaves everything as it is now; nobody is told that it was done.</summary>
    public void Stop()
    {
        if (IsActive) End();
    }

    /// <summary>Jumps to the end and calls whoever waits for it. An endless one only stops.</summary>
    public void Finish()
    {
        if (!IsActive) return;
        if (rounds == Endless) Stop();
        else MoveTo(Length);
    }

    /// <summary>Begins anew, also after it has ended, with the start values of its first run.</summary>
    public void Restart(bool withDelay = true)
    {
        Reset();
        position = withDelay ? 0 : StartDelay;
        IsPaused = false;
        if (IsActive) return;
        IsActive = true;
        if (!IsDriven) Stage.Current.Tweens.Add(this);
    }

    internal void Drive()
    {
        IsDriven = true;
        Stage.Current.Tweens.Release(this);
    }

    internal void Advance(float seconds)
    {
        if (IsTargetGone) End();
        else MoveTo(position + seconds);
    }

    /// <summary>Goes back to the first moment without telling anyone.</summary>
    internal void Reset()
    {
        if (hasBegun && !IsTargetGone) Log.Guard(Rewind, Name);
        position = 0;
        round = 0;
        isCutShort = false;
        IsActive = IsActive || IsDriven;
    }

    /// <summary>Goes to a moment of its own time. A sequence that runs backwards moves its parts back.</summary>
    internal void MoveTo(double moment)
    {
        position = moment;
        var time = moment - StartDelay;
        if (isCutShort || IsTargetGone || (time < -Slack && !hasBegun)) return;
        try
        {
            Follow(Math.Max(0, time));
        }
        catch (Exception exception)
        {
            Log.Error($"{Name} failed and has ended", exception);
            if (IsActive) End();
        }
    }

    /// <summary>Reads the start values, when the delay is over.</summary>
    private protected virtual void Begin() { }

    /// <summary>Shows the state after a share of the way.</summary>
    private protected abstract void Apply(float way);

    private protected virtual void Rewind() => Apply(0);

    string Name => Target is null ? GetType().Name : $"{GetType().Name} of {Target}";

    void Follow(double time)
    {
        if (!hasBegun)
        {
            hasBegun = true;
            Begin();
        }

        // A round without length counts once a frame, so that an endless one can't hold the frame up.
        var hasLength = Duration > Slack;
        var reached = hasLength ? (int)Math.Min((time + Slack) / Duration, rounds) : round + 1;
        if (reached < round)
        {
            round = reached;
            IsActive = true;
        }

        while (round < reached)
        {
            Show(1);
            round++;
            if (round < rounds && !isBackAndForth) Rewind();
            onRound?.Invoke();
            if (!IsActive) return;
        }

        if (round < rounds)
        {
            Show(hasLength ? (float)Math.Clamp(time / Duration - round, 0, 1) : 0);
            return;
        }

        if (!IsActive) return;
        IsActive = false;
        onDone?.Invoke();
        if (!IsActive) onStop?.Invoke();
    }

    void Show(float time)
    {
        if (isBackAndForth && round % 2 == 1) time = 1 - time;
        var way = curve?.Invoke(time) ?? ease.At(time, overshoot);
        Apply(way);
        onStep?.Invoke(way);
    }

    void End()
    {
        IsActive = false;
        isCutShort = true;
        if (onStop is not null) Log.Guard(onStop, Name);
    }
}
