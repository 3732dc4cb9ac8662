using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Short scale animations for things that appear or change.</summary>
public static class Pulses
{
    /// <summary>Scales up from zero.</summary>
    public static Tween Appear(this Node node, float delay = 0)
    {
        node.Active = true;
        node.Scale = default;
        return node.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(delay);
    }

    /// <summary>Briefly scales the node up and back, restarting a pulse that is already running.</summary>
    public static void Pulse(this Node node)
    {
        Stage.Current.Tweens.StopAll(node);
        node.Scale = Vector2.One;
        node.ScaleTo(1.1f, 0.2f).Ease(Ease.OutSine).Loop(2, backAndForth: true);
    }
}
