namespace Kestova.Game.Economy;

/// <summary>
/// The way in which features give item packs to the player; <see cref="ChestClaimPopup.Give"/> adds the chest screen to it.
/// A reward is paid at once, in the same write to the disk as the mark that it was claimed, and animations only show it afterwards.
/// So a game that is killed at any moment has both or neither. What can't be paid now is logged and stored until it can.
/// </summary>
public static class RewardDistributor
{
    /// <summary>Sent when granted rewards have been shown, so that the chests among them may open.</summary>
    public const string SIGNAL_REWARDS_PROCESSED = "random_chest_rewards_processed";

    const string KeptKey = "RewardDistributor.kept";

    static readonly Dictionary<RewardType, RewardPayer> payers = [];

    /// <summary>The rewards that wait for somebody who can pay them, the oldest first.</summary>
    public static IReadOnlyList<KeptReward> Kept => StoredList.Read<KeptReward>(KeptKey);

    /// <summary>Names who pays a kind of reward that belongs to a feature, and hands over what has waited for it.</summary>
    public static void Register(RewardType kind, RewardPayer payer)
    {
        payers[kind] = payer;
        PayKept();
    }

    /// <summary>Pays, and updates the counters at once.</summary>
    /// <param name="markClaimed">Stores that the reward is taken: sets the flag, spends the stars, consumes the purchase.</param>
    public static void Grant(IEnumerable<ItemPack> packs, RewardOrigin origin, Action? markClaimed = null)
    {
        if (Pay(packs, origin, markClaimed, silent: false).Exists(IsChest)) Dispatcher.SendSignal(SIGNAL_REWARDS_PROCESSED);
    }

    /// <summary>Pays, and lets the rewards fly from a node to their counters.</summary>
    /// <param name="landed">Called when the last of them has arrived.</param>
    public static void GrantWithFlight(
        IEnumerable<ItemPack> packs, RewardOrigin origin, Node from, Action? markClaimed = null, Action? landed = null)
    {
        var paid = Pay(packs, origin, markClaimed, silent: true);
        Log.Guard(() => FlyingRewards.FlyPaid(from, paid.ConvertItemPackListToChestsItems(), origin.sourceType, Land), nameof(FlyingRewards));

        void Land()
        {
            if (paid.Exists(IsChest)) Dispatcher.SendSignal(SIGNAL_REWARDS_PROCESSED);
            landed?.Invoke();
        }
    }

    /// <summary>Pays without updating the counters, for a caller that shows the rewards itself.</summary>
    public static void GrantSilently(IEnumerable<ItemPack> packs, RewardOrigin origin, Action? markClaimed = null) =>
        Pay(packs, origin, markClaimed, silent: true);

    /// <summary>Tries the waiting rewards again. Call it when a kind that was refused has become payable.</summary>
    public static void PayKept()
    {
        if (Kept is not [_, ..] waiting) return;
        StoredList.Write<KeptReward>(KeptKey, []);
        foreach (var reward in waiting)
        {
            using var payment = PaymentLog.Begin(reward.origin with { cause = $"owed for {reward.origin.cause}".TrimEnd() });
            if (!TryPay(reward.pack, reward.origin, silent: false)) Keep(reward);
        }
    }

    public static void ResetAll() => payers.Clear();

    /// <summary>Returns the packs that were paid. Nothing is paid if the mark throws.</summary>
    internal static List<ItemPack> Pay(IEnumerable<ItemPack> packs, RewardOrigin origin, Action? markClaimed, bool silent)
    {
        var owed = packs.Where(static pack => pack is { x: > 0 }).Select(Limit).ToList();
        var paid = new List<ItemPack>();
        using var payment = PaymentLog.Begin(origin);
        markClaimed?.Invoke();
        foreach (var pack in owed)
        {
            if (TryPay(pack, origin, silent)) paid.Add(pack);
            else ReportAndKeep(new(pack, origin));
        }

        // What the player has been given shouldn't wait for the next write.
        DataStorage.Save(true);
        return paid;
    }

    /// <summary>Items and chests are given one by one, and a letter may name any amount.</summary>
    static ItemPack Limit(ItemPack pack) => pack.x <= Amounts.MaxItems || pack.IsItCurrency() ? pack : new(pack.s, Amounts.MaxItems);

    static bool TryPay(ItemPack pack, RewardOrigin origin, bool silent)
    {
        try
        {
            if (!payers.TryGetValue(pack.Kind, out var payer)) return TryPayBuiltIn(pack, origin, silent);
            if (!payer(pack, origin)) return false;
            PaymentLog.Add($"{pack.s} +{pack.x}", origin);
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"Paying {pack.x} of '{pack.s}' failed.", exception);
            return false;
        }
    }

    static bool TryPayBuiltIn(ItemPack pack, RewardOrigin origin, bool silent)
    {
        var (currencies, (type, source)) = (CurrencyManager.instance, origin);
        switch (pack.Kind)
        {
            case RewardType.Coins:
                currencies.coinsSystem.AddCoins(
                    pack.x, type, source, origin.pathCustom, silent, origin.isFromIap, origin.activityVariant, origin.wsMilestone);
                return true;
            case RewardType.Gems:
                currencies.gemsSystem.AddGems(
                    pack.x, type, source, origin.pathCustom, silent, origin.isFromIap, origin.activityVariant, origin.wsMilestone);
                return true;
            case RewardType.Energy:
                currencies.energySystem.AddEnergy(pack.x, type, source, origin.pathCustom,
                    silent: silent, isFromAds: origin.isFromAds, isFromIap: origin.isFromIap,
                    activityVariant: origin.activityVariant, wsMilestone: origin.wsMilestone);
                return true;
            case RewardType.EndlessEnergy:
                currencies.endlessEnergySystem.AddSeconds(pack.x, silent);
                return true;
            case RewardType.EventToken when EventTokenDistributionController.isEventAvailable:
                currencies.eventTokenSystem.AddEventTokens(pack.x, origin.tokenSource);
                return true;
            case RewardType.Item when pack.GetItemObject()?.currentItemData is { } item:
                RewardsBox.AddRewardItem(item.ChainName, item.Order, item.fieldGroup, amount: pack.x);
                return true;
            default:
                return false;
        }
    }

    /// <summary>A known kind only waits for its feature; an unknown code is a fault in the content.</summary>
    static void ReportAndKeep(KeptReward reward)
    {
        var isUnknown = reward.pack.Kind is RewardType.Unknown;
        if (isUnknown) Log.Error($"{reward.pack.x} of '{reward.pack.s}' from {reward.origin.sourceType} can't be paid now. The reward is kept.");
        PaymentLog.Add($"{reward.pack.s} {reward.pack.x} owed until {(isUnknown ? "the game knows it" : "its feature can pay it")}", reward.origin);
        Keep(reward);
    }

    static void Keep(KeptReward reward) => StoredList.Write(KeptKey, [.. Kept, reward]);

    static bool IsChest(ItemPack pack) => pack.Kind is RewardType.RandomChest or RewardType.AlbumChest;
}

/// <summary>
/// Stores a reward as the player's, and returns false if it can't now. It may throw only before it has stored anything, since the reward is
/// then paid again. Any screen for it has to wait for its turn.
/// </summary>
public delegate bool RewardPayer(ItemPack pack, RewardOrigin origin);

public sealed record KeptReward(ItemPack pack, RewardOrigin origin);
