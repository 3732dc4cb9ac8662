using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Activities;

/// <summary>The variants of one activity id that the schedule may name, with the remote balance applied.</summary>
public sealed record Artefacts(string activityID, IReadOnlyList<ArtefactsVariant> variants)
{
    public ArtefactsVariant? GetVariant(string variantID) => variants.FirstOrDefault(variant => variant.variantID == variantID);
}

/// <summary>What one variant of an activity is played with. Each kind uses the members that it needs.</summary>
public sealed record ArtefactsVariant(string variantID)
{
    public FieldData? FieldData { get; init; }

    public IReadOnlyList<GoalTarget> goals { get; init; } = [];

    public IReadOnlyList<int> scores { get; init; } = [];

    /// <summary>Several sets, each with one list for each episode.</summary>
    public IReadOnlyList<ListItemPack> winRewards { get; init; } = [];

    public IReadOnlyList<ListItemPack> loseRewards { get; init; } = [];

    public MTTasksConfig? mtTasksConfig { get; init; }

    public FieldGroup FieldGroup => FieldData?.fieldGroup ?? default;

    /// <summary>The name under which the conditions may give it times of its own.</summary>
    public string Subtype => FieldGroup.GetSubtypeStr();
}
