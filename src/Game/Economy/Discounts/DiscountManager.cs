using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>
/// Discounts gem prices at certain placements. A player gets a series of discounts, then none for some hours, and the cycle repeats.
/// </summary>
public static class DiscountManager
{
    const int SECONDS_IN_HOUR = 3600;

    static DiscountsConfig config = DiscountsConfig.None;
    static Func<int>? getLevel;
    static Tween? tweenTimer;
    static int currentDiscountIdx;
    static int currentDiscountsCount;

    /// <summary>Raised when prices and badges must be refreshed.</summary>
    public static event Action? onDiscountChanged;

    /// <param name="getLevelDel">The number of the level that is played.</param>
    public static void Init(Func<int> getLevelDel)
    {
        getLevel = getLevelDel;
        FlexValues.onUpdated -= UpdateConfig;
        FlexValues.onUpdated += UpdateConfig;
        EngineEventsHelper.onApplicationUnpaused.Remove(OnUnpause);
        EngineEventsHelper.onApplicationUnpaused.Add(OnUnpause);
        UpdateConfig();
    }

    public static DiscountData GetDiscountForPlace(string placement)
    {
        if (getLevel is null || currentDiscountsCount <= 0 || config.Values.Count == 0 || !config.Covers(placement, getLevel())) return default;
        var share = Math.Min(config.Values[Math.Min(currentDiscountIdx, config.Values.Count - 1)], 1);
        return share > 0 ? new(true, (share * 100).RoundToInt(), 1 - share) : default;
    }

    /// <summary>Advances to the next discount after one was used.</summary>
    public static void UpdatedNextDiscount()
    {
        Store(currentDiscountIdx + 1, Math.Max(0, currentDiscountsCount - 1));
        if (currentDiscountsCount == 0) SetTimer();
        onDiscountChanged.Raise();
    }

    public static void OnLevelChanged() => onDiscountChanged.Raise();

    public static void UnsubscribeAll() => onDiscountChanged = null;

    public static void ResetAll()
    {
        UnsubscribeAll();
        Interlocked.Exchange(ref tweenTimer, null)?.Stop();
        config = DiscountsConfig.None;
        getLevel = null;
        currentDiscountIdx = currentDiscountsCount = 0;
    }

    static void UpdateConfig()
    {
        config = DiscountsConfig.Read();
        currentDiscountIdx = ProfileStorage.discountsIndex;
        currentDiscountsCount = ProfileStorage.discountsCount is >= 0 and var left ? left : config.Count;
        OnUnpause();
        onDiscountChanged.Raise();
    }

    /// <summary>The discount pause also runs while the game is closed. Its length is unknown until the remote values have loaded.</summary>
    static void OnUnpause()
    {
        if (config.Count > 0 && ProfileStorage.discountsTimer.Length > 0) SetTimer();
    }

    static void SetTimer()
    {
        if (Timer.Read(ProfileStorage.discountsTimer) is not { } start)
        {
            start = new(Stage.Current.Clock.Now);
            ProfileStorage.discountsTimer = JsonUtil.Serialize(start, JsonUtil.SerializerMode.Fast);
            DataStorage.Save(false);
        }

        // A start time in the future means that the clock was set ahead.
        var pause = config.Pause * SECONDS_IN_HOUR;
        tweenTimer?.Stop();
        tweenTimer = Motions.After((float)Math.Clamp(Math.Floor(pause - start.secondsPassedNow), 0, pause), TimerCompleteHandler);
    }

    static void TimerCompleteHandler()
    {
        ProfileStorage.discountsTimer = "";
        Store(0, config.Count);
        onDiscountChanged.Raise();
    }

    static void Store(int index, int count)
    {
        ProfileStorage.discountsIndex = currentDiscountIdx = index;
        ProfileStorage.discountsCount = currentDiscountsCount = count;
        DataStorage.Save(false);
    }
}
