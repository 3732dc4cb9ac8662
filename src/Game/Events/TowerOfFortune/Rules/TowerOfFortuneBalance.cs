/*
 * Turns balance data into the dishes of a run. The constructor reads the built-in file and then
 * the remote config into two tables, categories and variants; GenerateNewRounds picks a variant
 * and draws one reward for each category id of its rounds. A null reward stands for a fish bone
 * throughout. Chance enters twice: Draw chooses within a category, and the shuffle decides which
 * dish gets the result.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>Decides what the dishes of a run hold.</summary>
public sealed class TowerOfFortuneBalance
{
    const string BuiltInFile = "tower-of-fortune.json";

    readonly Dictionary<string, List<Dish>> categories = [];
    /// <summary>
    /// Ordered, because an unknown balance name falls back to the first entry. Replacing an entry
    /// keeps its place, and new remote ones come after the built-in ones.
    /// </summary>
    readonly OrderedDictionary<string, List<TofRoundData>> variants = [];

    /// <summary>A remote variant or category replaces the built-in one of the same name.</summary>
    public TowerOfFortuneBalance(TofBalanceDataRemoteConfig? remoteConfig)
    {
        var builtIn = File.ReadAllText(Path.Combine(Stage.Current.Folders.Content, BuiltInFile));
        Apply(JsonUtil.Deserialize<TofBalanceDataRemoteConfig>(builtIn, JsonUtil.SerializerMode.Default));
        Apply(remoteConfig);
    }

    /// <summary>The kinds of reward that a dish can hold, in the order in which they are listed.</summary>
    public static IReadOnlyList<RewardType> SortPriorities { get; } =
        [RewardType.Gems, RewardType.Coins, RewardType.Energy, RewardType.Item, RewardType.EndlessEnergy, RewardType.EventToken];

    /// <summary>
    /// Each call draws anew, so the result has to be kept for the whole run.
    /// </summary>
    public List<TowerOfFortuneRound> GenerateNewRounds(string balanceId)
    {
        if (!variants.TryGetValue(balanceId, out var rounds))
        {
            Log.Error($"Cant find {balanceId} ToF rolls balance. Will use default one");
            rounds = variants.GetAt(0).Value;
        }
        return rounds.ConvertAll(GenerateRound);
    }

    void Apply(TofBalanceDataRemoteConfig? config)
    {
        if (config is null) return;
        // The pattern matches only a list with at least one round, so a config without rounds can
        // still bring categories and adds no empty variant.
        if (config.rounds is [_, ..] rounds) variants[config.balanceName] = rounds;
        foreach (var category in config.rewardCategories) categories[category.id] = [.. category.rewards.Select(ReadDish).OfType<Dish>()];
    }

    static Dish? ReadDish(TofRewardData data)
    {
        var type = Enum.TryParse<RewardType>(data.type, out var parsed) ? parsed : RewardType.Coins;
        // A number parses even when it names no reward type, so this catches those too. Kinds that
        // aren't in the list must stay out because State.GetCurrentRewards goes through the same
        // list and would pass over such a prize.
        if (!SortPriorities.Contains(type))
        {
            Log.Error($"[TowerOfFortuneBalance] A dish can't hold a reward of the type {type}, so it is left out.");
            return null;
        }
        if (string.IsNullOrEmpty(data.itemCode)) return new(data, type, null);
        var item = ResourcesPack.instance.GetItemObjectByCode(data.itemCode);
        if (item is null) Log.Error($"[TowerOfFortuneBalance] Item not found for code: {data.itemCode}");
        return new(data, type, item?.currentItemData);
    }

    TowerOfFortuneRound GenerateRound(TofRoundData round)
    {
        // Three ids with prizes and one that names no category give three rewards and a null, so
        // onlyWinItems is false.
        var rewards = round.GetCategoryIds().Select(Draw).ToList();
        rewards.Shuffle();
        return new() { generatedRewards = rewards, onlyWinItems = !rewards.Contains(null) };
    }

    Reward? Draw(string? categoryId)
    {
        var offered = categories.GetValueOrDefault(categoryId ?? "", [])
            .FindAll(static dish => dish.Data.IsOfferedAt(ProfileStorage.numLevels));
        // This also happens when the category exists but offers nothing at the player's level: if
        // its only reward starts at level 10, the dish is a fish bone at level 5.
        if (offered.Count == 0) return null;
        var (data, type, item) = offered[Stage.Current.RandomSource.Range(0, offered.Count)];
        // Rewards without an item still get a chain name and the order 0, so the chain name is
        // never empty.
        var chain = item?.ChainName is { Length: > 0 } name ? name : nameof(ChainType.fridge);
        return new() { type = type, chainName = chain, order = item?.Order ?? 0, count = data.amount };
    }

    sealed record Dish(TofRewardData Data, RewardType Type, ItemData? Item);
}
