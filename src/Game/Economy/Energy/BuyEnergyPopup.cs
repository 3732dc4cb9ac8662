using Kestova.Game.Audio;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Offers energy for gems, when the player asks for some or has none left for a container.</summary>
public sealed class BuyEnergyPopup() : PopupInstantiateAsync<BuyEnergyPopupView>(BuyEnergyPopupView.Build)
{
    static int EnergyForGems => (int)FlexValues.GetLong("energy_for_gems_amount");

    static CurrencyManager Currencies => CurrencyManager.instance;

    public void Show() => GetView(view =>
    {
        EnergyPrice.StartDay();
        if (view.Show()) ShowOffer();
    });

    protected override void Created()
    {
        Currencies.energySystem.onEnergyRequest += Show;
        DiscountManager.onDiscountChanged += ShowOffer;
    }

    protected override void Destroyed()
    {
        DiscountManager.onDiscountChanged -= ShowOffer;
        if (CurrencyManager.exists) Currencies.energySystem.onEnergyRequest -= Show;
    }

    protected override void Prepare(BuyEnergyPopupView view) => view.Init(BuyForGems);

    void ShowOffer() => View?.SetOffer(EnergyForGems, EnergyPrice.Current.cost);

    void BuyForGems()
    {
        Currencies.gemsSystem.SpendGems(
            EnergyPrice.Current,
            isPaid =>
            {
                if (isPaid) Give();
            },
            MergeLocalization.GetLocalization("ui_top_up_description_buy_energy"),
            new(EnumNotEnoughTrigger.not_enough_gems_buy_energy, EnumCurrencySink.GF_BuyEnergy, EnumCurrencySink.Q_BuyEnergy, EnumCurrencySink.W_BuyEnergy),
            () => View!.TryHide());
    }

    /// <summary>The energy is granted at once; the counter updates when the icons land.</summary>
    void Give()
    {
        Haptic.Play(Haptic.HapticType.Success);
        SoundController.PlaySound(Tracks.EnergyBought);
        var source = new EnumCurrencySourceDataContainer(EnumCurrencySource.GF_TopUpEnergySpecial, EnumCurrencySource.Q_TopUpEnergySpecial, EnumCurrencySource.W_TopUpEnergySpecial, GameplayInterfaceManager.state);
        Currencies.energySystem.AddEnergy(EnergyForGems, source.sourceType, source.source, silent: true);
        EnergyPrice.Climb();
        View!.FlyEnergy(Currencies.energySystem.UpdateAfterSilentAddition, source.sourceType);
        View.TryHide();
    }
}
