using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>An integer position or size: x from the left, y from the top.</summary>
public readonly record struct Int2([property: JsonInclude] int x, [property: JsonInclude] int y)
{
    /// <summary>The squared distance, which is enough for comparisons.</summary>
    public int DistanceTo(Int2 other) => (x - other.x) * (x - other.x) + (y - other.y) * (y - other.y);

    public static Int2 operator +(Int2 one, Int2 other) => new(one.x + other.x, one.y + other.y);

    public override string ToString() => $"({x}, {y})";
}
