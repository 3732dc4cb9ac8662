/*
 * Builds the mascot's nodes and gives his animator a table of clips, each a function that builds
 * its tween when called. WithMood wraps them all, so the face changes just before the movement
 * starts. The clips share one body node, and those that don't loop leave it upright at scale 1,
 * which is where the next one expects to begin. Doze and Breathe also raise Tired and Rested, from
 * which MascotAnimation learns that he is at rest again.
 */
using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>
/// The mascot beside the board. He yawns when energy is low, and reacts to the player's actions with the clips of his <see
/// cref="Animator"/>.
/// </summary>
public sealed class Hedgehog
{
    readonly Node body;
    readonly Node shadow;
    readonly Node sleep;
    readonly Picture look = new("hedgehog");
    readonly Particles notes;
    /// <summary>
    /// The height of the layout. Distances are fractions of it, so the movements keep their
    /// proportions: at 200, a jump of 0.42 rises 84.
    /// </summary>
    readonly float size;

    public Hedgehog(Layout layout)
    {
        size = layout.SizeDelta.Y;
        notes = new(Effects.Cheer);
        Node = new("Hedgehog", layout)
        {
            (shadow = new("Shadow", Layout.Bottom(size * 0.2f).Move(0, size * -0.02f))
            {
                new Picture("particles/glow.svg") { Tint = "#46230590", FitMode = FitMode.Stretch, Touchable = false },
            }),
            (body = new("Body", Layout.Fill().WithPivot(0.5f, 0.06f)) { look }),
            (sleep = new("Sleep", Layout.At(0.16f, 0.98f, size * 0.4f, size * 0.4f).WithPivot(0.5f, 0.5f)) { new Picture("💤") { Touchable = false } }),
            new Node("Cheer", Layout.At(0.5f, 0.7f, size * 0.8f, size * 0.2f)) { notes },
        };
        // Hidden by its scale, not switched off, so Doze can reveal it just by scaling it up.
        sleep.Scale = Vector2.Zero;
        // Doze is passed as the default clip. The keys below are the names that MascotAnimation
        // gives to SetTrigger and SetFlag, some of them put together from a prefix and a random
        // number, so a renamed key must be changed there too.
        Node.Add(Animator = new(WithMood("hedgehog tired", Doze))
        {
            Clips =
            {
                ["Reward"] = WithMood("hedgehog reward", Dance),
                ["Idle_full_energy"] = WithMood("hedgehog", Breathe),
                ["Idle2"] = WithMood("hedgehog", LookAround),
                ["Idle3"] = WithMood("hedgehog", Sniff),
                ["Idle4"] = WithMood("hedgehog", Stretch),
                ["Happy1"] = WithMood("hedgehog happy", Hop),
                ["Happy2"] = WithMood("hedgehog happy", HopTwice),
                ["Happy3"] = WithMood("hedgehog happy", Somersault),
                ["applauding"] = WithMood("hedgehog applauding", Applaud),
                ["thumbs_up"] = WithMood("hedgehog thumbs up", ThumbsUp),
                ["Start_reward_animation"] = WithMood("hedgehog happy", Celebrate),
            },
        });
    }

    public Node Node { get; }

    public Animator Animator { get; }

    /// <summary>Raised when his energetic idle animation starts.</summary>
    public event Action? Rested;

    /// <summary>Raised when his tired idle animation starts.</summary>
    public event Action? Tired;

    /// <summary>A hedgehog who ignores the player's energy.</summary>
    public static Hedgehog Cheerful(Layout layout)
    {
        var hedgehog = new Hedgehog(layout);
        // Set once here, which selects Breathe over Doze without anyone reporting energy.
        hedgehog.Animator.SetFlag("Idle_full_energy", true);
        return hedgehog;
    }

    /// <summary>Wraps a clip so that it first switches the hedgehog's face to the given mood.</summary>
    Func<Tween> WithMood(string mood, Func<Tween> clip) => () =>
    {
        // Looked up when the clip starts, not when the table is built, so the picture comes from
        // the stage that is current then.
        look.Sprite = Stage.Current.Pictures[mood];
        return clip();
    };

    Tween Doze()
    {
        // Raised once when the clip is built, not on each round of the loop.
        Tired?.Invoke();
        // One round is a slow breath in and out, 1.6 seconds each way. The sleep sign pops up to
        // 1.2 and sinks only to 0.6, so it pulses from round to round instead of vanishing.
        return new Sequence()
            .Append(Puff(1.05f, 0.93f, 1.6f, Ease.InOutSine))
            .Join(sleep.ScaleTo(1.2f, 0.25f).Ease(Ease.OutBack))
            .Join(body.RotateTo(3, 1.6f).Ease(Ease.InOutSine))
            .Append(Puff(1, 1, 1.6f, Ease.InOutSine))
            .Join(body.RotateTo(0, 1.6f).Ease(Ease.InOutSine))
            .Join(sleep.ScaleTo(0.6f, 1.6f).Ease(Ease.InOutSine))
            .Loop();
    }

