namespace Kestova.Game.Ui;

/// <summary>A hopping notification dot for the corner of a button.</summary>
public static class RedDot
{
    public static Node Build(Layout layout) => new("Red dot", layout)
    {
        new Node("Dot", Layout.Fill()) { new Picture("red dot") { Touchable = false }, IdleMotion.Hop() },
    };
}
