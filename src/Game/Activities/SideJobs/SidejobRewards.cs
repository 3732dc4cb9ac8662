using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>Which rewards one side job pays. It is fixed when the job is handed out, and stored as its internal data.</summary>
public sealed class SidejobRewards
{
    public int episode;

    /// <summary>Which of the sets for winners.</summary>
    public int winIdx;

    public static string Draw(ArtefactsVariant variant) => JsonUtil.Serialize(
        new SidejobRewards { episode = ProfileStorage.GetEpisodeIndex(), winIdx = Stage.Current.RandomSource.Range(0, variant.winRewards.Count) },
        JsonUtil.SerializerMode.Fast);

    public static List<ItemPack> GetWin(Activity activity) => Pick(activity, activity.WinRewards, Parse(activity).winIdx);

    public static List<ItemPack> GetTokenFirstWin(Activity activity) =>
        [.. GetWin(activity).OrderBy(static pack => pack.s != ItemPack.EVENT_TOKENS)];

    public static List<ItemPack> GetLose(Activity activity) => Pick(activity, activity.LoseRewards, 0);

    static SidejobRewards Parse(Activity activity) =>
        DataStorage.ReadRecord<SidejobRewards>(activity.InternalData, JsonUtil.SerializerMode.Fast) ?? new();

    /// <summary>The content may have fewer sets or episodes than when the job began; then the last ones hold.</summary>
    static List<ItemPack> Pick(Activity activity, IReadOnlyList<ListItemPack> sets, int set)
    {
        if (sets.Count > 0 && sets[Math.Clamp(set, 0, sets.Count - 1)].nestedList is { Count: > 0 } episodes)
        {
            return episodes[Math.Clamp(Parse(activity).episode, 0, episodes.Count - 1)].items.ToList().TryRemoveTokensRewards();
        }

        Log.Error(new InfoException($"The side job {activity.Variant} has no rewards."));
        return [];
    }
}
