using System.Numerics;
using SkiaSharp;

namespace Kestova.Game.Ui;

/// <summary>A speech bubble whose tail points to the speaker.</summary>
/// <param name="tail">Where the tail hangs: 0 at the left end, 1 at the right one.</param>
/// <param name="isBelow">Whether the bubble is below its speaker, so that the tail points up.</param>
public sealed class SpeechBubble(LocalizedText text, float tail = 0.5f, bool isBelow = false) : Component
{
    readonly Label label = new(Theme.Number, text) { Lines = 0, Touchable = false };

    /// <summary>Sets a text that follows changes of the language.</summary>
    public LocalizedText LocalizedText
    {
        set => label.LocalizedText = value;
    }

    protected override void Created()
    {
        const float Above = 8, Below = Above + Outline.TailHeight;
        Node.Add(new Outline(Surfaces.Bubble, tail, isBelow));
        Node.Add(new Node("Text", isBelow ? Layout.Fill(26, Below, 26, Above) : Layout.Fill(26, Above, 26, Below)) { label });
    }

    /// <summary>Draws the body and the tail as one path, which a panel can't.</summary>
    sealed class Outline(PanelStyle style, float tail, bool isBelow) : Drawing
    {
        public const float TailHeight = 34;

        const float TailWidth = 52;

        protected override void Paint(SKCanvas canvas, Vector2 size)
        {
            using var shape = Shape(size);
            using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 2 * style.BorderWidth };

            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.Color = style.Edge.ToSkia();
            canvas.Translate(0, style.EdgeHeight);
            canvas.DrawPath(shape, paint);
            canvas.Translate(0, -style.EdgeHeight);
            paint.Color = style.Border.ToSkia();
            canvas.DrawPath(shape, paint);
            paint.Style = SKPaintStyle.Fill;
            paint.Color = style.Top.ToSkia();
            canvas.DrawPath(shape, paint);
        }

        SKPath Shape(Vector2 size)
        {
            var plate = new SKRect(style.BorderWidth, style.BorderWidth, size.X - style.BorderWidth, size.Y - TailHeight);
            var middle = float.Lerp(plate.Left + style.Corner + TailWidth / 2, plate.Right - style.Corner - TailWidth / 2, tail);
            using var body = new SKPathBuilder();
            body.AddRoundRect(plate, style.Corner, style.Corner);
            using var point = new SKPathBuilder();
            point.AddPoly(
                [
                    new(middle - TailWidth / 2, plate.Bottom - 4),
                    new(middle + TailWidth * (tail - 0.5f), size.Y - 12),
                    new(middle + TailWidth / 2, plate.Bottom - 4),
                ],
                close: true);
            using var plain = body.Detach();
            using var addition = point.Detach();
            var shape = plain.Op(addition, SKPathOp.Union);
            if (isBelow) shape.Transform(SKMatrix.CreateScale(1, -1, 0, (size.Y - style.EdgeHeight) / 2));
            return shape;
        }
    }
}
