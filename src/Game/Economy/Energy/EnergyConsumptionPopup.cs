/*
 * Opens the view with the stored mode and redraws it after each press of the switch. No copy of
 * the mode is held here: it is read from ContainerDataStorage each time, so switchButtonPressed
 * must have stored the new mode by the time it returns.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Lets the player choose between single and doubled energy.</summary>
/// <param name="switchButtonPressed">Changes the choice.</param>
/// <param name="onPopupHidden">Called when the popup has closed.</param>
public sealed class EnergyConsumptionPopup(Action switchButtonPressed, Action onPopupHidden)
    : PopupInstantiateAsync<EnergyConsumptionPopupView>(EnergyConsumptionPopupView.Build)
{
    const float ALERT_OFFSET_Y = 100;

    static EnergyConsumptionMode Mode => ContainerDataStorage.EnergyConsumptionMode;

    public void Show() => GetView(view =>
    {
        view.UpdateView(Mode);
        view.Show();
    });

    protected override void Prepare(EnergyConsumptionPopupView view) => view.Initialize(OnSwitchButtonPressed, OnPopupHidden);

    void OnSwitchButtonPressed()
    {
        switchButtonPressed();
        View!.UpdateView(Mode);
    }

    void OnPopupHidden()
    {
        // Modes other than Double and Single close without an alert; onPopupHidden runs in either
        // case.
        if (Mode is EnergyConsumptionMode.Double) ShowAlert(AlertType.energyConsumptionBoosterOn);
        else if (Mode is EnergyConsumptionMode.Single) ShowAlert(AlertType.energyConsumptionBoosterOff);
        onPopupHidden();
    }

    static void ShowAlert(AlertType message) =>
        UIPoppingAlert.ShowMessage(UIPoppingAlert.center + new System.Numerics.Vector2(0, ALERT_OFFSET_Y), message);
}
