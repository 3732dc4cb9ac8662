using System.Numerics;

namespace Kestova.Engine;

/// <summary>The tweens that views are made of. They start from what they find when they begin.</summary>
public static class Motions
{
    public static Tween MoveTo(this Node node, Vector2 position, float seconds) =>
        Lead(node, static n => n.Position, static (n, v) => n.Position = v, position, seconds);

    public static Tween MoveBy(this Node node, Vector2 way, float seconds) =>
        new ValueTween<Node, Vector2>(node, static n => n.Position, static (n, v) => n.Position = v, (_, from) => from + way, Vector2.Lerp, seconds);

    public static Tween MoveXTo(this Node node, float x, float seconds) =>
        Lead(node, static n => n.X, static (n, v) => n.X = v, x, seconds);

    public static Tween MoveYTo(this Node node, float y, float seconds) =>
        Lead(node, static n => n.Y, static (n, v) => n.Y = v, y, seconds);

    /// <summary>Moves the pivot to a point of the world.</summary>
    public static Tween MoveWorldTo(this Node node, Vector2 point, float seconds) =>
        Lead(node, static n => n.WorldPosition, static (n, v) => n.WorldPosition = v, point, seconds);

    /// <summary>Moves the pivot to wherever another node is by then.</summary>
    public static Tween MoveOnto(this Node node, Node other, float seconds)
    {
        var from = Vector2.Zero;
        var isFirst = true;
        return Steps(seconds, way =>
        {
            if (isFirst) from = node.WorldPosition;
            isFirst = false;
            if (other.Exists) node.WorldPosition = Vector2.Lerp(from, other.WorldPosition, way);
        }).Of(node);
    }

