namespace Kestova.Game.Ui;

/// <summary>A small star that twinkles at random intervals on something precious.</summary>
public sealed class UISparkle : Component
{
    const float DegreesPerSecond = 50;

    Tween? twinkle;

    public static Node Build(Layout layout) =>
        new("Sparkle", layout) { new Picture("particles/spark.svg") { Tint = Surfaces.Paid.Top, Touchable = false }, new UISparkle() };

    protected override void Enabled() => Twinkle(0);

    protected override void Disabled() => twinkle?.Stop();

    /// <summary>It only turns while it is seen, so that the pauses cost no frames.</summary>
    void Twinkle(float delay)
    {
        var seconds = Stage.RandomSource.Range(0.4f, 0.7f);
        Node.Scale = default;
        twinkle = new Sequence(this)
            .Wait(delay)
            .Append(Node.ScaleTo(1, seconds).Ease(Ease.OutCirc).Loop(2, backAndForth: true))
            .Join(Node.RotateBy(2 * seconds * DegreesPerSecond, 2 * seconds).Ease(Ease.Linear))
            .OnDone(() => Twinkle(Stage.RandomSource.Range(1.4f, 3f)));
    }
}
