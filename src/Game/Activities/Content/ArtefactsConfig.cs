/*
 * Holds the built-in activity content and lays the balance's overrides over it when variants are
 * asked for. From turns the content files into rewards, pools and tasks, the Add methods store
 * overrides by variant id, and GetRuntimeArtefacts resolves each variant that isn't marked as
 * failed. Nothing resolved is kept here, but ActivityKind keeps the first result it gets, so
 * overrides and failure marks have to be in place before a kind first looks up a variant.
 */
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>
/// The content of activities. A balance may replace a variant's scores, field, goals and rewards, each once. If that fails, the
/// variant isn't offered.
/// </summary>
public sealed class ArtefactsConfig
{
    /// <summary>
    /// A stored entry wins over the built-in value even when it is an empty list, because the
    /// fallback is taken only when there is no entry.
    /// </summary>
    readonly Dictionary<string, IReadOnlyList<int>> scores = [];
    readonly Dictionary<string, LevelObject> levels = [];
    readonly Dictionary<string, IReadOnlyList<ItemPack>> goals = [];
    readonly HashSet<string> failed = [];

    /// <summary>The built-in content, one record for each activity id that has any.</summary>
    public IReadOnlyList<ActivityFile> artefacts { get; init; } = [];

    public ActivitiesRewardsBalance rewardsBalance { get; init; } = new();

    public SidejobResourcesConfig sidejobResourcesConfig { get; init; } = new();

    /// <summary>
    /// A live view of the dictionary, not a copy: later additions and resets show through it.
    /// </summary>
    public IReadOnlyDictionary<string, IReadOnlyList<int>> scoresByVariantCache => scores;

    public IReadOnlyDictionary<string, LevelObject> levelsByVariantCache => levels;

    public IReadOnlyDictionary<string, IReadOnlyList<ItemPack>> sjGoalsByVariantCache => goals;

    public IReadOnlySet<string> failedVariants => failed;

    /// <summary>
    /// Sets from all files are joined in file order without merging equal ids. Lookups in the
    /// balance take the first match, so the earlier file wins; the first file that has resources
    /// supplies them.
    /// </summary>
    public static ArtefactsConfig From(IReadOnlyList<ActivityFile> files) => new()
    {
        artefacts = files,
        sidejobResourcesConfig = files.Select(static file => file.resources).FirstOrDefault(static resources => resources is not null) ?? new(),
        rewardsBalance = new()
        {
            SJActualRewards = [.. files.SelectMany(static file => file.actualRewards).Select(ContainerOf)],
            SJReplacementRewards = [.. files.SelectMany(static file => file.replacementRewards).Select(ContainerOf)],
            builtInRewardPoolsMT = [.. files.SelectMany(static file => file.rewardPools.Keys.Select(id => PoolOf(file, id)))],
            actualRewardsMT = [.. files.SelectMany(static file => file.taskSets.Select(set => TasksOf(file, set.Key, set.Value)))],
        },
    };

    /// <summary>The variants of an activity id with the balance applied; those whose balance failed are left out.</summary>
    public Artefacts GetRuntimeArtefacts(string activityID) => new(
        activityID,
        [
            .. from file in artefacts
               where file.activityID == activityID
               from variant in file.variants
               where !failed.Contains(variant.variantID)
               select Resolve(activityID, variant),
        ]);

    public bool AddScoreOverride(string variantId, IReadOnlyList<int> scores, out string errorMessage) =>
        Add(this.scores, variantId, scores, "Score", out errorMessage);

    public void ResetScoreOverride(string variantId) => scores.Remove(variantId);

    public bool AddFieldOverride(string variantId, LevelObject level, out string errorMessage) =>
        Add(levels, variantId, level, "Field", out errorMessage);

    public void ResetFieldOverride(string variantId) => levels.Remove(variantId);

    public bool AddSJGoalsOverride(string variantId, IReadOnlyList<ItemPack> goals, out string errorMessage) =>
        Add(this.goals, variantId, goals, "SJ goals", out errorMessage);

    public void ResetSJGoalsOverride(string variantId) => goals.Remove(variantId);

    /// <summary>
    /// Only hides the variant. Its overrides stay stored and apply again once the failure marks are
    /// cleared, unless they are reset too.
    /// </summary>
    public void MarkVariantAsFailed(string variantId) => failed.Add(variantId);

    public void ResetFailedVariants() => failed.Clear();

    static ActivitiesRewardsContainer ContainerOf(KeyValuePair<string, RemoteActivitiesRewards> entry) => new(entry.Key, entry.Value);

    /// <summary>
    /// An id that the file doesn't have gives a pool made from an empty list. Pools are looked up
    /// only in the file that names them.
    /// </summary>
    static MTRewardPool PoolOf(ActivityFile file, string id) => MTRewardPool.From(id, file.rewardPools.GetValueOrDefault(id, []));

    static MTTasksConfig TasksOf(ActivityFile file, string id, RemoteMTTasks set) =>
        new(id, [.. set.tasks.Select(task => new MTTask([new(task.score, PoolOf(file, task.pool))]))], set.grandPrizeRandomChestId);

    /// <summary>
    /// The field is settled first because side job rewards depend on its group. If a replaced field
    /// belongs to a holiday group and the variant is bound to no rewards, the special set is chosen
    /// instead of the general one. Only side jobs get win and lose rewards here, and only treasure
    /// hunts get tasks; other ids get empty lists and null.
    /// </summary>
    ArtefactsVariant Resolve(string activityID, ActivityFile.Variant builtIn)
    {
        var id = builtIn.variantID;
        // An override comes before the built-in field. With neither, the field is null, the
        // activity has no level, and the rewards are looked up with the default group.
        var field = levels.GetValueOrDefault(id)?.ToFieldData() ?? (builtIn.field is null ? null : ResourcesPack.instance.FindField(new(builtIn.field)));
        var rewards = activityID == nameof(ActivityTypeID.sidejob) ? rewardsBalance.GetSidejobRewards(id, field?.fieldGroup ?? default) : null;
        return new(id)
        {
            FieldData = field,
            goals = [.. (goals.GetValueOrDefault(id) ?? builtIn.goals).Select(static pack => pack.ConvertToGoalTarget())],
            scores = scores.GetValueOrDefault(id) ?? builtIn.scores,
            winRewards = rewards?.winRewards ?? [],
            loseRewards = rewards?.loseRewards ?? [],
            mtTasksConfig = activityID == nameof(ActivityTypeID.merge_treasures) ? rewardsBalance.GetRewardsMt(id, builtIn.taskSet) : null,
        };
    }

    /// <summary>
    /// The first value stays until it is reset. If a variant has scores 10 and 20 and a second call
    /// brings 30, the call logs an error, returns false and leaves 10 and 20 in force. The message
    /// is empty on success.
    /// </summary>
    static bool Add<T>(Dictionary<string, T> overrides, string variantId, T value, string kind, out string errorMessage)
    {
        var isAdded = overrides.TryAdd(variantId, value);
        errorMessage = isAdded ? "" : $"{kind} override already exists for variant: {variantId}";
        if (!isAdded) Log.Error(errorMessage);
        return isAdded;
    }
}
