namespace Kestova.Game.Board;

/// <summary>A container's overlays: the ready effect, the energy badge and the clock.</summary>
public sealed class ContainerIndicators
{
    /// <summary>Adds the indicators to an item.</summary>
    public ContainerIndicators(Node item)
    {
        item.Add(Sparkles.Node);
        item.Add(Clock.Node);
        item.Add(Energy.Node);
    }

    public SparklesEffect Sparkles { get; } = SparklesEffect.Build(Layout.Fill(-10));

    public EnergyEffect Energy { get; } = EnergyEffect.Build(Layout.At(0, 0, 46, 46).Move(-8, -2));

    public FXClockAnimationController Clock { get; } = FXClockAnimationController.Build();

    public void HideReady()
    {
        Energy.Hide();
        Sparkles.Hide();
    }

    /// <summary>Hides everything at once, for an item that leaves the board.</summary>
    public void HideAll()
    {
        HideReady();
        Clock.ForceHide();
    }

    /// <summary>Shows how much energy a tap costs.</summary>
    public void SetMode(EnergyConsumptionMode mode)
    {
        Sparkles.UpdateSpritesArray(mode);
        Energy.SetMode(mode);
    }
}
