using System.Numerics;

namespace Kestova.Game.Board;

public enum FXType
{
    BagUnlock,
    ConsumableDestroy,
    ContainerDestroy,
    BubbleDestroy,
    ContainerX2,
}

/// <summary>Shows a short effect at a place of the board, where something has gone or opened.</summary>
public sealed class FXManager : Component
{
    /// <param name="position">In the world.</param>
    /// <param name="parent">Whose child the effect becomes; the layer above the board if none is given.</param>
    /// <param name="overrideDuration">In seconds; 0 for the effect's own duration.</param>
    public static void Spawn(FXType type, Vector2 position, Node? parent = null, float scale = 1, float overrideDuration = 0) => throw new NotImplementedException();
}
