using Kestova.Ads;
using Kestova.Game.Economy;

namespace Kestova.Game.Shop;

public enum RefreshType
{
    Auto,
    Currency,
    RV,
}

/// <summary>A section of the shop whose goods change every few hours, or sooner for gems or a video.</summary>
public abstract class RefreshableSection(AdsPlacement placement, EnumCurrencySink refreshSink)
{
    /// <summary>Raised when the goods or their stock have changed.</summary>
    public event Action? onStateUpdated;

    /// <summary>Raised every second with the time until the next goods.</summary>
    public event Action<TimeSpan>? onTimerUpdated;

    public AdsPlacement Placement => placement;

    public TimeSpan TimeLeft => Timer.Left;

    public abstract int RefreshPriceGem { get; }

    private protected SectionTimer Timer { get; private set; } = null!;

    public abstract bool IsFeatureEnabled();

    public abstract IReadOnlyList<ShopSlot> GetSlots();

    public abstract void RefreshSlots(RefreshType type);

    /// <summary>Whether its goods ever change.</summary>
    public virtual bool AreRefreshButtonsEnabled() => true;

    public void BuyRefreshForCurrency()
    {
        var sink = new CurrencySinkDataContainer(EnumNotEnoughTrigger.not_enough_gems_shop_buy_item, refreshSink, EnumCurrencySinkType.Shop);
        CurrencyManager.instance.gemsSystem.SpendGems(RefreshPriceGem, isPaid => RefreshByHand(isPaid, RefreshType.Currency), "", sink);
    }

    /// <param name="onComplete">Called when the video is over, watched or not.</param>
    public void BuyRefreshForRv(Action onComplete) => RewardedAd.Request(placement, isWatched =>
    {
        RefreshByHand(isWatched, RefreshType.RV);
        onComplete();
    });

    public void StopTimer() => Timer.Stop();

    private protected void StartTimer(SectionTimer timer)
    {
        Timer = timer;
        timer.onTimeUpdated += left => onTimerUpdated.Raise(left);
        timer.onTimerEnd += OnTimerEnd;
        timer.Start();
    }

    private protected void UpdateState() => onStateUpdated.Raise();

    /// <summary>A slot that was replaced since the player chose it has no stock to lower.</summary>
    private protected void TakeFromStock(ShopSlot slot, string sectionName, Action save)
    {
        var slots = GetSlots();
        if (slots.FirstOrDefault(held => held.GetItemCode() == slot.GetItemCode()) is { } sold) sold.Buy();
        else Log.Error($"Attempt to buy the item which is not in {sectionName} slots. Item code: {slot.GetItemCode()}. Available items: "
            + string.Join(", ", slots.Select(static held => held.GetItemCode())));
        save();
        slot.AnnouncePurchase(onStateUpdated);
    }

    void RefreshByHand(bool isPaid, RefreshType type)
    {
        if (!isPaid) return;
        RefreshSlots(type);
        Timer.SetManualResetTime();
    }

    void OnTimerEnd()
    {
        if (!AreRefreshButtonsEnabled()) return;
        if (IsFeatureEnabled() && !Timer.WasJustRefreshedByHand) RefreshSlots(RefreshType.Auto);
        Timer.ResetTimer();
    }
}
