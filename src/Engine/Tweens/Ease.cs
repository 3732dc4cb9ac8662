namespace Kestova.Engine;

/// <summary>How a value gets from its start to its end: slow at first (in), slow at last (out), or both.</summary>
public enum Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
}

public static class Easing
{
    /// <summary>How far a back ease overshoots its end: about ten per cent.</summary>
    public const float Overshoot = 1.70158f;

    /// <summary>Maps normalised time to progress; exactly 0 and 1 at the ends.</summary>
    public static float At(this Ease ease, float time, float overshoot = Overshoot)
    {
        if (ease == Ease.Linear || time is 0 or 1) return time;
        var shape = (Shape)(((int)ease - 1) / 3);
        return (((int)ease - 1) % 3) switch
        {
            0 => In(shape, time, overshoot),
            1 => 1 - In(shape, 1 - time, overshoot),
            // The in-out variant of the back ease uses a larger overshoot.
            _ when shape == Shape.Back => Both(shape, time, overshoot * 1.525f),
            _ => Both(shape, time, overshoot),
        };
    }

    /// <summary>The curve families in the order of <see cref="Ease"/>, which has three values for each.</summary>
    enum Shape
    {
        Quad,
        Cubic,
        Quart,
        Sine,
        Expo,
        Circ,
        Back,
        Elastic,
        Bounce,
    }

    static float Both(Shape shape, float t, float overshoot) =>
        t < 0.5f ? In(shape, 2 * t, overshoot) / 2 : 1 - In(shape, 2 - 2 * t, overshoot) / 2;

    static float In(Shape shape, float t, float overshoot) => shape switch
    {
        Shape.Quad => t * t,
        Shape.Cubic => t * t * t,
        Shape.Quart => t * t * t * t,
        Shape.Sine => 1 - MathF.Cos(t * MathF.PI / 2),
        Shape.Expo => MathF.Pow(2, 10 * (t - 1)),
        Shape.Circ => 1 - MathF.Sqrt(1 - t * t),
        Shape.Back => t * t * ((overshoot + 1) * t - overshoot),
        Shape.Elastic => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        Shape.Bounce => 1 - Bounce(1 - t),
        _ => t,
    };

    /// <summary>Reaches the end and bounces three times, each time lower.</summary>
    static float Bounce(float t)
    {
        const float steep = 7.5625f, part = 1 / 2.75f;
        return t switch
        {
            < part => steep * t * t,
            < 2 * part => steep * (t -= 1.5f * part) * t + 0.75f,
            < 2.5f * part => steep * (t -= 2.25f * part) * t + 0.9375f,
            _ => steep * (t -= 2.625f * part) * t + 0.984375f,
        };
    }
}
