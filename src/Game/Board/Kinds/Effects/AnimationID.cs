namespace Kestova.Game.Board;

/// <summary>Names one animation of one item.</summary>
public readonly record struct AnimationID(ItemAnimationType aType, int thingID)
{
    public override string ToString() => $"Type: {aType} id {thingID}";
}

public enum ItemAnimationType
{
    Background,
    Foreground,
}
