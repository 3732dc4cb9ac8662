namespace Kestova.Engine;

/// <summary>
/// A timeline of tweens, waits and callbacks that can be paused, restarted and looped as a whole. Each part reads its start
/// values when it is reached. In a back-and-forth loop, callbacks run on the forward pass only.
/// </summary>
public sealed class Sequence : Tween
{
    readonly List<Part> parts = [];
    double now = Before;
    double lastStart;

    public Sequence(object? target = null) : base(target, 0) => Ease(Engine.Ease.Linear);

    /// <summary>Adds a tween at the end of the sequence.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween that starts together with what was added last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    public Sequence Insert(double at, Tween tween)
    {
        if (double.IsInfinity(tween.Length)) throw new ArgumentException("An endless tween can't be part of a sequence, which would never end.");
        if (tween.IsPart) throw new ArgumentException("The tween is part of a sequence already.");
        tween.IsPart = true;
        tween.Renew();
        var index = parts.FindIndex(other => other.Start > at);
        parts.Insert(index < 0 ? parts.Count : index, new(at, tween));
        lastStart = at;
        Duration = Math.Max(Duration, at + tween.Length);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        Duration += seconds;
        return this;
    }

    public Sequence Call(Action call) => CallAt(Duration, call);

    public Sequence CallAt(double at, Action call) => Insert(at, Motions.After(0, call));

    public override void Stop()
    {
        base.Stop();
        for (var i = 0; i < parts.Count; i++) parts[i].Tween.Stop();
    }

    /// <summary>
    /// Rewinds future parts first, in reverse order, so that the current part wins when several change one property. A callback
    /// may seek the sequence.
    /// </summary>
    private protected override void Apply(float progress)
    {
        now = progress * Duration;
        for (var i = parts.Count - 1; i >= 0 && !IsReached(parts[i]); i--) Move(parts[i].Tween, Before);
        for (var i = 0; i < parts.Count && IsReached(parts[i]); i++) Move(parts[i].Tween, Math.Max(0, now - parts[i].Start));
    }

    private protected override void Rewind()
    {
        now = Before;
        for (var i = parts.Count - 1; i >= 0; i--) parts[i].Tween.Renew();
    }

    /// <summary>Doesn't reapply finished or future parts, since other code may change the same property meanwhile.</summary>
    static void Move(Tween tween, double position)
    {
        position = Math.Min(position, tween.Length);
        if (position != tween.Position) tween.MoveTo(position);
    }

    bool IsReached(Part part) => part.Start <= now + Clock.Slack;

    readonly record struct Part(double Start, Tween Tween);
}
