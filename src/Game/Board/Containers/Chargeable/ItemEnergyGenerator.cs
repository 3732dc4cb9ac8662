namespace Kestova.Game.Board;

/// <summary>Gives energy once it is filled.</summary>
public sealed class ItemEnergyGenerator : ItemChargeableContainer
{
    readonly FXEnergyGenerator fxEnergyGenerator = FXEnergyGenerator.Build(Layout.Fill());

    private protected override IContainerReadyEffect ReadyEffect => fxEnergyGenerator;

    /// <summary>Ends a cooldown at once, free of charge.</summary>
    public void ForceRecharge() => SkipCooldown();

    private protected override void BuildView()
    {
        base.BuildView();
        Node.Add(fxEnergyGenerator.Node);
    }
}
