using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>
/// The rewards of activities: the built-in ones, the remote ones, and the balance that each activity variant is bound to. A
/// variant is bound once; a refused change has no effect.
/// </summary>
public sealed class ActivitiesRewardsBalance
{
    const string SJ_ACTUAL_GENERAL_REWARDS_ID = "sj_version2_phase1_default";
    const string SJ_ACTUAL_SPECIAL_REWARDS_ID = "sj_special";

    readonly Dictionary<string, ActivitiesRewardsContainer> remoteReplacementRewards = [];
    readonly Dictionary<string, MTTasksConfig> remoteReplacementRewardsMT = [];
    readonly Dictionary<string, string> rewardsConfigByVariantID = [];
    readonly Dictionary<string, MTRewardPool> remoteRewardPoolsMT = [];

    /// <summary>The sets that the content must have: for ordinary side jobs, and for those of holidays.</summary>
    public static string[] ActualRewardsIds => [SJ_ACTUAL_GENERAL_REWARDS_ID, SJ_ACTUAL_SPECIAL_REWARDS_ID];

    /// <summary>Rewards of side jobs that a balance may choose.</summary>
    public IReadOnlyList<ActivitiesRewardsContainer> SJReplacementRewards { get; init; } = [];

    /// <summary>The default side job rewards, used when no balance overrides them.</summary>
    public IReadOnlyList<ActivitiesRewardsContainer> SJActualRewards { get; init; } = [];

    public IReadOnlyList<MTTasksConfig> replacementRewardsMT { get; init; } = [];

    public IReadOnlyList<MTTasksConfig> actualRewardsMT { get; init; } = [];

    public IReadOnlyList<MTRewardPool> builtInRewardPoolsMT { get; init; } = [];

    /// <summary>The built-in side job rewards with remote replacements applied.</summary>
    public IReadOnlyList<ActivitiesRewardsContainer> runtimeSJReplacementRewards { get => field ?? SJReplacementRewards; private set; }

    public IReadOnlyList<ActivitiesRewardsContainer> runtimeSJActualRewards { get => field ?? SJActualRewards; private set; }

    /// <summary>Replaces built-in side job rewards with the remote ones that have the same ids.</summary>
    public void InitSidejobRewards()
    {
        List<ActivitiesRewardsContainer> replacement = [.. SJReplacementRewards], actual = [.. SJActualRewards];
        foreach (var (balanceId, rewards) in SidejobRewardsRemoteConfig.GetConfig() ?? [])
        {
            ReportIneligible(balanceId, rewards);
            var container = new ActivitiesRewardsContainer(balanceId, rewards);
            if (Replace(replacement, container) || Replace(actual, container)) continue;
            actual.Add(container);
            Log.Error(new InfoException($"Unexisting sj reward container {balanceId}"));
        }

        (runtimeSJReplacementRewards, runtimeSJActualRewards) = (replacement, actual);
    }

    /// <summary>Binds a variant to remote rewards.</summary>
    public bool AddRewardsOverride(string balanceId, string variantId, RemoteActivitiesRewards rewards, out string errorMessage)
    {
        if (IsBound(variantId, out errorMessage)) return false;
        if (remoteReplacementRewards.ContainsKey(balanceId)) return Refuse($"{nameof(remoteReplacementRewards)} already has {balanceId}", out errorMessage);
        remoteReplacementRewards.Add(balanceId, new(balanceId, rewards));
        rewardsConfigByVariantID.Add(variantId, balanceId);
        return true;
    }

    /// <summary>Binds a variant to built-in rewards.</summary>
    public bool AddRewardsOverride(string balanceId, string variantId, out string errorMessage)
    {
        if (IsBound(variantId, out errorMessage)) return false;
        if (!HasBuiltIn(balanceId)) return Refuse($"No builtin rewards found for balance ID {balanceId}", out errorMessage);
        rewardsConfigByVariantID.Add(variantId, balanceId);
        return true;
    }

    /// <summary>Binds a variant of the treasure hunt to built-in tasks.</summary>
    public bool TryOverrideRewardsBalanceMT(string balanceId, string variantId, out string errorMessage)
    {
        if (IsBound(variantId, out errorMessage)) return false;
        if (!HasBuiltIn(balanceId) && !actualRewardsMT.Concat(replacementRewardsMT).Any(tasks => tasks.configID == balanceId))
            return Refuse($"No builtin rewards for balance ID {balanceId}", out errorMessage);
        rewardsConfigByVariantID.Add(variantId, balanceId);
        return true;
    }

    /// <summary>Binds a treasure hunt variant to remote tasks. The reward pools that they name must exist.</summary>
    public bool AddRewardsOverrideMT(string balanceId, string variantId, RemoteMTTasks remoteTasks, out string errorMessage)
    {
        if (IsBound(variantId, out errorMessage)) return false;
        if (remoteReplacementRewardsMT.ContainsKey(balanceId)) return Refuse($"{nameof(remoteReplacementRewardsMT)} already has {balanceId}", out errorMessage);
        var tasks = new List<MTTask>();
        foreach (var milestone in remoteTasks.tasks)
        {
            if (PoolOf(milestone.pool) is not { } pool) return Refuse($"No reward pool found for ID {milestone.pool}", out errorMessage);
            tasks.Add(new([new(milestone.score, pool)]));
        }

        remoteReplacementRewardsMT.Add(balanceId, new(balanceId, tasks, remoteTasks.grandPrizeRandomChestId));
        rewardsConfigByVariantID.Add(variantId, balanceId);
        return true;
    }

