/*
 * Adds a clock picture with a looping hand, and the given label, to its node when created; it only
 * places the label and never sets its text.
 */
namespace Kestova.Game.Ui;

/// <summary>A clock whose hand ticks round in quarters, and the time that is left beside it.</summary>
public sealed class AnimatedTimerView(Label timerText) : Component
{
    const float RotationDuration = 0.35f, DelayBetweenRotations = 0.5f, ClockSize = 84;

    static readonly PanelStyle hand = new() { Top = Theme.Ink, Bottom = Theme.Ink, Roundness = 0.5f };

    protected override void Created()
    {
        Node.Add(new Node("Clock", Layout.At(0, 0.5f, ClockSize, ClockSize))
        {
            new Picture("timer.svg") { Touchable = false },
            new Node("Hand", new(new(0.5f), new(0.5f), new(0.5f, 0.15f), new(0, 4), new(9, 34)))
            {
                new Panel(hand) { Touchable = false },
                new IdleMotion(Turn),
            },
        });
        Node.Add(new Node("Text", Layout.Fill(ClockSize + 20, 0, 0, 0)) { timerText });
    }

    static Tween Turn(Node hand)
    {
        var round = new Sequence(hand);
        // Each quarter takes 0.35 seconds plus a rest of 0.5, so a round lasts 3.4. Four turns of
        // -90 make a full circle, which lets the loop restart without a jump.
        for (var quarter = 0; quarter < 4; quarter++) round.Append(hand.RotateBy(-90, RotationDuration).Ease(Ease.OutBounce)).Wait(DelayBetweenRotations);
        return round.Loop();
    }
}
