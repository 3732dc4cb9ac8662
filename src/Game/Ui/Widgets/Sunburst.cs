namespace Kestova.Game.Ui;

/// <summary>Slowly rotating rays behind a reward.</summary>
public static class Sunburst
{
    /// <param name="seconds">How long one turn takes.</param>
    public static Node Build(Layout layout, float seconds, float alpha = 1) => new("Sunburst", layout)
    {
        new Picture("sunburst") { Alpha = alpha, Touchable = false },
        new IdleMotion(node => node.RotateBy(-360, seconds).Ease(Ease.Linear).Loop()),
    };
}