    /// <summary>Adds rewards that the tasks of treasure hunts may name.</summary>
    public bool SetRemoteMTRewardsPool(string poolId, IReadOnlyList<RemoteMTReward> pool, out string errorMessage)
    {
        errorMessage = "";
        if (remoteRewardPoolsMT.ContainsKey(poolId)) return Refuse($"Reward pool already exists: {poolId}", out errorMessage);
        foreach (var remote in pool)
        {
            if (!remote.reward.TryGetRewardType(out _)) return Refuse($"Invalid reward for {remote.reward.s} in pool {poolId}", out errorMessage);
        }

        remoteRewardPoolsMT.Add(poolId, MTRewardPool.From(poolId, pool));
        return true;
    }

    public void ResetRemoteMTRewardsPool() => remoteRewardPoolsMT.Clear();

    /// <summary>Unbinds a variant and removes its remote rewards.</summary>
    public void ResetRewardsOverride(string variantId)
    {
        if (!rewardsConfigByVariantID.Remove(variantId, out var balanceId)) return;
        remoteReplacementRewards.Remove(balanceId);
        remoteReplacementRewardsMT.Remove(balanceId);
    }

    /// <summary>The balance that a variant is bound to; empty for none.</summary>
    public string GetRewardsID(string variantID) =>
        rewardsConfigByVariantID.GetValueOrDefault(variantID)
        ?? BalanceDocuments.LegacyRewards.Read()?.values.FirstOrDefault(entry => entry.variant_id == variantID)?.rewards_id
        ?? "";

    /// <summary>The remote rewards that a side job or workshop is bound to, if any.</summary>
    public ActivitiesRewardsContainer? GetRemoteRewards(string variantID) => remoteReplacementRewards.GetValueOrDefault(GetRewardsID(variantID));

    /// <summary>The set that the variant is bound to, or else the one for its kind of field.</summary>
    public ActivitiesRewardsContainer? GetSidejobRewards(string variantID, FieldGroup field)
    {
        var builtIn = runtimeSJReplacementRewards.Concat(runtimeSJActualRewards);
        return GetRemoteRewards(variantID)
            ?? Find(GetRewardsID(variantID))
            ?? Find(field.IsHolidaySidejob ? SJ_ACTUAL_SPECIAL_REWARDS_ID : SJ_ACTUAL_GENERAL_REWARDS_ID);

        ActivitiesRewardsContainer? Find(string id) => builtIn.FirstOrDefault(container => container.rewardsID == id);
    }

    /// <summary>The tasks that a treasure hunt is bound to, or else its own built-in ones, or else the first of those.</summary>
    public MTTasksConfig? GetRewardsMt(string variantID, string builtInId = "")
    {
        var id = GetRewardsID(variantID);
        return remoteReplacementRewardsMT.GetValueOrDefault(id)
            ?? replacementRewardsMT.Concat(actualRewardsMT).FirstOrDefault(tasks => tasks.configID == id)
            ?? actualRewardsMT.FirstOrDefault(tasks => tasks.configID == builtInId)
            ?? actualRewardsMT.ElementAtOrDefault(0);
    }

    static bool Replace(List<ActivitiesRewardsContainer> containers, ActivitiesRewardsContainer container)
    {
        var index = containers.FindIndex(known => known.rewardsID == container.rewardsID);
        if (index < 0) return false;
        containers[index] = container;
        return true;
    }

    static void ReportIneligible(string balanceId, RemoteActivitiesRewards rewards)
    {
        foreach (var (pool, episodes) in rewards.winRewards.Index())
        {
            foreach (var (episode, item) in Ineligible(episodes))
                Report($"Invalid item '{item}' in win rewards for balance '{balanceId}', pool {pool}, episode {episode}");
        }

        foreach (var (episode, item) in Ineligible(rewards.loseRewards))
            Report($"Invalid item '{item}' in lose rewards for balance '{balanceId}', episode {episode}");
    }

    static IEnumerable<(int Episode, ItemPack Item)> Ineligible(ItemPack[][] episodes) =>
        from episode in episodes.Index()
        from item in episode.Item
        where !item.CheckIfEligible()
        select (episode.Index, item);

    static bool Refuse(string reason, out string errorMessage)
    {
        errorMessage = reason;
        Report(reason);
        return false;
    }

    static void Report(string problem) => Log.Error($"[{nameof(ActivitiesRewardsBalance)}] {problem}");

    bool IsBound(string variantId, out string errorMessage)
    {
        errorMessage = "";
        if (!rewardsConfigByVariantID.ContainsKey(variantId)) return false;
        Refuse($"{nameof(rewardsConfigByVariantID)} already has {variantId}", out errorMessage);
        return true;
    }

    bool HasBuiltIn(string balanceId) => SJReplacementRewards.Concat(SJActualRewards).Any(container => container.rewardsID == balanceId);

    MTRewardPool? PoolOf(string id) => remoteRewardPoolsMT.GetValueOrDefault(id) ?? builtInRewardPoolsMT.FirstOrDefault(pool => pool.name == id);
}
