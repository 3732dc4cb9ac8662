using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// What the player looks at. Its points are pixels from the lower left corner. The world is the measure that all
/// canvases share: ten units high, whatever the screen's size, with zero in the middle.
/// </summary>
public sealed class Screen
{
    public const float WorldHeight = 10;

    public Vector2 Size { get; private set; } = new(720, 1280);

    /// <summary>Pixels for each of the window system's own points: 2 on most high-density screens.</summary>
    public float Density { get; private set; } = 1;

    /// <summary>What the window shows beside it, in pixels.</summary>
    internal float Left { get; private set; }

    public event Action? Resized;

    public Vector2 ToWorld(Vector2 point) => (point - Size / 2) * (WorldHeight / Size.Y);

    public Vector2 FromWorld(Vector2 point) => point * (Size.Y / WorldHeight) + Size / 2;

    /// <param name="left">How far to the right of the window's own edge it begins.</param>
    internal void Resize(Vector2 size, float density, float left = 0)
    {
        Left = left;
        if ((size == Size && density == Density) || size.X < 1 || size.Y < 1) return;
        Size = size;
        Density = density;
        Resized?.Invoke();
    }

    /// <summary>World units, y up, to pixels as drawing counts them, y down.</summary>
    internal Matrix3x2 Projection
    {
        get
        {
            var scale = Size.Y / WorldHeight;
            return new(scale, 0, 0, -scale, Left + Size.X / 2, Size.Y / 2);
        }
    }
}