    Tween Breathe()
    {
        Rested?.Invoke();
        // Looping back and forth supplies the return to the starting scale, so one Puff makes a
        // whole breath of 2.2 seconds.
        return Puff(1.025f, 0.965f, 1.1f, Ease.InOutSine).Loop(backAndForth: true);
    }

    /// <summary>
    /// A width of -1 mirrors the body, so shrinking through zero looks like turning round. The last
    /// wait keeps him still for a moment before the clip ends.
    /// </summary>
    Sequence LookAround() => new Sequence()
        .Append(Puff(-1, 1, 0.25f, Ease.InOutQuad))
        .Wait(0.9f)
        .Append(Puff(1, 1, 0.25f, Ease.InOutQuad))
        .Wait(0.6f);

    Sequence Sniff() => new Sequence()
        .Append(body.RotateTo(7, 0.3f))
        .Append(body.PunchPosition(new(0, size * 0.02f), 0.9f, 6))
        .Append(body.RotateTo(0, 0.3f));

    Sequence Stretch() => new Sequence()
        .Append(Puff(1.12f, 0.86f, 0.5f, Ease.InOutQuad))
        .Append(Puff(0.94f, 1.1f, 0.4f, Ease.OutBack))
        .Append(Puff(1, 1, 0.4f, Ease.InOutQuad));

    Sequence Hop() => Jump(0.42f);

    Sequence HopTwice() => new Sequence().Append(Jump(0.24f)).Append(Jump(0.42f));

    /// <summary>
    /// The turn starts at 0.14 because Jump crouches for that long before it leaves the ground;
    /// change the two together. A full 360 degrees brings him back upright.
    /// </summary>
    Sequence Somersault() => Jump(0.6f).Insert(0.14, body.RotateBy(360, 0.5f).Ease(Ease.InOutSine));

    Sequence Applaud()
    {
        var clapping = new Sequence();
        // The tilt alternates 5, -5, 5, -5, 5, so the last clap leaves him leaning and the step
        // after the loop has to straighten him.
        for (var clap = 0; clap < 5; clap++)
        {
            clapping
                .Call(notes.Play)
                .Append(Puff(1.04f, 0.94f, 0.09f, Ease.OutQuad))
                .Join(body.RotateTo(clap % 2 == 0 ? 5 : -5, 0.18f))
                .Append(Puff(1, 1.03f, 0.13f, Ease.OutQuad));
        }

        return clapping.Append(body.RotateTo(0, 0.2f)).Join(Puff(1, 1, 0.2f, Ease.OutQuad));
    }

    Sequence ThumbsUp() => new Sequence()
        .Append(Puff(0.95f, 1.07f, 0.25f, Ease.OutBack))
        .Join(body.RotateTo(-6, 0.25f))
        .Wait(0.7f)
        .Append(Puff(1, 1, 0.25f, Ease.OutQuad))
        .Join(body.RotateTo(0, 0.25f));

    Sequence Celebrate()
    {
        // Raised as the clip starts, so that Dance is what follows the opening jump.
        // MascotAnimation lowers the flag to end the dance.
        Animator.SetFlag("Reward", true);
        return new Sequence().Call(notes.Play).Append(Jump(0.5f));
    }

    Tween Dance() => new Sequence()
        .Append(Step(-1))
        .Append(Step(1))
        .Append(Step(-1))
        .Append(Step(1))
        .Loop();

    /// <summary>
    /// Side is -1 or 1. The landing resets only the height, so he stays 5% of his size off centre
    /// and the next step carries him across to the other side.
    /// </summary>
    Sequence Step(int side) => new Sequence()
        .Append(body.MoveTo(new(side * size * 0.05f, size * 0.07f), 0.15f))
        .Join(body.RotateTo(side * -7, 0.15f))
        .Append(body.MoveYTo(0, 0.15f).Ease(Ease.InQuad))
        .Append(Puff(1.06f, 0.92f, 0.07f, Ease.OutQuad))
        .Append(Puff(1, 1, 0.1f, Ease.OutQuad));

    /// <summary>A jump with squash and stretch.</summary>
    Sequence Jump(float height) => new Sequence()
        .Append(Puff(1.14f, 0.8f, 0.14f, Ease.OutQuad))
        .Append(Puff(0.9f, 1.14f, 0.12f, Ease.OutQuad))
        .Join(body.MoveYTo(size * height, 0.25f))
        .Join(shadow.ScaleTo(0.6f, 0.25f))
        .Append(body.MoveYTo(0, 0.22f).Ease(Ease.InQuad))
        .Join(shadow.ScaleTo(1, 0.22f).Ease(Ease.InQuad))
        .Append(Puff(1.16f, 0.82f, 0.07f, Ease.OutQuad))
        .Append(Puff(1, 1, 0.35f, Ease.OutBack));

    /// <summary>
    /// Scales to absolute values, so (1, 1) is always the resting shape. The body's pivot lies near
    /// its bottom edge, which keeps the feet in place while he squashes and stretches.
    /// </summary>
    Tween Puff(float width, float height, float seconds, Ease ease) => body.ScaleTo(new Vector2(width, height), seconds).Ease(ease);
}
