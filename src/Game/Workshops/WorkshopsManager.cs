using Kestova.Game.Activities;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Workshops;

/// <summary>Keeps the player's progress in each appearance of a workshop, and knows which rewards it has earned.</summary>
public static class WorkshopsManager
{
    public const string SAVE_KEY = "WorkshopManager_workshop_save";

    static WorkshopExperienceSystem Experience => CurrencyManager.instance.workshopExpSystem;

    public static void StartWorkshop(Activity activity)
    {
        if (LoadSave(activity.instanceID) is null) RewardsBox.ClearRewardsForField(activity.FieldGroup);
        ContinueWorkshop(activity);
    }

    /// <summary>A record that is missing or unreadable begins anew, so that the workshop can still be played.</summary>
    public static void ContinueWorkshop(Activity activity)
    {
        var save = GetSaveForActivity(activity);
        SaveState(save, activity);
        Experience.SetupActivity(activity, save);
    }

    /// <summary>Null when there is none, or it can't be read.</summary>
    public static WorkshopSave? LoadSave(string instanceId) =>
        DataStorage.GetObject<WorkshopSave>(SAVE_KEY + instanceId, JsonUtil.SerializerMode.Fast, deviceSpecific: false);

    /// <summary>The stored record, or that of a workshop that hasn't begun.</summary>
    public static WorkshopSave GetSaveForActivity(Activity activity) =>
        LoadSave(activity.instanceID) ?? new() { activityId = activity.ID, episodeForCurrentLevel = GameState.currentEpisodeIndex };

    public static void RemoveSave(Activity activity)
    {
        DataStorage.DeleteKey(SAVE_KEY + activity.instanceID);
        DataStorage.Save(false);
    }

    public static void UpdateWorkshopProgress(int level, int exp, Activity activity) =>
        Change(activity, save => (save.currentExpLevel, save.currentExp) = (level, exp));

    public static void SetExpLevelRewardsClaimed(Activity activity, IEnumerable<int> levels) =>
        Change(activity, save => save.claimedExpLevelsList.AddRange(levels));

    /// <summary>The completed levels whose rewards wait, in their order. Levels that the variant no longer has don't count.</summary>
    public static List<int> GetUnclaimedLevels(Activity activity) => LoadSave(activity.instanceID) is { } save
        ? [.. Enumerable.Range(1, Math.Clamp(save.currentExpLevel, 0, activity.wsData.LevelCount)).Except(save.claimedExpLevelsList)]
        : [];

    public static bool HasUnclaimedRewards(Activity activity) => GetUnclaimedLevels(activity).Count > 0;

    /// <summary>Those of the episode in which the workshop was started.</summary>
    public static List<ItemPack> GetRewardsForExpLevel(int expLevel, Activity activity) =>
        activity.wsData.GetRewards(expLevel, GetSaveForActivity(activity).episodeForCurrentLevel).ToList().TryRemoveTokensRewards();

    /// <summary>All that is earned and not yet taken.</summary>
    public static List<ItemPack> GetRewardsForWorkshop(Activity activity) =>
        [.. GetUnclaimedLevels(activity).SelectMany(level => GetRewardsForExpLevel(level, activity))];

    /// <summary>The most tempting of all that the levels pay: tokens, chests, gems, energy and the highest item.</summary>
    public static List<ItemPack> GetBestRewardsForWorkshop(Activity activity)
    {
        List<ItemPack> all = [.. Enumerable.Range(1, activity.wsData.LevelCount).SelectMany(level => GetRewardsForExpLevel(level, activity))];
        var bestItem = all.Where(IsShowpiece).Reverse().MaxBy(static pack => pack.GetItemObject()!.currentItemData.Order);
        ItemPack?[] best =
        [
            Total(ItemPack.EVENT_TOKENS), Total(ItemPack.ALBUM_CHEST), all.Find(static pack => pack.Kind is RewardType.RandomChest),
            Total(ItemPack.GEMS), Total(ItemPack.ENERGY), bestItem is null ? null : Total(bestItem.s),
        ];
        return [.. best.OfType<ItemPack>().Where(static pack => pack.x > 0)];

        ItemPack Total(string code) => new(code, all.Where(pack => pack.s == code).Sum(static pack => pack.x));
    }

    /// <summary>What the widget above the main board shows. Its bar stays full while a reward waits.</summary>
    public static WSExpRuntimeData GetProgressForWidget(Activity activity)
    {
        var save = GetSaveForActivity(activity);
        var progress = WSExpRuntimeData.Of(activity.wsData, save.currentExpLevel, save.currentExp);
        return HasUnclaimedRewards(activity) ? progress with { currentExp = progress.nextExp } : progress;
    }

    /// <summary>The completed levels; -1 for a workshop that wasn't started.</summary>
    public static int GetWSMilestone(string instanceId) => LoadSave(instanceId)?.currentExpLevel ?? -1;

    public static int GetCurrentOpenedWSMilestone() =>
        AvailableActivitiesOperator.GetOpenedNowActivity().activity is { } open ? GetWSMilestone(open.instanceID) : -1;

    static bool IsShowpiece(ItemPack pack) =>
        pack.Kind is RewardType.Item && pack.GetItemObject()?.currentItemData.ChainName is not (null or "xp" or "energy" or "gems" or "coins");

    static void Change(Activity activity, Action<WorkshopSave> change)
    {
        var save = GetSaveForActivity(activity);
        change(save);
        SaveState(save, activity);
    }

    static void SaveState(WorkshopSave save, Activity activity)
    {
        DataStorage.SetString(SAVE_KEY + activity.instanceID, JsonUtil.Serialize(save, JsonUtil.SerializerMode.Fast), false);
        DataStorage.Save(false);
    }
}
