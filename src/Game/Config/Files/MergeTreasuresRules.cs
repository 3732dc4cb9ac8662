/*
 * Follows the references of an activity file downwards: from variants to task sets, from tasks to
 * reward pools, and from rewards to what the pack knows. The public method makes one pass for each
 * step and puts the id of the variant, set or pool before the fault. A broken reference is
 * reported where it is made, and the later passes still run.
 */
using Kestova.Game.Activities;
using Kestova.Game.Economy;

namespace Kestova.Game.Config;

/// <summary>Validates that each built-in treasure hunt has tasks, and that each task pays at every level.</summary>
static class MergeTreasuresRules
{
    public static IEnumerable<string> FaultsOf(ActivityFile file, ResourcesPack pack)
    {
        foreach (var variant in file.variants.Where(variant => !file.taskSets.ContainsKey(variant.taskSet)))
        {
            yield return $"{variant.variantID} names the tasks '{variant.taskSet}', which don't exist";
        }

        foreach (var (id, set) in file.taskSets)
        {
            // Several tasks can share a fault with the same text, so three tasks without a score
            // give one message.
            foreach (var fault in FaultsOf(set, file).Distinct()) yield return $"{id} {fault}";
        }

        foreach (var (id, pool) in file.rewardPools)
        {
            foreach (var fault in FaultsOf(MTRewardPool.From(id, pool), pack)) yield return $"{id} {fault}";
        }
    }

    static IEnumerable<string> FaultsOf(RemoteMTTasks set, ActivityFile file)
    {
        if (set.tasks.Length == 0) yield return "has no tasks";
        if (set.grandPrizeRandomChestId.Length == 0) yield return "has no chest as its grand prize";
        foreach (var (index, task) in set.tasks.Index())
        {
            // Each entry of the pool is compared with this. Of three tasks, only index 2 is the
            // last: its pool may hold nothing but the grand prize, and the others must not hold it
            // at all. A pool shared by the last task and an earlier one therefore fails.
            var isLast = index == set.tasks.Length - 1;
            if (task.score < 1) yield return "has a task that needs no tickets";
            if (!file.rewardPools.TryGetValue(task.pool, out var pool))
            {
                yield return $"names the pool '{task.pool}', which doesn't exist";
            }
            else if (pool.Any(entry => entry.reward.s == ItemPack.GRAND_PRIZE != isLast))
            {
                yield return "must give the grand prize in its last task, and only there";
            }
        }
    }

    static IEnumerable<string> FaultsOf(MTRewardPool pool, ResourcesPack pack)
    {
        foreach (var reward in pool.rewards.Select(static reward => reward.Pack))
        {
            if (reward.s != ItemPack.GRAND_PRIZE && !ActivityRules.IsKnown(reward, pack)) yield return $"gives '{reward.s}', which is no reward";
        }

        // A gap can only begin at the first level or where a reward ends.
        var gaps = pool.rewards.Select(static reward => reward.disableSinceLevel).Prepend(1).Distinct()
            .Where(level => level > 0 && !pool.rewards.Any(reward => reward.IsOfferedAt(level)));
        // Names the levels where gaps begin, not each level within them. An empty pool is caught
        // here too, through the prepended level 1.
        foreach (var level in gaps) yield return $"has no reward for level {level}";
    }
}
