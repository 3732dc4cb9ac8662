using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Flies a set of rewards to their destinations: currencies to their counters, items to the rewards box.</summary>
public static class FlyingRewards
{
    const int MostIcons = 5;
    const float Delay = 0.1f;

    /// <param name="start">The node they start from.</param>
    public static void Fly(Node start, int experience, IEnumerable<ItemPack> packs)
    {
        if (experience > 0) FlyCurrency(start, ConsumableType.experience, experience);
        foreach (var pack in packs)
        {
            if (TypeOf(pack) is { } currency) FlyCurrency(start, currency, pack.amount);
            else if (RewardsBox.FlyToBox is { } box) pack.GetRewardSprite(sprite => FlyingItem.CreateAndFlyCanvas(start, box, sprite, Delay, 1, null));
        }
    }

    static void FlyCurrency(Node start, ConsumableType type, int amount) =>
        FlyingCurrency.CreateAndFlyCanvas(type, start.WorldCenter, null, Delay, Math.Min(amount, MostIcons), null, EnumCurrencySourceType.Unknown);

    static ConsumableType? TypeOf(ItemPack pack) => pack.GetRewardObject().type switch
    {
        RewardType.Coins => ConsumableType.coins,
        RewardType.Gems => ConsumableType.gems,
        RewardType.Energy => ConsumableType.energy,
        RewardType.EndlessEnergy => ConsumableType.endlessEnergy,
        _ => null,
    };
}
