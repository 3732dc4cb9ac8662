/*
 * Builds a ribbon from a drawing of both ends and, added after it so that it covers their inner
 * parts, a plate with the title. The plate is inset by the drawing's reach and drop, which leaves
 * the ends visible at the sides and below. Recolouring looks these parts up in the built node, so
 * it needs a ribbon made here.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Game.Ui;

/// <summary>A title on a ribbon whose ends fold back behind it.</summary>
public static class Ribbon
{
    public static Node Build(LocalizedText title, Layout layout) => Build(new Label(Theme.Title, title), layout);

    public static Node Build(Label title, Layout layout) => new("Ribbon", layout)
    {
        new Ends(),
        new Node("Plate", Layout.Fill(Ends.Reach, 0, Ends.Reach, Ends.Drop))
        {
            new Panel(Surfaces.Ribbon),
            new Node("Title", Layout.Fill(28, 0, 28, Surfaces.Ribbon.EdgeHeight)) { title, new StylizedText(title, "ribbon_title") },
        },
    };

    /// <summary>Gives a ribbon that isn't shown yet another colour.</summary>
    public static void Paint(Node ribbon, PanelStyle surface)
    {
        ribbon.Get<Ends>()!.style = ribbon.GetBelow<Panel>()!.Style = surface;
        var title = ribbon.GetBelow<Label>()!;
        title.Style = title.Style with { Outline = surface.Edge };
    }

    sealed class Ends : Drawing
    {
        /// <summary>How far the ends stand out at the sides, and hang down.</summary>
        public const float Reach = 56, Drop = 22;

        /// <summary>How much of each end is hidden behind the title panel.</summary>
        const float Hidden = 44;

        public PanelStyle style = Surfaces.Ribbon;

        protected override void Paint(SKCanvas canvas, Vector2 size)
        {
            PaintEnd(canvas, size);
            // Mirrors the canvas about its middle, so that x = 8 lands at size.X - 8 and the same
            // code draws the right end.
            canvas.Translate(size.X, 0);
            canvas.Scale(-1, 1);
            PaintEnd(canvas, size);
        }

        void PaintEnd(SKCanvas canvas, Vector2 size)
        {
            var (top, bottom) = (Drop + 10, size.Y - style.EdgeHeight);
            using var shape = new SKPathBuilder();
            // The last point, at x = 34, cuts the notch. The shape runs to x = 100 while the plate
            // begins at 56, so 44 lie under it.
            shape.AddPoly([new(8, top), new(Reach + Hidden, top), new(Reach + Hidden, bottom), new(8, bottom), new(34, (top + bottom) / 2)], close: true);
            using var path = shape.Detach();
            using var shade = SKShader.CreateLinearGradient(
                new(0, top), new(0, bottom),
                [style.Bottom.ToSkia(), Color.Lerp(style.Bottom, style.Edge, 0.55f).ToSkia()],
                SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 14 };

            paint.Color = style.Edge.ToSkia();
            // The edge colour goes first and lower, leaving a rim below the gradient. The shift is
            // undone afterwards, as the second end uses the same canvas.
            canvas.Translate(0, style.EdgeHeight - 3);
            canvas.DrawPath(path, paint);
            canvas.Translate(0, 3 - style.EdgeHeight);
            paint.Color = SKColors.White;
            paint.Shader = shade;
            canvas.DrawPath(path, paint);
        }
    }
}
