namespace Kestova.Game.Ui;

/// <summary>Says that there is something new behind the thing on whose corner it hops.</summary>
public static class RedDot
{
    public static Node Build(Layout layout) => new("Red dot", layout)
    {
        new Node("Dot", Layout.Fill()) { new Picture("red dot") { Touchable = false }, IdleMotion.Hop() },
    };
}
