using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Activities;

/// <summary>
/// The content of activities. A balance may replace a variant's scores, field, goals and rewards, each once. If that fails, the
/// variant isn't offered.
/// </summary>
public sealed class ArtefactsConfig
{
    readonly Dictionary<string, IReadOnlyList<int>> scores = [];
    readonly Dictionary<string, LevelObject> levels = [];
    readonly Dictionary<string, IReadOnlyList<ItemPack>> goals = [];
    readonly HashSet<string> failed = [];

    public ActivitiesRewardsBalance rewardsBalance { get; init; } = new();

    public IReadOnlyDictionary<string, IReadOnlyList<int>> scoresByVariantCache => scores;

    public IReadOnlyDictionary<string, LevelObject> levelsByVariantCache => levels;

    public IReadOnlyDictionary<string, IReadOnlyList<ItemPack>> sjGoalsByVariantCache => goals;

    public IReadOnlySet<string> failedVariants => failed;

    public bool AddScoreOverride(string variantId, IReadOnlyList<int> scores, out string errorMessage) => Add(this.scores, variantId, scores, "Score", out errorMessage);

    public void ResetScoreOverride(string variantId) => scores.Remove(variantId);

    public bool AddFieldOverride(string variantId, LevelObject level, out string errorMessage) => Add(levels, variantId, level, "Field", out errorMessage);

    public void ResetFieldOverride(string variantId) => levels.Remove(variantId);

    public bool AddSJGoalsOverride(string variantId, IReadOnlyList<ItemPack> goals, out string errorMessage) => Add(this.goals, variantId, goals, "SJ goals", out errorMessage);

    public void ResetSJGoalsOverride(string variantId) => goals.Remove(variantId);

    public void MarkVariantAsFailed(string variantId) => failed.Add(variantId);

    public void ResetFailedVariants() => failed.Clear();

    static bool Add<T>(Dictionary<string, T> overrides, string variantId, T value, string kind, out string errorMessage)
    {
        var isAdded = overrides.TryAdd(variantId, value);
        errorMessage = isAdded ? "" : $"{kind} override already exists for variant: {variantId}";
        if (!isAdded) Log.Error(errorMessage);
        return isAdded;
    }
}
