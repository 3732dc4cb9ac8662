using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>One wanted item on a container, which a hint may move.</summary>
public sealed class ChargeableContainerFillIcon(Picture image, Vector2 startPos)
{
    public Picture image { get; } = image;

    public Node rectTransform => image.Node;

    public Vector2 position => image.Node.WorldPosition;

    public Vector2 anchoredPosition
    {
        get => image.Node.Position;
        set => image.Node.Position = value;
    }

    public void ResetScaleAndPosition()
    {
        image.Node.Scale = Vector2.One;
        image.Node.Position = startPos;
    }
}
