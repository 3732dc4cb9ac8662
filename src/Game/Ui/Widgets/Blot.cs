/*
 * Paints a brown gradient that fades outwards, stretched to an ellipse that fills the node, so
 * that one shared shader serves every size.
 */
using System.Numerics;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Game.Ui;

/// <summary>The soft shadow under something that stands.</summary>
public sealed class Blot : Drawing
{
    static readonly SKShader shade = SKShader.CreateRadialGradient(default, 1, [new(70, 35, 5, 110), new(70, 35, 5, 80), new(70, 35, 5, 0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);

    public Blot() => Touchable = false;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { Shader = shade };
        // Moves the unit circle to the middle before scaling it; at 200 by 80 its radius becomes
        // 100 across and 40 down.
        canvas.Translate(size.X / 2, size.Y / 2);
        canvas.Scale(size.X / 2, size.Y / 2);
        canvas.DrawCircle(0, 0, 1, paint);
    }
}
