using Kestova.Game.Config;

namespace Kestova.Game.Economy;

/// <summary>
/// Keeps the random chests that the player has won in a stored queue, and opens them one after the other on the chest screen.
/// Those that are left at the next start are opened without it.
/// </summary>
public sealed class RandomChestRewardController(ChestClaimPopup chestClaimPopup) : Component
{
    public const string SIGNAL_IAP_REWARDS_CLOSED = "iap_rewards_closed";
    public const string SIGNAL_REWARDS_PROCESSED = RewardDistributor.SIGNAL_REWARDS_PROCESSED;
    public const string SIGNAL_APPLICATION_STARTED = "application_started";

    /// <summary>Sent when the chest screen closes, or chests are handed over, and none is left to open.</summary>
    public const string SIGNAL_ALL_CHESTS_OPENED = "all_chests_opened";

    public const string REWARD_KEY = "RandomChestRewardController.queue";

    static List<ChestData> Queue => StoredList.Read<ChestData>(REWARD_KEY);

    /// <summary>Queues chests. They open when the chest screen next closes, or at <see cref="SIGNAL_REWARDS_PROCESSED"/>.</summary>
    public static void ProcessRandomChest(string chestId, int count, RewardOrigin origin)
    {
        var opening = new ChestData(chestId, origin.pathCustom, origin.source, origin.sourceType, origin.activityVariant);
        StoredList.Write(REWARD_KEY, [.. Queue, .. Enumerable.Repeat(opening, Math.Max(0, count))]);
    }

    /// <summary>Draws the contents, pays them and shows the chest.</summary>
    /// <param name="markClaimed">Stores that the chest is taken, in the same write as its contents.</param>
    public void ClaimRandomChestWithAnimation(
        RandomChestConfig config, RewardOrigin origin, Action? markClaimed, Action? hideCallback = null) =>
        Show(ChestClaimType.RandomChest, config, origin, markClaimed, hideCallback);

    /// <inheritdoc cref="ClaimRandomChestWithAnimation"/>
    public void ClaimGrandPrizeWithAnimation(
        RandomChestConfig config, RewardOrigin origin, Action? markClaimed, Action? hideCallback = null) =>
        Show(ChestClaimType.GrandPrize, config, origin, markClaimed, hideCallback);

    /// <param name="animateBar">Whether the counters show the gain at once.</param>
    public static void ClaimRandomChestWithoutAnimation(
        RandomChestConfig config, bool animateBar, RewardOrigin origin, Action? markClaimed = null) =>
        RewardDistributor.Pay(RandomChestRewardsCalculator.CalculateRewards(config), origin, markClaimed, silent: !animateBar);

    protected override void Created()
    {
        chestClaimPopup.processRandomChest += ProcessRow;
        Dispatcher.Subscribe(SIGNAL_IAP_REWARDS_CLOSED, OpenNext);
        Dispatcher.Subscribe(SIGNAL_REWARDS_PROCESSED, OpenNext);
        Dispatcher.Subscribe(SIGNAL_APPLICATION_STARTED, OpenAllUnseen);
        RewardDistributor.Register(RewardType.RandomChest, static (pack, origin) =>
        {
            ProcessRandomChest(pack.s, pack.x, origin);
            return true;
        });
    }

    protected override void Destroyed()
    {
        Dispatcher.Unsubscribe(SIGNAL_IAP_REWARDS_CLOSED, OpenNext);
        Dispatcher.Unsubscribe(SIGNAL_REWARDS_PROCESSED, OpenNext);
        Dispatcher.Unsubscribe(SIGNAL_APPLICATION_STARTED, OpenAllUnseen);
    }

    static void ProcessRow(ChestClaimPopupReward row, EnumCurrencySourceDataContainer source, string iap) =>
        ProcessRandomChest(row.id, row.amount, new(source.sourceType, source.source) { pathCustom = iap });

    /// <summary>While the screen is busy, its closing leads here again.</summary>
    void OpenNext(string signal)
    {
        if (chestClaimPopup.IsBusy) return;
        if (FindNext() is var (config, origin)) ClaimRandomChestWithAnimation(config, origin, Dequeue);
        else Dispatcher.SendSignal(SIGNAL_ALL_CHESTS_OPENED);
    }

    /// <summary>Chests that come out of these wait for the next occasion, so that one that holds itself can't hang the start.</summary>
    void OpenAllUnseen(string signal)
    {
        for (var left = Queue.Count; left > 0 && FindNext() is var (config, origin); left--)
        {
            ClaimRandomChestWithoutAnimation(config, animateBar: true, origin, Dequeue);
        }
    }

    /// <summary>The first chest that the pool knows. Those before it are kept by the distributor until the pool has them again.</summary>
    static (RandomChestConfig Config, RewardOrigin Origin)? FindNext()
    {
        while (Queue is [var next, ..])
        {
            var isBought = next.sourceType is EnumCurrencySourceType.ConfigurableOffer;

            // A custom source needs a name in the reports.
            var name = isBought || next.source is EnumCurrencySource.Custom ? next.iap is "" ? next.id : next.iap : "";
            var origin = new RewardOrigin(next.sourceType, next.source) { isFromIap = isBought, pathCustom = name, activityVariant = next.variant };
            if (ResourcesPack.randomChestsPoolConfig?.GetConfigById(next.id) is { } config) return (config, origin);
            Log.Error($"Random chest config with id {next.id} not found!");
            RewardDistributor.GrantSilently([new(next.id, 1)], origin, Dequeue);
        }

        return null;
    }

    static void Dequeue() => StoredList.Write(REWARD_KEY, Queue[1..]);

    void Show(ChestClaimType type, RandomChestConfig config, RewardOrigin origin, Action? markClaimed, Action? hideCallback) =>
        chestClaimPopup.Give(type, RandomChestRewardsCalculator.CalculateRewards(config), origin, markClaimed, hideCallback, config.id);

    /// <summary>One chest that waits to be opened.</summary>
    /// <param name="iap">The purchase or offer that gave it, if any did.</param>
    /// <param name="variant">Of the activity that gave it, if one did.</param>
    sealed record ChestData(string id, string iap, EnumCurrencySource source, EnumCurrencySourceType sourceType, string variant = "");
}
