/*
 * Offers a way on after a failed pick and applies the choice to the run's state. Gems and a
 * watched video both end in KeepPlaying, while giving up goes through a second popup, whose way
 * back shows the first one again without the flight. Created makes both openers, so ShowPopup can
 * only be called after it.
 */
using System.Globalization;
using System.Numerics;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Events;

/// <summary>The choice after a fish bone: play on for gems or a video, or give up.</summary>
public sealed class TowerOfFortuneFailPopupLogic(TowerOfFortuneManager.State state, Action keepPlaying, Action giveUp) : Component
{
    const string REMOTE_TOF_KEEP_PLAYING_PRICES = "tof_keep_playing_prices";
    const int FallbackPrice = 20;

    PopupOpener<TowerOfFortuneFailPopupView> failPopup = null!;
    PopupOpener<TowerOfFortuneGiveUpPopupView> giveUpPopup = null!;
    TowerOfFortuneFailPopupView? popupView;

    /// <summary>It rises each time that it is paid in a run, up to the last one of the list.</summary>
    public int Price => Prices[Math.Clamp(state.playOnGemCount, 0, Prices.Length - 1)];

    /// <summary>
    /// Read at the first use and then kept. It is never empty, which the clamp in Price relies on:
    /// with 10, 20 and 30, a count of 1 gives 20 and a count of 5 still gives 30.
    /// </summary>
    int[] Prices => field ??= ReadPrices();

    /// <param name="fishPosition">Where in the world the fish bone flies from; null for no flight.</param>
    public void ShowPopup(Vector2? fishPosition) => failPopup.Show(popup =>
        popup.Fill(Price, ProfileStorage.towerOfFortuneRVForFailsNumber > 0, state.GetCurrentRewards(), fishPosition));

    protected override void Created()
    {
        failPopup = Node.With(new PopupOpener<TowerOfFortuneFailPopupView>(() => popupView = new(PlayForGems, PlayForRV, AskToGiveUp)));
        giveUpPopup = Node.With(new PopupOpener<TowerOfFortuneGiveUpPopupView>(() => new(giveUp, () => ShowPopup(null))));
    }

    static int[] ReadPrices()
    {
        var prices = FlexValues.GetString(REMOTE_TOF_KEEP_PLAYING_PRICES).Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(static text => int.TryParse(text, CultureInfo.InvariantCulture, out var price) ? price : -1).ToArray();
        // An unreadable entry has become -1, so a single one rejects the whole list: "10;x;30"
        // gives just the fallback of 20. The length is tested first because Min throws on an empty
        // array.
        if (prices.Length > 0 && prices.Min() >= 0) return prices;
        Log.Error(new InfoException("Can't parse prices array!"));
        return [FallbackPrice];
    }

    void PlayForGems()
    {
        // Taken before paying, because raising playOnGemCount in the callback can change Price.
        var price = Price;
        var sink = new CurrencySinkDataContainer(
            EnumNotEnoughTrigger.not_enough_gems_tof_continue, EnumCurrencySink.HP_PlayOn, EnumCurrencySinkType.HotPlates);
        CurrencyManager.instance.gemsSystem.SpendGems(price, isPaid =>
        {
            if (!isPaid) return;
            state.spentGem += price;
            state.playOnGemCount++;
            KeepPlaying();
        }, "Tower Of Fortune Fail Popup", sink);
    }

    void PlayForRV()
    {
        ProfileStorage.towerOfFortuneRVForFailsNumber--;
        KeepPlaying();
    }

    void KeepPlaying()
    {
        // A failed pick doesn't advance the round, so Current is still the failed one. The mark is
        // saved before the popup hides, so a restart doesn't ask for the choice again.
        state.Current!.continued = true;
        state.playOnCount++;
        state.Save();
        popupView!.TryHide(keepPlaying);
    }

    void AskToGiveUp() => giveUpPopup.Show(popup => popup.Rewards.Fill(state.GetCurrentRewards()));
}
