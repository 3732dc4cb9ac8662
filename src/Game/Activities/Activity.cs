using System.Globalization;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Activities;

/// <summary>
/// One appearance of a side job, workshop or treasure hunt, as it stood when the record was made. A newer record with the same
/// <paramref name="instanceID"/> replaces it.
/// </summary>
/// <param name="TriggerTime">When it began or will begin, in universal time.</param>
/// <param name="InternalData">What its kind has stored with it when it was handed out.</param>
public sealed record Activity(
    ActivityConditions conditions,
    ArtefactsVariant variant,
    Activity.Status status,
    DateTime TriggerTime,
    string instanceID,
    string InternalData = "")
{
    /// <summary>Saves hold the numbers.</summary>
    public enum Status
    {
        None,

        /// <summary>A teaser of something that the player's level blocks.</summary>
        Locked,

        /// <summary>A teaser of something that is still to come.</summary>
        StartsSoon,
        NotStarted,
        InProgress,
        ResultsReady,
        Finished,
    }

    public string ID => conditions.activity_id;

    public string Variant => variant.variantID;

    /// <summary>The same on every device and in every time zone.</summary>
    public string UniqueId =>
        string.Create(CultureInfo.InvariantCulture, $"{(long)Math.Floor((TriggerTime - DateTime.UnixEpoch).TotalSeconds)}{ID}{Variant}");

    public bool IsWorkshop => ID == nameof(ActivityTypeID.workshop);

    public bool IsTeaser => status is Status.Locked or Status.StartsSoon;

    /// <summary>Whether the player can start it, play it or collect its results.</summary>
    public bool IsWaiting => status is Status.NotStarted or Status.InProgress or Status.ResultsReady;

    /// <summary>Whether it has a field of its own.</summary>
    public bool HasLevel => FieldData is not null;

    public FieldData? FieldData => variant.FieldData;

    public FieldGroup FieldGroup => variant.FieldGroup;

    /// <summary>The shape of its board, which stays as it was at the start even if the variant changes.</summary>
    public LevelLayout? levelLayout { get; init; } = variant.FieldData?.GetLayout();

    public IReadOnlyList<GoalTarget> Goals => variant.goals;

    public IReadOnlyList<int> Score => variant.scores;

    public IReadOnlyList<ListItemPack> WinRewards => variant.winRewards;

    public IReadOnlyList<ListItemPack> LoseRewards => variant.loseRewards;

    public MTTasksConfig? MTTasksConfig => variant.mtTasksConfig;

    public int LevelFrom => conditions.level_from;

    public TimeSpan duration => conditions.GetDuration(variant.Subtype);

    /// <summary>When the time to play it is up.</summary>
    public DateTime InProgressTime => TriggerTime.After(duration);

    /// <summary>When uncollected results go out by letter; the last date there is if they never do.</summary>
    public DateTime TimeToClaimRewards =>
        conditions.time_to_claim_rewards > 0 ? InProgressTime.After(conditions.TimeToClaimRewards) : DateTime.MaxValue;

    /// <summary>The moment that its views count down to.</summary>
    public DateTime NextDeadline => status switch
    {
        Status.StartsSoon => TriggerTime,
        Status.ResultsReady => TimeToClaimRewards,
        _ => InProgressTime,
    };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{TriggerTime} {ID} {Variant}");
}

/// <summary>The names are the ids by which the schedule knows activities.</summary>
public enum ActivityTypeID
{
    unknown,
    sidejob,
    workshop,
    merge_treasures,
}
