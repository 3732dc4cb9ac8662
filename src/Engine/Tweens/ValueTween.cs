namespace Kestova.Engine;

/// <summary>Leads one value of a target from what it is when the tween begins to a given end.</summary>
sealed class ValueTween<TTarget, TValue>(
    TTarget target,
    Func<TTarget, TValue> read,
    Action<TTarget, TValue> write,
    TValue end,
    float seconds,
    Func<TValue, TValue, float, TValue> mix) : Tween(target, seconds)
    where TTarget : class
{
    TValue start = default!;

    private protected override void Begin() => start = read(target);

    private protected override void Apply(float progress) => write(target, mix(start, end, progress));
}

/// <summary>Hands the share of the way that is done to whoever asked.</summary>
sealed class StepTween(Action<float> step, float seconds) : Tween(null, seconds)
{
    private protected override void Apply(float progress) => step(progress);
}
