/*
 * Puts a button over a face and hands its presses to the given action, while SetView restyles the
 * face.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The small button that tells how much energy each tap takes.</summary>
public sealed class EnergyConsumptionButtonView(Action? buttonPressed) : Component
{
    readonly ButtonFace face = new("", Surfaces.Other);

    public void SetView(EnergyConsumptionMode mode)
    {
        var isDouble = mode is EnergyConsumptionMode.Double;
        // Modes other than Double, so Disabled and Undefined too, get the ×1 look.
        face.Surface = isDouble ? Surfaces.Paid : Surfaces.Other;
        face.Text = isDouble ? "×2" : "×1";
    }

    protected override void Created()
    {
        Node.Add(face);
        Node.Add(new Button(buttonPressed));
    }
}
