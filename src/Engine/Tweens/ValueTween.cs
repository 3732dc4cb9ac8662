namespace Kestova.Engine;

/// <summary>Interpolates one value of a target from its start value to an end value.</summary>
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

/// <summary>Passes the progress to a callback.</summary>
sealed class StepTween(Action<float> step, float seconds) : Tween(null, seconds)
{
    private protected override void Apply(float progress) => step(progress);
}
