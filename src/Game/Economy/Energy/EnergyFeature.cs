using Kestova.Game.App;

namespace Kestova.Game.Economy;

/// <summary>Connects the popups for buying energy and for choosing how much a tap takes.</summary>
public sealed class EnergyFeature : Feature
{
    public BuyEnergyPopup BuyPopup { get; } = new();

    public EnergyConsumptionPopup ModePopup { get; } = new(EnergyConsumptionController.SwitchMode, EventToggleChangedSender.AfterModeChanged);

    public void Init()
    {
        AddPopup(BuyPopup);
        AddPopup(ModePopup);
        Scene.Screens.onGameplayScreenStateChanged += Scene.Currencies.UpdateLayout;
    }

    public void ShowEnergyTopUp() => BuyPopup.Show();
}
