/*
 * Switches a particle glow on and off for a container's ready state, with the glow's own On flag
 * as the only state.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The glow that rises from an energy generator when it is ready.</summary>
public sealed class FXEnergyGenerator : Component, IContainerReadyEffect
{
    readonly Particles glow = new(Effects.Ready) { On = false };

    public bool isActive => glow.On;

    public static FXEnergyGenerator Build(Layout layout)
    {
        var effect = new FXEnergyGenerator();
        _ = new Node("Ready", layout) { effect, effect.glow };
        return effect;
    }

    public void Show()
    {
        // A repeated call leaves the running particles alone instead of starting them again.
        if (isActive) return;
        glow.On = true;
        glow.Play();
    }

    public void Hide() => glow.On = false;
}
