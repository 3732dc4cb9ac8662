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

/// <summary>Plays short effects on the board, such as for a removed or unlocked item.</summary>
public sealed class FXManager : Component
{
    const float Duration = 0.7f;

    static FXManager? instance;

    static readonly Dictionary<FXType, BoardEffect> effects = new()
    {
        [FXType.BagUnlock] = BoardEffect.Unlock,
        [FXType.ConsumableDestroy] = BoardEffect.Puff,
        [FXType.ContainerDestroy] = BoardEffect.Puff,
        [FXType.BubbleDestroy] = BoardEffect.Pop,
    };

    /// <summary>Shows nothing for a type that has no effect.</summary>
    /// <param name="position">In the world.</param>
    /// <param name="parent">What the effect moves with; the layer above the board if none is given.</param>
    /// <param name="overrideDuration">In seconds; 0 for the effect's own duration.</param>
    public static void Spawn(FXType type, Vector2 position, Node? parent = null, float scale = 1, float overrideDuration = 0)
    {
        if (instance is not { Exists: true } || !effects.TryGetValue(type, out var effect)) return;
        var node = effect.Build(overrideDuration == 0 ? Duration : overrideDuration);
        (parent ?? instance.Node).Add(node);
        node.WorldPosition = position;
        node.Scale = new(scale);
    }

    internal static void ResetAll() => instance = null;

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
