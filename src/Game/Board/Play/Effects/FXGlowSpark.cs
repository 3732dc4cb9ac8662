using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>A spark that glints here and there on a button worth a look.</summary>
public sealed class FXGlowSpark : Component
{
    const float ANIMATION_TIME_MIN = 0.3f;
    const float ANIMATION_TIME_MAX = 1;
    const float Offset = 10;

    readonly Picture image = new("particles/spark.svg") { On = false };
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

    void Glint()
    {
        var chance = Stage.Chance;
        image.On = true;
        image.Alpha = 0;
        Node.Position = startPos + new Vector2(chance.Range(-Offset, Offset), chance.Range(-Offset, Offset));
        glint = image.FadeTo(1, chance.Range(ANIMATION_TIME_MIN, ANIMATION_TIME_MAX)).Loop(2, backAndForth: true).Delay(chance.Range(0, 0.3f)).OnDone(Glint);
    }
}
