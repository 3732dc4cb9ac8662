using Kestova.Ads;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Shop;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>Offers energy for gems or for a video, when the player asks for some or has none left for a container.</summary>
public sealed class BuyEnergyPopup() : PopupInstantiateAsync<BuyEnergyPopupViewBasic>(Build)
{
    (int Count, bool CanAsk) mails;
    Action<bool>? popupClosedCallback;
    bool energyPurchaseCalled;

    /// <summary>Raised with the number of energy letters when the popup has closed for its free-energy button.</summary>
    public event Action<int>? onMailButtonClick;

    const int ENERGY_AMOUNT_FOR_FREE = 100;

    static int EnergyForGems => ReadEnergy("energy_for_gems_amount");

    static int EnergyForRv => ReadEnergy("energy_for_rv_amount");

    /// <summary>The video is for players who are short of energy; a negative threshold offers it to all.</summary>
    static bool IsVideoOffered =>
        !FTUEOutOfEnergy.inProgress
        && FlexValues.GetBool("energy_for_rv_enabled")
        && RewardedAd.IsUnlocked(AdsPlacement.OutOfEnergy)
        && FlexValues.GetLong("energy_for_rv_threshold") is var threshold && (threshold < 0 || ProfileStorage.numEnergy < threshold);

    static CurrencyManager Currencies => CurrencyManager.instance;

    /// <summary>Null in the plain style.</summary>
    BuyEnergyPopupViewV1? ViewWithOffers => View as BuyEnergyPopupViewV1;

    public void Show() => Show(null);

    /// <param name="popupClosed">Called when the popup is gone, with whether the player has got energy other than by a video.</param>
    public void Show(Action<bool>? popupClosed) => GetView(view =>
    {
        EnergyPrice.StartDay();
        if (!view.Show()) return;
        (popupClosedCallback, energyPurchaseCalled) = (popupClosed, false);
        ViewWithOffers?.SetSlots(OutOfEnergyOffers.BuildRows(HideAfterPurchase));
        ViewWithOffers?.SetEnergyMailState(mails.Count, mails.CanAsk);
        ShowOffer();
        view.SetEnergyForAds(IsVideoOffered ? EnergyForRv : null);
        if (IsVideoOffered && Ads.Ads.GetAvailabilityAuctionable()) MergeAnalytics.RVOffered(AdsPlacement.OutOfEnergy);
    });

    /// <param name="canAsk">Whether teams, who can be asked for energy, are open to the player.</param>
    public void UpdateMailsCounter(int count, bool canAsk)
    {
        mails = (count, canAsk);
        ViewWithOffers?.SetEnergyMailState(count, canAsk);
    }

    /// <summary>With an amount that can't be given, players would pay for nothing, so the built-in one counts instead.</summary>
    static int ReadEnergy(string key)
    {
        var amount = FlexValues.GetLong(key);
        if (amount is > 0 and <= Amounts.MaxOwned) return (int)amount;
        Log.Error($"{key} is {amount}, which can't be given; the built-in amount counts.");
        return (int)FlexValues.GetLong(key, forceDefault: true);
    }

    protected override void Created() => DiscountManager.onDiscountChanged += ShowOffer;

    protected override void Destroyed() => DiscountManager.onDiscountChanged -= ShowOffer;

    protected override void Prepare(BuyEnergyPopupViewBasic view)
    {
        view.Init(BuyForGems, TakeGift, () => Give(EnergyForRv, isFromAds: true));
        ViewWithOffers?.SetMailButtonClick(GoToMail);
        view.onHide += () => Interlocked.Exchange(ref popupClosedCallback, null)?.Invoke(energyPurchaseCalled);
    }

    static Node Build() => new("Buy energy", Layout.Fill())
    {
        FlexValues.GetBool("out_of_energy_v2") ? new BuyEnergyPopupViewV2() : new BuyEnergyPopupViewV1(),
    };

    /// <summary>The caller isn't told, or it would put an offer over the mailbox.</summary>
    void GoToMail()
    {
        if (View!.TryHide(() => onMailButtonClick.Raise(mails.Count))) popupClosedCallback = null;
    }

    void HideAfterPurchase()
    {
        energyPurchaseCalled = true;
        View!.TryHide();
    }

    void ShowOffer() => View?.SetOffer(FTUEOutOfEnergy.inProgress ? ENERGY_AMOUNT_FOR_FREE : EnergyForGems, EnergyPrice.Current.cost);

    void TakeGift()
    {
        if (!FTUEOutOfEnergy.inProgress) return;
        Log.Guard(FTUEOutOfEnergy.End, nameof(FTUEOutOfEnergy));
        Give(ENERGY_AMOUNT_FOR_FREE, isFromAds: false);
    }

    void BuyForGems()
    {
        Currencies.gemsSystem.SpendGems(
            EnergyPrice.Current,
            isPaid =>
            {
                if (!isPaid) return;
                EnergyPrice.Climb();
                Give(EnergyForGems, isFromAds: false);
            },
            MergeLocalization.GetLocalization("ui_top_up_description_buy_energy"),
            new(EnumNotEnoughTrigger.not_enough_gems_buy_energy, EnumCurrencySink.GF_BuyEnergy, EnumCurrencySink.Q_BuyEnergy, EnumCurrencySink.W_BuyEnergy),
            HideAfterPurchase);
    }

    /// <summary>The energy is granted at once; the counter updates when the icons land.</summary>
    void Give(int amount, bool isFromAds)
    {
        energyPurchaseCalled |= !isFromAds;
        Haptic.Play(Haptic.HapticType.Success);
        SoundController.PlaySound(Tracks.EnergyBought);
        var source = new EnumCurrencySourceDataContainer(
            EnumCurrencySource.GF_TopUpEnergySpecial,
            EnumCurrencySource.Q_TopUpEnergySpecial,
            EnumCurrencySource.W_TopUpEnergySpecial,
            GameplayInterfaceManager.state);
        Currencies.energySystem.AddEnergy(amount, source.sourceType, source.source, silent: true, isFromAds: isFromAds);
        View!.FlyEnergy(isFromAds, Currencies.energySystem.UpdateAfterSilentAddition, source.sourceType);
        View.TryHide();
    }
}
