/*
 * Turns the levels completed in the workshop saved under the empty id into item packs, passes them
 * to the callback and deletes that save. The save marks the compensation as still due: without it
 * nothing is sent, and while no rewards are found it stays for a later call.
 */
using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Workshops;

/// <summary>Sends what was earned in the one workshop that an earlier version of the game kept, once.</summary>
static class CompensationLostWorkshopProgress
{
    const string OldLevelKey = "ProfileStorage_workshop_level", RewardsKey = "workshop_exp_levels_config";

    /// <param name="sendRewardsByEmail">Gets the key of a title, an id and the rewards.</param>
    public static void Send(Action<string, string, List<ItemPack>> sendRewardsByEmail)
    {
        if (!DataStorage.HasKey(WorkshopsManager.SAVE_KEY) || WorkshopsManager.LoadSave("") is not { } save) return;

        var levels = FlexValues.GetObject<WorkshopExpLevelsConfig>(RewardsKey)?.rewards ?? [];
        var completed = DataStorage.GetInt(OldLevelKey, false, 0);
        // With 10 configured levels, 3 completed ones take the first three, while 12 take none.
        // Equal codes are merged: a, a, b become two of a and one of b.
        List<ItemPack> rewards =
        [
            .. levels.Take(completed <= levels.Count ? completed : 0)
                .SelectMany(level => level.rewardsPerEpisode.Find(entry => entry.episodeNum == save.episodeForCurrentLevel)?.rewards ?? [])
                .CountBy(static code => code)
                .Select(static count => new ItemPack(count.Key, count.Value)),
        ];
        if (rewards.Count == 0) return;

        sendRewardsByEmail("ui_workshop_name", "workshop_ws1_OLD", rewards);
        // Deleted only after the callback has returned, so an exception there keeps the save for
        // another try.
        DataStorage.DeleteKey(WorkshopsManager.SAVE_KEY);
    }

    sealed class WorkshopExpLevelsConfig
    {
        public List<WorkshopLevelReward> rewards = [];
    }

    sealed class WorkshopLevelReward
    {
        public List<WorkshopEpisodeRewards> rewardsPerEpisode = [];
    }

    sealed class WorkshopEpisodeRewards
    {
        public int episodeNum = -1;

        /// <summary>Item codes.</summary>
        public List<string> rewards = [];
    }
}
