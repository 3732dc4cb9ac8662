using Kestova.Game.Config;

namespace Kestova.Game.Activities;

/// <summary>
/// What the framework needs to know of one activity id. A feature registers its kind with the
/// <see cref="AvailableActivitiesOperator"/> while the main scene is created; ids that nobody registers are never handed out.
/// A kind derives from <see cref="FieldActivityKind"/> or from <see cref="BackgroundActivityKind"/>.
/// </summary>
public abstract class ActivityKind(ActivityTypeID type)
{
    Artefacts? artefacts;

    public string ID { get; } = type.ToString();

    /// <summary>False for a player who has met the kind before, and so skips its first-time variant.</summary>
    public Func<bool> NeedsFirstTime { get; set; } = static () => true;

    /// <summary>The variant's content; null when the configuration doesn't have it.</summary>
    public virtual ArtefactsVariant? FindVariant(string variantId) =>
        (artefacts ??= ResourcesPack.instance.artefactsConfig.GetRuntimeArtefacts(ID)).GetVariant(variantId);

    /// <summary>Decides what a new instance keeps as its <see cref="Activity.InternalData"/>.</summary>
    public virtual string CreateInternalData(ArtefactsVariant variant) => "";

    /// <summary>How far the player has come, for reports; null for a kind without levels.</summary>
    public virtual int? GetMilestone(Activity activity) => null;

    /// <summary>The outcome, for the report of its end.</summary>
    public virtual int GetCompletionResult(Activity activity, ActivityInstance.CompletedWay way) => GetMilestone(activity) ?? 0;

    public virtual void ReportStart(ActivityInstance instance) => EventActivity.SendStart(instance);
}
