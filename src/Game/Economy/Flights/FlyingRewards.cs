/*
 * Offers two ways to launch rewards from a node. Fly only animates: it reports no landing and
 * updates no counter. FlyPaid gives each reward a landing callback that refreshes its currency's
 * counter, and counts the callbacks down until all are in.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Flies a set of rewards to their destinations: currencies to their counters, items to the rewards box.</summary>
public static class FlyingRewards
{
    const int MaxIcons = 5, MaxPaidIcons = 10;
    const float Delay = 0.1f;

    /// <param name="start">The node they start from.</param>
    public static void Fly(Node start, int experience, IEnumerable<ItemPack> packs)
    {
        if (experience > 0) FlyCurrency(start, ConsumableType.experience, experience);
        foreach (var pack in packs)
        {
            if (TypeOf(pack) is { } currency)
            {
                FlyCurrency(start, currency, pack.amount);
            }
            else if (RewardsBox.FlyToBox is { } box)
            {
                // Items are skipped when there is no box to fly to.
                pack.GetRewardSprite(sprite => FlyingItem.CreateAndFlyCanvas(start, box, sprite, Delay, 1, null));
            }
        }
    }

    /// <summary>Shows rewards that were paid silently: each counter is updated when its icons land.</summary>
    /// <param name="landed">Called when all have arrived; at once if nothing of them can be seen flying.</param>
    public static void FlyPaid(Node start, IReadOnlyList<ChestClaimPopupReward> rewards, EnumCurrencySourceType source, Action landed)
    {
        // The extra one is released after the loop, so landed can't run while rewards are still
        // being launched. Two rewards start at 3: if both finish at once, 1 is left and the last
        // Land brings it to 0. An empty list goes from 1 to 0 directly.
        var flying = rewards.Count + 1;
        foreach (var reward in rewards) FlyPaid(start, reward, source, Land);
        Land();

        void Land()
        {
            if (--flying == 0) landed();
        }
    }

    static void FlyPaid(Node start, ChestClaimPopupReward reward, EnumCurrencySourceType source, Action landed)
    {
        var currencies = CurrencyManager.instance;
        switch (reward.kind)
        {
            case RewardType.Coins:
                Fly(ConsumableType.coins, reward.amount, currencies.coinsSystem.UpdateAfterSilentAddition);
                break;
            case RewardType.Gems:
                Fly(ConsumableType.gems, reward.amount, currencies.gemsSystem.UpdateAfterSilentAddition);
                break;
            case RewardType.Energy:
                // Sends the stored total, not the amount gained.
                Fly(ConsumableType.energy, reward.amount, () => currencies.energySystem.SendUpdateEvent(ProfileStorage.numEnergy));
                break;
            case RewardType.EndlessEnergy:
                // One icon flies whatever the amount, which goes to the update event instead.
                Fly(ConsumableType.endlessEnergy, 1, () => currencies.endlessEnergySystem.SendUpdateEvent(reward.amount));
                break;
            // Without a box the guard fails and the item falls to the default case, which counts
            // it as landed at once so that the countdown still finishes.
            case RewardType.Item when RewardsBox.FlyToBox is { } box:
                FlyingItem.CreateAndFlyCanvas(start, box, reward.image, 0, 1, landed);
                break;
            default:
                landed();
                break;
        }

        void Fly(ConsumableType type, int count, Action update)
        {
            // FlyingCurrency hands the same callback to the counter and to each additional target,
            // so it may be called several times for one reward. Only the first call may count, or
            // the countdown would reach zero too early.
            var land = new OnceInvokedActionCommand(() =>
            {
                Log.Guard(update, reward);
                landed();
            });
            // An amount of 250 flies 10 icons, and 0 still flies one.
            FlyingCurrency.CreateAndFlyCanvas(type, start.WorldCenter, null, 0, Math.Clamp(count, 1, MaxPaidIcons), land.Execute, source);
        }
    }

    static void FlyCurrency(Node start, ConsumableType type, int amount) =>
        FlyingCurrency.CreateAndFlyCanvas(
            type, start.WorldCenter, null, Delay, Math.Min(amount, MaxIcons), null, EnumCurrencySourceType.Unknown);

    /// <summary>
    /// Null means that the pack isn't one of these currencies, and Fly then treats it as an item
    /// for the box.
    /// </summary>
    static ConsumableType? TypeOf(ItemPack pack) => pack.GetRewardObject().type switch
    {
        RewardType.Coins => ConsumableType.coins,
        RewardType.Gems => ConsumableType.gems,
        RewardType.Energy => ConsumableType.energy,
        RewardType.EndlessEnergy => ConsumableType.endlessEnergy,
        _ => null,
    };
}
