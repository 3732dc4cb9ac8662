using System.Globalization;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Shows the player's energy, and below it when the next one comes back.</summary>
public sealed class BuyEnergyBar(Action? showEnergyTopUp) : BalanceBar("energy", showEnergyTopUp)
{
    readonly Label energyTimer = new(Theme.Caption) { Touchable = false };

    static EnergySystem Energy => CurrencyManager.instance.energySystem;

    protected override void Created()
    {
        base.Created();
        Node.Add(new Node("Time", Layout.Bottom(44, 60).Move(0, -27)) { energyTimer });
        ShowBalance();
        ShowTime(Energy.currentTime);
        Energy.onEnergyUpdated += CountTo;
        Energy.SkipAnimation += ShowBalance;
        Energy.onTimerChanged += ShowTime;
    }

    protected override void Destroyed()
    {
        if (!CurrencyManager.exists) return;
        Energy.onEnergyUpdated -= CountTo;
        Energy.SkipAnimation -= ShowBalance;
        Energy.onTimerChanged -= ShowTime;
    }

    void ShowBalance() => Show(ProfileStorage.numEnergy);

    void ShowTime(int seconds) => energyTimer.Text = seconds > 0 ? string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:00}") : "";
}
