using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Draws the tree, and is what a graphic draws with: a canvas whose units are the node's own.</summary>
public sealed class Painter
{
    Matrix3x2 projection;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>The size of the node that draws.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>What the groups above leave of the opacity; a graphic multiplies its own with it.</summary>
    public float Opacity { get; private set; }

    /// <summary>How many pixels one unit takes here, for what is drawn best at its final size.</summary>
    public float PixelsPerUnit { get; private set; }

    internal void Draw(SKCanvas canvas, Screen screen, List<Canvas> layers)
    {
        Canvas = canvas;
        projection = screen.Projection;
        canvas.ResetMatrix();
        canvas.Clear(SKColors.Black);
        foreach (var layer in layers) Draw(layer.Node, layer.Place, 1);
    }

    void Draw(Node node, in Place place, float opacity)
    {
        if (node.Group is { IsRunning: true } group) opacity *= group.Opacity;
        if (opacity <= 0) return;

        var isPlaced = false;
        foreach (var component in node.Parts)
        {
            if (component is not Graphic { IsRunning: true } graphic || graphic.Alpha <= 0) continue;
            if (!isPlaced) Stand(place, opacity);
            isPlaced = true;
            Draw(graphic);
        }

        if (node.Mask is { IsRunning: true } mask)
        {
            Canvas.Save();
            Stand(place, opacity);
            if (mask.Corner > 0) Canvas.ClipRoundRect(new(new(0, 0, Size.X, Size.Y), mask.Corner), antialias: true);
            else Canvas.ClipRect(new(0, 0, Size.X, Size.Y));
            DrawBelow(node, place, opacity);
            Canvas.Restore();
        }
        else
        {
            DrawBelow(node, place, opacity);
        }
    }

    void DrawBelow(Node node, in Place place, float opacity)
    {
        foreach (var child in node.Offspring)
        {
            if (child is { IsLive: true, IsLayer: false }) Draw(child, child.DrawnIn(place), opacity);
        }
    }

    /// <summary>A graphic that fails is switched off, so that it fails once and not sixty times a second.</summary>
    void Draw(Graphic graphic)
    {
        try
        {
            graphic.Draw(this);
        }
        catch (Exception exception)
        {
            Log.Error($"{graphic.GetType().Name} on '{graphic.Node.Path}' can't be drawn and is switched off", exception);
            graphic.On = false;
        }
    }

    /// <summary>Turns from the world's measure to the node's own, from its upper left corner down.</summary>
    void Stand(in Place place, float opacity)
    {
        Size = place.Size;
        Opacity = opacity;
        var corner = new Vector2(-place.Pivot.X, 1 - place.Pivot.Y) * place.Size;
        var matrix = new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y) * place.ToWorld * projection;
        PixelsPerUnit = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
        Canvas.SetMatrix(new SKMatrix(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
    }
}
