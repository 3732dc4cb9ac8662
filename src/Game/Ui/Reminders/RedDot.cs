using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Says that there is something new behind the thing on whose corner it hops. All dots hop in step.</summary>
public static class RedDot
{
    const float PhaseSeconds = 0.25f, CycleSeconds = 2.5f, HopHeight = 15;

    static readonly Vector2 squashed = new(1.1f, 0.9f), stretched = new(0.9f, 1.1f);

    /// <summary>A dot that shows while its node is active. <see cref="RedDotAnimation"/> is one that pops in and out.</summary>
    public static Node Build(Layout layout) => new("Red dot", layout)
    {
        new Node("Dot", Layout.Fill()) { new Picture("red dot") { Touchable = false }, new IdleMotion(Hop) },
    };

    /// <summary>Starts at the clock's next full cycle, which is what keeps the dots in step.</summary>
    static Tween Hop(Node dot) => new Sequence(dot)
        .Append(dot.ScaleTo(squashed, PhaseSeconds).Ease(Ease.InOutSine))
        .Append(dot.ScaleTo(stretched, PhaseSeconds).Ease(Ease.OutExpo).Loop(2, backAndForth: true))
        .Join(dot.MoveYTo(HopHeight, PhaseSeconds).Ease(Ease.OutQuad).Loop(2, backAndForth: true))
        .Append(dot.ScaleTo(1, PhaseSeconds).Ease(Ease.InOutSine))
        .Wait(CycleSeconds - 4 * PhaseSeconds)
        .Loop()
        .Delay(CycleSeconds - (float)(Stage.Current.Clock.Time % CycleSeconds));
}
