using Kestova.Game.Config;

namespace Kestova.Game.Economy;

/// <summary>Draws the contents of a random chest.</summary>
public static class RandomChestRewardsCalculator
{
    /// <summary>One pack for each line of the chest, in their order. A line without amounts gives none of its item.</summary>
    public static List<ItemPack> CalculateRewards(RandomChestConfig? config) =>
        config?.content.ConvertAll(
            static line => new ItemPack(line.item.s, CalculateItemAmount(line.dropChance, Stage.Current.RandomSource.Value))) ?? [];

    /// <summary>
    /// The contents of a chest, to be granted instead of it where its screen shouldn't open. A chest that the pool doesn't know stays whole,
    /// and is kept until it does.
    /// </summary>
    public static List<ItemPack> DrawContents(string chestId) =>
        ResourcesPack.randomChestsPoolConfig?.GetConfigById(chestId) is { } config ? CalculateRewards(config) : [new(chestId, 1)];

    /// <param name="roll">From 0 to 1.</param>
    internal static int CalculateItemAmount(List<RandomChestConfig.Amount> chances, float roll)
    {
        var total = chances.Sum(static chance => (double)chance.weight);
        var reached = 0.0;
        foreach (var chance in chances)
        {
            reached += chance.weight;
            if (chance.weight > 0 && roll <= reached / total) return chance.amount;
        }

        Log.Error(new InfoException("Suitable weight not found."));
        return chances.FirstOrDefault()?.amount ?? 0;
    }
}
