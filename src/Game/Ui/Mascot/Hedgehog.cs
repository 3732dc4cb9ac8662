using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>
/// The helper who lives beside the board. He yawns when the player's energy is low, is in good spirits otherwise, and
/// answers to what the player does with the clips of his <see cref="Animator"/>.
/// </summary>
public sealed class Hedgehog
{
    readonly Node body;
    readonly Node shadow;
    readonly Node sign;
    readonly Picture signPicture;
    readonly Particles notes;
    readonly float size;

    public Hedgehog(Layout layout)
    {
        size = layout.SizeDelta.Y;
        notes = new(Effects.Cheer);
        signPicture = new((Sprite?)null) { Touchable = false };
        Node = new("Hedgehog", layout)
        {
            (shadow = new("Shadow", Layout.Bottom(size * 0.2f).Move(0, size * -0.02f))
            {
                new Picture("particles/glow.svg") { Tint = "#46230590", Fitting = Fitting.Stretch, Touchable = false },
            }),
            (body = new("Body", Layout.Fill().WithPivot(0.5f, 0.06f)) { new Picture("🦔") }),
            (sign = new("Sign", Layout.At(0.16f, 0.98f, size * 0.4f, size * 0.4f).WithPivot(0.5f, 0.5f)) { signPicture }),
            new Node("Cheer", Layout.At(0.5f, 0.7f, size * 0.8f, size * 0.2f)) { notes },
        };
        sign.Scale = Vector2.Zero;
        Node.Add(Animator = new(Doze)
        {
            Clips =
            {
                ["Reward"] = Dance,
                ["Idle_full_energy"] = Breathe,
                ["Idle2"] = LookAround,
                ["Idle3"] = Sniff,
                ["Idle4"] = Stretch,
                ["Happy1"] = Hop,
                ["Happy2"] = HopTwice,
                ["Happy3"] = Somersault,
                ["applauding"] = Applaud,
                ["thumbs_up"] = ThumbsUp,
                ["Start_reward_animation"] = Celebrate,
            },
        });
    }

    public Node Node { get; }

    public Animator Animator { get; }

    /// <summary>He has come to rest and is full of energy.</summary>
    public event Action? Rested;

    /// <summary>He has come to rest and is tired.</summary>
    public event Action? Tired;

    Tween Doze()
    {
        Tired?.Invoke();
        return new Sequence()
            .Append(Puff(1.05f, 0.93f, 1.6f, Ease.InOutSine))
            .Join(Show("💤", 1.2f))
            .Join(body.RotateTo(3, 1.6f).Ease(Ease.InOutSine))
            .Append(Puff(1, 1, 1.6f, Ease.InOutSine))
            .Join(body.RotateTo(0, 1.6f).Ease(Ease.InOutSine))
            .Join(sign.ScaleTo(0.6f, 1.6f).Ease(Ease.InOutSine))
            .Loop();
    }

    Tween Breathe()
    {
        Rested?.Invoke();
        return Puff(1.025f, 0.965f, 1.1f, Ease.InOutSine).Loop(backAndForth: true);
    }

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

    Sequence Somersault() => Jump(0.6f).Insert(0.14, body.RotateBy(360, 0.5f).Ease(Ease.InOutSine));

    Sequence Applaud()
    {
        var clapping = new Sequence().Append(Show("👏", 1));
        for (var clap = 0; clap < 5; clap++)
        {
            clapping
                .Call(notes.Play)
                .Append(sign.ScaleTo(new Vector2(0.8f, 1.1f), 0.09f))
                .Join(Puff(1.04f, 0.94f, 0.09f, Ease.OutQuad))
                .Join(body.RotateTo(clap % 2 == 0 ? 5 : -5, 0.18f))
                .Append(sign.ScaleTo(1.08f, 0.13f))
                .Join(Puff(1, 1.03f, 0.13f, Ease.OutQuad));
        }

        return clapping.Append(body.RotateTo(0, 0.2f)).Join(Puff(1, 1, 0.2f, Ease.OutQuad)).Join(HideSign());
    }

    Sequence ThumbsUp() => new Sequence()
        .Append(Show("👍", 1.15f))
        .Join(Puff(0.95f, 1.07f, 0.25f, Ease.OutBack))
        .Join(body.RotateTo(-6, 0.25f))
        .Append(sign.PunchRotation(14, 0.7f, 5))
        .Append(HideSign())
        .Join(Puff(1, 1, 0.25f, Ease.OutQuad))
        .Join(body.RotateTo(0, 0.25f));

    Sequence Celebrate()
    {
        Animator.SetFlag("Reward", true);
        return new Sequence().Call(notes.Play).Append(Jump(0.5f));
    }

    Tween Dance() => new Sequence()
        .Append(Show("🎁", 1))
        .Append(Step(-1))
        .Append(Step(1))
        .Append(Step(-1))
        .Append(Step(1))
        .Append(HideSign())
        .Loop();

    Sequence Step(int side) => new Sequence()
        .Append(body.MoveTo(new(side * size * 0.05f, size * 0.07f), 0.15f))
        .Join(body.RotateTo(side * -7, 0.15f))
        .Append(body.MoveYTo(0, 0.15f).Ease(Ease.InQuad))
        .Append(Puff(1.06f, 0.92f, 0.07f, Ease.OutQuad))
        .Append(Puff(1, 1, 0.1f, Ease.OutQuad));

    /// <summary>Ducks, flies long and lean, lands flat and springs back into shape.</summary>
    Sequence Jump(float height) => new Sequence()
        .Append(Puff(1.14f, 0.8f, 0.14f, Ease.OutQuad))
        .Append(Puff(0.9f, 1.14f, 0.12f, Ease.OutQuad))
        .Join(body.MoveYTo(size * height, 0.25f))
        .Join(shadow.ScaleTo(0.6f, 0.25f))
        .Append(body.MoveYTo(0, 0.22f).Ease(Ease.InQuad))
        .Join(shadow.ScaleTo(1, 0.22f).Ease(Ease.InQuad))
        .Append(Puff(1.16f, 0.82f, 0.07f, Ease.OutQuad))
        .Append(Puff(1, 1, 0.35f, Ease.OutBack));

    Tween Puff(float width, float height, float seconds, Ease ease) => body.ScaleTo(new Vector2(width, height), seconds).Ease(ease);

    Tween Show(string picture, float scale)
    {
        signPicture.Sprite = Stage.Current.Pictures[picture];
        return sign.ScaleTo(scale, 0.25f).Ease(Ease.OutBack);
    }

    Tween HideSign() => sign.ScaleTo(0, 0.2f).Ease(Ease.InBack);
}
