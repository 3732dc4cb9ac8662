using System.Globalization;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Shows the player's energy, the time until the next unit and, on the board, whether taps cost double.</summary>
/// <param name="energyConsumptionButtonPressed">Opens the energy mode choice; null disables it.</param>
public sealed class BuyEnergyBar(Action? showEnergyTopUp, Action? energyConsumptionButtonPressed) : BalanceBar("energy", showEnergyTopUp)
{
    /// <summary>How far the timer shifts to make room for the button beside it.</summary>
    const float Aside = -46;

    readonly Label energyTimer = new(Theme.Caption) { Touchable = false };
    readonly EnergyConsumptionButtonView energyConsumptionButtonView = new(energyConsumptionButtonPressed);
    readonly Node time = new("Time", Layout.Bottom(44, 60).Move(0, -27));
    readonly Node secondFlash = new("Second flash", Layout.Fill(30, 6, -30, -6)) { new Picture("energy") { Touchable = false } };
    bool isGamefield;

    /// <summary>Opens the choice between single and double energy.</summary>
    public Node ModeButton => energyConsumptionButtonView.Node;

    /// <summary>Hides the energy mode's button, which does nothing behind a popup. The timer keeps its place.</summary>
    public bool IsCovered
    {
        private get;
        set
        {
            field = value;
            ShowMode(ContainerDataStorage.EnergyConsumptionMode);
        }
    }

    static EnergySystem Energy => CurrencyManager.instance.energySystem;

    /// <summary>The consumption button is shown only at a board.</summary>
    public void UpdateLayout(bool isGamefield)
    {
        this.isGamefield = isGamefield;
        ShowMode(ContainerDataStorage.EnergyConsumptionMode);
    }

    protected override void Created()
    {
        base.Created();
        time.Add(energyTimer);
        Node.Add(time);
        Node.Add(new Node("Energy mode", Layout.At(1, 0, 100, 54).Move(-2, -42)) { energyConsumptionButtonView });
        Target.Add(secondFlash);
        ShowMode(ContainerDataStorage.EnergyConsumptionMode);
        ContainerDataStorage.onEnergyConsumptionModeChanged += ShowMode;
        ShowBalance();
        ShowTime(Energy.currentTime);
        Energy.onEnergyUpdated += CountTo;
        Energy.SkipAnimation += ShowBalance;
        Energy.onTimerChanged += ShowTime;
    }

    protected override void Destroyed()
    {
        ContainerDataStorage.onEnergyConsumptionModeChanged -= ShowMode;
        if (!CurrencyManager.exists) return;
        Energy.onEnergyUpdated -= CountTo;
        Energy.SkipAnimation -= ShowBalance;
        Energy.onTimerChanged -= ShowTime;
    }

    void ShowMode(EnergyConsumptionMode mode)
    {
        var isOffered = isGamefield && energyConsumptionButtonPressed is not null && mode is (EnergyConsumptionMode.Single or EnergyConsumptionMode.Double);
        energyConsumptionButtonView.Node.Active = isOffered && !IsCovered;
        energyConsumptionButtonView.SetView(mode);
        secondFlash.Active = isOffered && mode is EnergyConsumptionMode.Double;
        time.X = isOffered ? Aside : 0;
    }

    void ShowBalance() => Show(ProfileStorage.numEnergy);

    void ShowTime(int seconds) => energyTimer.Text = seconds > 0 ? string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:00}") : "";
}
