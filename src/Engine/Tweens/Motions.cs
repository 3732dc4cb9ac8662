using System.Numerics;

namespace Kestova.Engine;

/// <summary>Tween factories for nodes and graphics. Start values are read when the tween begins.</summary>
public static class Motions
{
    public static Tween MoveTo(this Node node, Vector2 position, float seconds) =>
        Animate(node, static n => n.Position, static (n, v) => n.Position = v, position, seconds);

    public static Tween MoveBy(this Node node, Vector2 offset, float seconds) =>
        Animate(node, static n => n.Position, static (n, v) => n.Position = v, offset, seconds, static (from, by, share) => from + by * share);

    public static Tween MoveXTo(this Node node, float x, float seconds) =>
        Animate(node, static n => n.X, static (n, v) => n.X = v, x, seconds);

    public static Tween MoveYTo(this Node node, float y, float seconds) =>
        Animate(node, static n => n.Y, static (n, v) => n.Y = v, y, seconds);

    /// <summary>Moves the pivot to a point of the world.</summary>
    public static Tween MoveWorldTo(this Node node, Vector2 point, float seconds) =>
        Animate(node, static n => n.WorldPosition, static (n, v) => n.WorldPosition = v, point, seconds);

    /// <summary>Moves the pivot to another node, following it if it moves.</summary>
    public static Tween MoveOnto(this Node node, Node other, float seconds) =>
        Animate(
            node, static n => n.WorldPosition, static (n, v) => n.WorldPosition = v,
            default, seconds, (from, _, share) => Vector2.Lerp(from, other.WorldPosition, share));

    public static Tween ScaleTo(this Node node, float scale, float seconds) => node.ScaleTo(new Vector2(scale), seconds);

    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds) =>
        Animate(node, static n => n.Scale, static (n, v) => n.Scale = v, scale, seconds);

    /// <summary>Turns the shorter way round.</summary>
    public static Tween RotateTo(this Node node, float degrees, float seconds) =>
        Animate(
            node, static n => n.Rotation, static (n, v) => n.Rotation = v,
            degrees, seconds, static (from, to, share) => to - MathF.IEEERemainder(to - from, 360) * (1 - share));

    public static Tween RotateBy(this Node node, float degrees, float seconds) =>
        Animate(node, static n => n.Rotation, static (n, v) => n.Rotation = v, degrees, seconds, static (from, by, share) => from + by * share);

    public static Tween SizeTo(this Node node, Vector2 size, float seconds) =>
        Animate(node, static n => n.Size, static (n, v) => n.Size = v, size, seconds);

    public static Tween TintTo(this Graphic graphic, Color tint, float seconds) =>
        Animate(graphic, static g => g.Tint, static (g, v) => g.Tint = v, tint, seconds, Color.Lerp);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Animate(graphic, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, seconds);

    public static Tween FadeTo(this Group group, float opacity, float seconds) =>
        Animate(group, static g => g.Opacity, static (g, v) => g.Opacity = v, opacity, seconds);

    /// <summary>Tweens any float property of a target to an end value.</summary>
    public static Tween Animate<T>(T target, Func<T, float> read, Action<T, float> write, float end, float seconds) where T : class =>
        Animate(target, read, write, end, seconds, float.Lerp);

    public static Tween Animate<T>(T target, Func<T, Vector2> read, Action<T, Vector2> write, Vector2 end, float seconds) where T : class =>
        Animate(target, read, write, end, seconds, Vector2.Lerp);

    /// <summary>Tweens a value of any type with the given interpolation.</summary>
    public static Tween Animate<T, TValue>(
        T target,
        Func<T, TValue> read,
        Action<T, TValue> write,
        TValue end,
        float seconds,
        Func<TValue, TValue, float, TValue> mix)
        where T : class =>
        new ValueTween<T, TValue>(target, read, write, end, seconds, mix);

    /// <summary>Calls back in each frame with the progress, from 0 to 1.</summary>
    public static Tween Steps(float seconds, Action<float> step) => new StepTween(step, seconds);

    /// <summary>Calls back once after a delay in unscaled time.</summary>
    public static Tween After(float seconds, Action call) => Steps(seconds, static _ => { }).Unscaled().OnRound(call);

    /// <summary>Calls back repeatedly, starting after the first interval.</summary>
    public static Tween Every(float seconds, Action call) => After(seconds, call).Loop();

    /// <summary>
    /// Oscillates the scale around its start value with decreasing amplitude. Elasticity sets the overshoot on the way back.
    /// </summary>
    public static Tween PunchScale(this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Oscillate(node, static n => n.Scale, static (n, v) => n.Scale = v, seconds, PunchCurve(strength, seconds, vibrato, elasticity));

    public static Tween PunchPosition(this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Oscillate(node, static n => n.Position, static (n, v) => n.Position = v, seconds, PunchCurve(strength, seconds, vibrato, elasticity));

    public static Tween PunchRotation(this Node node, float degrees, float seconds, int vibrato = 10, float elasticity = 1) =>
        Oscillate(node, static n => new(n.Rotation), static (n, v) => n.Rotation = v.X, seconds, PunchCurve(new(degrees), seconds, vibrato, elasticity));

    /// <summary>Shakes the position. A randomness of 0 shakes along a line, 90 degrees in all directions.</summary>
    public static Tween ShakePosition(this Node node, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        Oscillate(node, static n => n.Position, static (n, v) => n.Position = v, seconds, ShakeCurve(strength, seconds, vibrato, randomness, fade));

    public static Tween ShakeScale(this Node node, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        Oscillate(node, static n => n.Scale, static (n, v) => n.Scale = v, seconds, ShakeCurve(strength, seconds, vibrato, randomness, fade));

    /// <summary>Oscillates a value around its start value and ends there.</summary>
    static Tween Oscillate(Node node, Func<Node, Vector2> read, Action<Node, Vector2> write, float seconds, Func<float, Vector2> away) =>
        Animate(node, read, write, default, seconds, (start, _, progress) => start + away(progress)).Ease(Ease.Linear);

    static Func<float, Vector2> PunchCurve(Vector2 strength, float seconds, int vibrato, float elasticity)
    {
        var swings = CountOf(seconds, vibrato);
        return progress =>
        {
            var height = MathF.Sin(progress * swings * MathF.PI) * (1 - progress);
            return strength * (height < 0 ? height * elasticity : height);
        };
    }

    /// <summary>Interpolates between random offsets that are chosen in advance.</summary>
    static Func<float, Vector2> ShakeCurve(Vector2 strength, float seconds, int vibrato, float randomness, bool fade)
    {
        var count = CountOf(seconds, vibrato);
        var points = new Vector2[count + 1];
        for (var i = 1; i < count; i++)
        {
            var turn = float.DegreesToRadians(Stage.Current.RandomSource.Range(-randomness, randomness));
            var size = fade ? 1 - i / (float)count : 1;
            points[i] = Vector2.Transform(i % 2 == 1 ? strength : -strength, Matrix3x2.CreateRotation(turn)) * size;
        }

        return progress =>
        {
            var step = Math.Clamp(progress, 0, 1) * count;
            var last = Math.Min((int)step, count - 1);
            return Vector2.Lerp(points[last], points[last + 1], step - last);
        };
    }

    /// <summary>Vibrato is the number of oscillations per second.</summary>
    static int CountOf(float seconds, int vibrato) => Math.Max(2, (int)(seconds * vibrato));
}
