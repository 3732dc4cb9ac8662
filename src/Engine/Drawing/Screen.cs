using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// The visible area. Screen points are pixels from the lower left corner. World units are shared by all canvases: the screen is
/// ten units high, with the origin in its centre.
/// </summary>
public sealed class Screen
{
    public const float WorldHeight = 10;

    /// <summary>Views are made for portrait; a wider window shows them in its middle.</summary>
    internal const float WidestShape = 9 / 16f;

    public Vector2 Size { get; private set; } = new(720, 1280);

    /// <summary>Pixels for each of the window system's own points: 2 on most high-density screens.</summary>
    public float Density { get; private set; } = 1;

    /// <summary>
    /// How many pixels the window goes on at each side. Views are laid out without them, but a panel, a covering picture or a
    /// mask that stretches across the whole screen extends over them, so scenery and backdrops fill the window by themselves.
    /// </summary>
    public float Margin { get; private set; }

    /// <summary>In pixels, with both margins.</summary>
    public float WindowWidth => Size.X + 2 * Margin;

    /// <summary>The share of the screen's resolution that pictures have. A smaller one saves memory; texts stay sharp.</summary>
    public float PictureResolution { get; set; } = 1;

    public event Action? Resized;

    public Vector2 ToWorld(Vector2 point) => (point - Size / 2) * (WorldHeight / Size.Y);

    public Vector2 FromWorld(Vector2 point) => point * (Size.Y / WorldHeight) + Size / 2;

    /// <summary>Takes the middle of a window, and leaves the rest to two equal margins.</summary>
    internal void FitInto(Vector2 window, float density)
    {
        var margin = MathF.Max(0, MathF.Floor((window.X - window.Y * WidestShape) / 2));
        Resize(window with { X = window.X - 2 * margin }, density, margin);
    }

    internal void Resize(Vector2 size, float density, float margin = 0)
    {
        if ((size == Size && density == Density && margin == Margin) || size.X < 1 || size.Y < 1) return;
        Size = size;
        Margin = margin;
        Density = density;
        Resized?.Invoke();
    }

    /// <summary>Transforms world units (y up) to canvas pixels (y down).</summary>
    internal Matrix3x2 Projection
    {
        get
        {
            var scale = Size.Y / WorldHeight;
            return new(scale, 0, 0, -scale, WindowWidth / 2, Size.Y / 2);
        }
    }
}
