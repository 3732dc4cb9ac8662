using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The look of a panel: a vertical gradient on top of a darker lower edge.</summary>
public sealed record PanelStyle
{
    public required Color Top { get; init; }

    public required Color Bottom { get; init; }

    public Color Border { get; init; } = Color.Clear;

    public float BorderWidth { get; init; }

    public Color Edge { get; init; } = Color.Clear;

    /// <summary>The height of the visible lower edge, included in the panel's height.</summary>
    public float EdgeHeight { get; init; }

    /// <summary>The corner radius, limited to half the height.</summary>
    public float Corner { get; init; }

    /// <summary>The corner radius as a fraction of the height; used when <see cref="Corner"/> is 0.</summary>
    public float Roundness { get; init; }

    /// <summary>The width of the soft shadow; none at 0.</summary>
    public float Shadow { get; init; }

    /// <summary>The width of the highlight along the upper rim.</summary>
    public float Gloss { get; init; }

    /// <summary>The depth of an inset panel, whose <see cref="Edge"/> shows along the upper rim.</summary>
    public float Hollow { get; init; }

    /// <summary>Whether it is a plain rectangle of one colour.</summary>
    internal bool IsFlat => Top == Bottom && (Corner, Roundness, BorderWidth, EdgeHeight, Shadow, Gloss, Hollow) == default;

    /// <summary>
    /// The bounds including the shadow and the antialiased edge. A square panel gets no margin, so that backgrounds are fully
    /// opaque.
    /// </summary>
    internal SKRect Area(Vector2 size)
    {
        var room = 2 * Shadow + (Corner > 0 || Roundness > 0 ? 2 : 0);
        return new(-room, -room, size.X + room, size.Y + room + Shadow);
    }

    internal float CornerFor(SKRect body) => Math.Min(Corner > 0 ? Corner : Roundness * body.Height, Math.Min(body.Width, body.Height) / 2);
}
