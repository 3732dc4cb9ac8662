using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>
/// Loops an animation while its node is active, and restores the node afterwards. Inside a row or column, animate a child, since
/// the layout sets the position.
/// </summary>
public sealed class IdleMotion(Func<Node, Tween> start) : Component
{
    (Vector2 Position, Vector2 Scale, float Rotation) rest;
    Tween? motion;

    /// <summary>Hops now and then to draw attention.</summary>
    public static IdleMotion Hop(float height = 15) => new(node => new Sequence(node)
        .Append(node.MoveBy(new(0, height), 0.16f))
        .Append(node.MoveBy(new(0, -height), 0.3f).Ease(Ease.OutBounce))
        .Wait(1.4f)
        .Loop());

    /// <summary>A looping animation that scales up slightly around the pivot and back.</summary>
    public static IdleMotion Breathe(float x, float y, float seconds = 1.4f) => new(node => node
        .ScaleTo(node.Scale + new Vector2(x, y), seconds)
        .Ease(Ease.InOutSine)
        .Loop(backAndForth: true));

    /// <summary>A looping animation that rocks to both sides around the pivot.</summary>
    public static IdleMotion Sway(float degrees, float seconds = 2) => new(node =>
    {
        node.Rotation = -degrees;
        return node.RotateBy(2 * degrees, seconds).Ease(Ease.InOutSine).Loop(backAndForth: true);
    });

    /// <summary>Moves by an offset and back.</summary>
    public static IdleMotion Drift(float x, float y, float seconds) => new(node => node
        .MoveBy(new(x, y), seconds)
        .Ease(Ease.InOutSine)
        .Loop(backAndForth: true));

    protected override void Enabled()
    {
        rest = (Node.Position, Node.Scale, Node.Rotation);
        motion = start(Node);
    }

    protected override void Disabled()
    {
        motion?.Stop();
        (Node.Position, Node.Scale, Node.Rotation) = rest;
    }
}
