namespace Kestova.Engine;

/// <summary>Leads one value of a target from what it is when the tween begins to a given end.</summary>
sealed class ValueTween<TTarget, TValue>(
    TTarget target,
    Func<TTarget, TValue> read,
    Action<TTarget, TValue> write,
    Func<TTarget, TValue, TValue> end,
    Func<TValue, TValue, float, TValue> mix,
    float seconds) : Tween(target, seconds)
    where TTarget : class
{
    TValue from = default!;
    TValue to = default!;

    private protected override void Begin()
    {
        from = read(target);
        to = end(target, from);
    }

    private protected override void Apply(float way) => write(target, mix(from, to, way));
}

/// <summary>Hands the share of the way that is done to whoever asked.</summary>
sealed class StepTween(object? target, Action<float> step, float seconds) : Tween(target, seconds)
{
    private protected override void Apply(float way) => step(way);
}
