using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>A spark that appears at changing places on a button to draw attention to it.</summary>
public sealed class FXGlowSpark : Component
{
    const float ANIMATION_TIME_MIN = 0.3f;
    const float ANIMATION_TIME_MAX = 1;
    const float Offset = 10;

    readonly Picture image = new("particles/spark.svg") { On = false, Touchable = false };
    Vector2 startPos;
    Tween? glint;

    public static FXGlowSpark Build(Layout layout)
    {
        var spark = new FXGlowSpark { startPos = layout.Position };
        _ = new Node("Spark", layout) { spark, spark.image };
        return spark;
    }

    public void Show()
    {
        if (glint is not { IsActive: true }) Glint();
    }

    public void Hide()
    {
        glint?.Stop();
        image.On = false;
    }

    /// <summary>One endless tween, so that the window can lower its frame rate while nothing else moves.</summary>
    void Glint()
    {
        image.On = true;
        image.Alpha = 0;
        Wander();
        var seconds = Stage.RandomSource.Range(ANIMATION_TIME_MIN, ANIMATION_TIME_MAX);
        glint = new Sequence(image)
            .Wait(Stage.RandomSource.Range(0, 0.3f))
            .Append(image.FadeTo(1, seconds))
            .Append(image.FadeTo(0, seconds))
            .Loop()
            .OnRound(Wander);
    }

    void Wander()
    {
        var chance = Stage.RandomSource;
        Node.Position = startPos + new Vector2(chance.Range(-Offset, Offset), chance.Range(-Offset, Offset));
    }
}
