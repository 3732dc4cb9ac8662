namespace Kestova.Game.Ui;

/// <summary>A glint that sweeps across a button now and then.</summary>
public static class BlinkAnimation
{
    const float Width = 70, Slant = -20;

    static readonly PanelStyle light = new() { Top = Color.White.WithAlpha(0.5f), Bottom = Color.White.WithAlpha(0.2f) };

    /// <param name="corner">The radius of the button's corners, at which the glint is cut off.</param>
    /// <param name="delay">The seconds before each sweep.</param>
    public static Node Build(float corner, float duration = 0.5f, float delay = 2) => new("Blink", Layout.Fill())
    {
        new Mask(corner),
        new Node("Glint", new(new(0.5f, -0.3f), new(0.5f, 1.3f), new(0.5f), default, new(Width, 0)))
        {
            new Panel(light) { Touchable = false },
            new IdleMotion(glint =>
            {
                var half = (glint.Parent!.Width + Width + glint.Parent.Height / 2) / 2;
                (glint.X, glint.Rotation) = (-half, Slant);
                return new Sequence(glint).Wait(delay).Append(glint.MoveXTo(half, duration).Ease(Ease.InOutExpo)).Loop();
            }),
        },
    };
}
