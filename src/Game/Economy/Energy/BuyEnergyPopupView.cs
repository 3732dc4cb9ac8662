using System.Globalization;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The popup with a pack of energy in it.</summary>
public sealed class BuyEnergyPopupView : FramedPopup
{
    const int MostIcons = 8;

    readonly Label title = new(Theme.Title);
    readonly Label energyForGems = new(Theme.Title) { Touchable = false };
    readonly ButtonFace gemsCost = new("", Surfaces.Go);
    readonly Button buyForGems = new() { Role = ButtonRole.Buy };
    readonly DiscountBadge discountBadge = new();
    readonly Node energy = new("Energy", Layout.At(0.5f, 1, 380, 380).Move(42, -6)) { new Picture("energy") { Touchable = false }, IdleMotion.Breathe(0.05f, 0.05f) };

    public BuyEnergyPopupView()
    {
        Frame = PopupFrame.Build(title, new(900, 900), () => TryHide(), new("Content")
        {
            new Node("Light", Layout.At(0.5f, 1, 640, 640).Move(0, 116)) { new Picture("particles/glow.svg") { Tint = "#FFC21F", Touchable = false } },
            energy,
            new Node("Amount", Layout.Top(110, 60).Move(0, -394)) { energyForGems },
            new Node("Buy", Layout.At(0.5f, 0, 440, 178).Move(0, 10))
            {
                gemsCost,
                buyForGems,
                new Node("Discount", Layout.At(1, 1, 150, 84).Move(40, 34)) { discountBadge },
            },
        });
    }

    public static Node Build() => new("Buy energy", Layout.Fill()) { new BuyEnergyPopupView() };

    public void Init(Action onBuyForGemsClicked) => buyForGems.OnClick = () =>
    {
        if (!AnimationInProgress) onBuyForGemsClicked();
    };

    public override bool Show()
    {
        if (!base.Show()) return false;
        title.Words = MergeLocalization.Localized(ProfileStorage.numEnergy > 0 ? "ui_chest_item_energy" : "ui_ooe_popup_header");
        return true;
    }

    public void SetOffer(int amount, int gems)
    {
        energyForGems.Text = string.Create(CultureInfo.InvariantCulture, $"+{amount}");
        gemsCost.Text = string.Create(CultureInfo.InvariantCulture, $"{gems} <sprite name=\"💎\">");
        discountBadge.TryToShow(EnergyPrice.Place);
    }

    public void FlyEnergy(Action onLanded, EnumCurrencySourceType source) =>
        FlyingCurrency.CreateAndFlyCanvas(ConsumableType.energy, energy.WorldCenter, null, 0.1f, MostIcons, onLanded, source);
}
