using Kestova.Game.Screens;
using Kestova.Game.Shop;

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
        CurrencyManager.instance.energySystem.onEnergyRequest += OnEnergyRequest;
        Scene.Screens.onGameplayScreenStateChanged += Scene.Currencies.UpdateLayout;
    }

    /// <param name="fromTop">Whether the player has pressed the energy bar, rather than tried to spend energy.</param>
    public void ShowEnergyTopUp(bool fromTop = true)
    {
        EnergyPrice.StartDay();
        Scene.Get<FomoOffersFeature>().Triggers.ShowEnergyTopUp(fromTop, EnergyPrice.Current.cost);
    }

    protected override void Destroyed()
    {
        if (CurrencyManager.exists) CurrencyManager.instance.energySystem.onEnergyRequest -= OnEnergyRequest;
    }

    void OnEnergyRequest() => ShowEnergyTopUp(fromTop: false);
}
