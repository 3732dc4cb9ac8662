namespace Kestova.Engine;

/// <summary>
/// Tweens, pauses and calls on one line of time. It can be paused, restarted and looped as a whole; its parts begin
/// when the line reaches them and read their start values then.
/// </summary>
public sealed class Sequence : Tween
{
    readonly List<Part> parts = [];
    double now;
    double lastStart;

    public Sequence(object? target = null) : base(target, 0) => Ease(Engine.Ease.Linear);

    /// <summary>Adds a tween after all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween that starts together with the one added last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    public Sequence Insert(double at, Tween tween)
    {
        tween.Drive();
        return Insert(new(at, tween, null), tween.Length);
    }

    public Sequence Wait(float seconds)
    {
        Duration += seconds;
        return this;
    }

    public Sequence Call(Action call) => CallAt(Duration, call);

    public Sequence CallAt(double at, Action call) => Insert(new(at, null, call), 0);

    private protected override void Apply(float way)
    {
        var next = way * Duration;
        var isForward = next >= now;
        now = next;
        for (var i = 0; i < parts.Count && IsActive; i++) parts[isForward ? i : ^(i + 1)].MoveTo(now, isForward);
    }

    private protected override void Rewind()
    {
        now = 0;
        for (var i = parts.Count - 1; i >= 0; i--) parts[i].Rewind();
    }

    Sequence Insert(Part part, double length)
    {
        if (double.IsInfinity(length)) throw new ArgumentException("An endless tween can't be part of a sequence, which would never end.");
        var place = parts.FindIndex(other => other.Start > part.Start);
        parts.Insert(place < 0 ? parts.Count : place, part);
        lastStart = part.Start;
        Duration = Math.Max(Duration, part.Start + length);
        return this;
    }

    sealed class Part(double start, Tween? tween, Action? call)
    {
        bool isPassed;

        public double Start => start;

        public void MoveTo(double moment, bool isForward)
        {
            var isReached = isForward ? moment >= start : moment > start;
            if (tween is not null && (isReached || isPassed)) tween.MoveTo(Math.Clamp(moment - start, 0, tween.Length));
            if (call is not null && isReached != isPassed) Log.Guard(call, "A call in a sequence");
            isPassed = isReached;
        }

        public void Rewind()
        {
            isPassed = false;
            tween?.Reset();
        }
    }
}
