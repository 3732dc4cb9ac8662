using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>The icon of one required item on a container. Hints animate it.</summary>
public sealed class ChargeableContainerFillIcon(Node rectTransform, Picture image)
{
    readonly Vector2 startPos = rectTransform.Position;

    public Picture image { get; } = image;

    public Node rectTransform { get; } = rectTransform;

    /// <summary>The icon's world position.</summary>
    public Vector2 position => rectTransform.WorldPosition;

    public void ResetScaleAndPosition()
    {
        rectTransform.Scale = Vector2.One;
        rectTransform.Position = startPos;
    }
}