    public static Tween ScaleTo(this Node node, float scale, float seconds) => node.ScaleTo(new Vector2(scale), seconds);

    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds) =>
        Lead(node, static n => n.Scale, static (n, v) => n.Scale = v, scale, seconds);

    /// <summary>Turns the shorter way round.</summary>
    public static Tween RotateTo(this Node node, float degrees, float seconds) =>
        new ValueTween<Node, float>(node, static n => n.Rotation, static (n, v) => n.Rotation = v, (_, from) => from + MathF.IEEERemainder(degrees - from, 360), float.Lerp, seconds);

    public static Tween RotateBy(this Node node, float degrees, float seconds) =>
        new ValueTween<Node, float>(node, static n => n.Rotation, static (n, v) => n.Rotation = v, (_, from) => from + degrees, float.Lerp, seconds);

    public static Tween SizeTo(this Node node, Vector2 size, float seconds) =>
        Lead(node, static n => n.Size, static (n, v) => n.Size = v, size, seconds);

    public static Tween TintTo(this Graphic graphic, Color tint, float seconds) =>
        Lead(graphic, static g => g.Tint, static (g, v) => g.Tint = v, tint, seconds, Color.Lerp);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Lead(graphic, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, seconds);

    public static Tween FadeTo(this Group group, float opacity, float seconds) =>
        Lead(group, static g => g.Opacity, static (g, v) => g.Opacity = v, opacity, seconds);

    /// <summary>Leads any number of a target to an end.</summary>
    public static Tween Lead<T>(T target, Func<T, float> read, Action<T, float> write, float end, float seconds) where T : class =>
        Lead(target, read, write, end, seconds, float.Lerp);

    public static Tween Lead<T>(T target, Func<T, Vector2> read, Action<T, Vector2> write, Vector2 end, float seconds) where T : class =>
        Lead(target, read, write, end, seconds, Vector2.Lerp);

    /// <summary>Calls with the share of the way that is done: 0 at the start, 1 at the end.</summary>
    public static Tween Steps(float seconds, Action<float> step) => new StepTween(null, step, seconds);

    /// <summary>Calls once after a time that doesn't care for the game's clock, as most waits in a game don't.</summary>
    public static Tween After(float seconds, Action call) => Steps(seconds, static _ => { }).Unscaled().OnDone(call);

    /// <summary>Calls again and again, the first time after one such time.</summary>
    public static Tween Every(float seconds, Action call) => Steps(seconds, static _ => { }).Unscaled().Loop().OnRound(call);

    /// <summary>Swings the scale around what it was, less and less.</summary>
    public static Tween PunchScale(this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1)
    {
        var swing = new Swing(seconds, vibrato, elasticity);
        return Around(node, static n => n.Scale, static (n, v) => n.Scale = v, seconds, way => strength * swing.At(way));
    }

    public static Tween PunchPosition(this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1)
    {
        var swing = new Swing(seconds, vibrato, elasticity);
        return Around(node, static n => n.Position, static (n, v) => n.Position = v, seconds, way => strength * swing.At(way));
    }

    public static Tween PunchRotation(this Node node, float degrees, float seconds, int vibrato = 10, float elasticity = 1)
    {
        var swing = new Swing(seconds, vibrato, elasticity);
        return Around(node, static n => new(n.Rotation), static (n, v) => n.Rotation = v.X, seconds, way => new(degrees * swing.At(way)));
    }

    /// <summary>Jolts the position by chance. No randomness shakes straight to and fro, 90 degrees in all directions.</summary>
    public static Tween ShakePosition(this Node node, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true)
    {
        var jolts = new Jolts(strength, seconds, vibrato, randomness, fade);
        return Around(node, static n => n.Position, static (n, v) => n.Position = v, seconds, jolts.At);
    }

    public static Tween ShakeScale(this Node node, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true)
    {
        var jolts = new Jolts(strength, seconds, vibrato, randomness, fade);
        return Around(node, static n => n.Scale, static (n, v) => n.Scale = v, seconds, jolts.At);
    }

    static ValueTween<T, TValue> Lead<T, TValue>(T target, Func<T, TValue> read, Action<T, TValue> write, TValue end, float seconds, Func<TValue, TValue, float, TValue> mix) where T : class =>
        new(target, read, write, (_, _) => end, mix, seconds);

    /// <summary>Moves a value around its start, where it ends again.</summary>
    static Tween Around(Node node, Func<Node, Vector2> read, Action<Node, Vector2> write, float seconds, Func<float, Vector2> away) =>
        new ValueTween<Node, Vector2>(node, read, write, static (_, from) => from, (from, _, way) => from + away(way), seconds).Ease(Ease.Linear);

    /// <summary>A swing that dies away. Elasticity says how far it goes past the start on its way back.</summary>
    readonly struct Swing(float seconds, int vibrato, float elasticity)
    {
        readonly int swings = Math.Max(2, (int)(seconds * vibrato));

        public float At(float way)
        {
            var height = MathF.Sin(way * swings * MathF.PI) * (1 - way);
            return height < 0 ? height * elasticity : height;
        }
    }

    /// <summary>Points around the start, drawn by chance when the shake is made, and the way from each to the next.</summary>
    readonly struct Jolts
    {
        readonly Vector2[] points;

        public Jolts(Vector2 strength, float seconds, int vibrato, float randomness, bool fade)
        {
            points = new Vector2[Math.Max(2, (int)(seconds * vibrato)) + 1];
            var chance = Stage.Current.Chance;
            var side = 1;
            for (var i = 1; i < points.Length - 1; i++, side = -side)
            {
                var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(chance.Range(-randomness, randomness)));
                var left = fade ? 1 - i / (points.Length - 1f) : 1;
                points[i] = Vector2.Transform(strength * side, turn) * left;
            }
        }

        public Vector2 At(float way)
        {
            var place = Math.Clamp(way, 0, 1) * (points.Length - 1);
            var index = Math.Min((int)place, points.Length - 2);
            return Vector2.Lerp(points[index], points[index + 1], place - index);
        }
    }
}
