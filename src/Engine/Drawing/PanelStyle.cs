using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The look of a thick, soft plate: a body that shades from top to bottom, standing on a darker lower edge.</summary>
public sealed record PanelStyle
{
    public required Color Top { get; init; }

    public required Color Bottom { get; init; }

    public Color Border { get; init; } = Color.Clear;

    public float BorderWidth { get; init; }

    public Color Edge { get; init; } = Color.Clear;

    /// <summary>How far the lower edge shows; it belongs to the panel's own height.</summary>
    public float EdgeHeight { get; init; }

    /// <summary>No rounder than half the height.</summary>
    public float Corner { get; init; }

    /// <summary>The corner as a share of the height, for what keeps its shape at any size; it counts where there is no <see cref="Corner"/>.</summary>
    public float Roundness { get; init; }

    /// <summary>The width of the soft shadow; none at 0.</summary>
    public float Shadow { get; init; }

    /// <summary>A light upper rim, as on something glazed.</summary>
    public float Gloss { get; init; }

    /// <summary>How deep it is sunk into what lies around; then <see cref="Edge"/> shows along the upper rim.</summary>
    public float Hollow { get; init; }

    /// <summary>Nothing but one colour.</summary>
    internal bool IsFlat => Top == Bottom && (Corner, Roundness, BorderWidth, EdgeHeight, Shadow, Gloss, Hollow) == default;

    /// <summary>
    /// The plate with the shadow around it, and room for the soft edge of a round one. A square one fills its node to
    /// the last pixel: behind a background nothing may shine through.
    /// </summary>
    internal SKRect Area(Vector2 size)
    {
        var room = 2 * Shadow + (Corner > 0 || Roundness > 0 ? 2 : 0);
        return new(-room, -room, size.X + room, size.Y + room + Shadow);
    }

    internal float CornerFor(SKRect body) => Math.Min(Corner > 0 ? Corner : Roundness * body.Height, Math.Min(body.Width, body.Height) / 2);
}
