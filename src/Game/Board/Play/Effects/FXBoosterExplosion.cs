namespace Kestova.Game.Board;

/// <summary>The rays that burst from a booster when it is used.</summary>
public sealed class FXBoosterExplosion : Component
{
    public const float ANIMATION_TIME = 1;

    /// <summary>Builds the effect for an item; its node belongs into the item, above the picture.</summary>
    /// <param name="item">What grows and shakes.</param>
    public static FXBoosterExplosion Build(Node item) => throw new NotImplementedException();

    public void StartAnimation(Action? onAnimationEnd) => throw new NotImplementedException();

    public void Hide() => throw new NotImplementedException();
}
