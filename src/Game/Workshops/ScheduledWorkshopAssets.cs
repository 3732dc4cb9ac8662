/*
 * Works out which board subtypes and sprites the workshops ahead need. Resolve turns scheduled
 * appearances into variants of the current remote config, adds the first-time variant, and gathers
 * the subtypes and sprite names of them all. Its null result means that no restriction can be
 * derived.
 */
using Kestova.Game.Activities;

namespace Kestova.Game.Workshops;

/// <summary>The workshops of the coming days, so that only their items and art are downloaded in advance.</summary>
public sealed record ScheduledWorkshopAssets(IReadOnlySet<int> FieldSubtypes, IReadOnlyList<string> SpriteNames)
{
    public const int PRELOAD_DAYS_AHEAD = 7;

    const string ActivityId = nameof(ActivityTypeID.workshop);

    /// <summary>Null when the plan names no workshop; then all of them are candidates.</summary>
    public static ScheduledWorkshopAssets? Resolve(int daysAhead)
    {
        if (ActivitiesScheduleManager.ReadPool().GetConditionsById(ActivityId) is not { } conditions) return null;

        var (config, schedule) = (WorkshopConfig.Read(), ActivitiesScheduleManager.ReadSchedule());
        // The next appearance is appended so that a window without workshops still yields one. It
        // may be null, and a variant may be unknown; both become null in the Select and are
        // dropped by OfType. If it also lies in the window it appears twice, which the set and
        // Distinct below even out.
        List<WorkshopData> variants =
        [
            .. schedule.GetAppearancesInWindow(conditions, daysAhead)
                .Where(appearance => conditions.StillCanClaimResults(appearance.triggerTime, SubtypeOf(appearance)))
                .Append(schedule.GetNextActivityAppearance(conditions))
                .Select(appearance => config.FindVariantFromConfig(appearance?.variant))
                .OfType<WorkshopData>(),
        ];
        // Tested before the first-time variant is added, so that variant alone doesn't count as a
        // plan.
        if (variants.Count == 0) return null;

        if (config.FindVariantFromConfig(FtueActivitiesProvider.GetFtueActivityVariant(ActivityId)) is { } first) variants.Add(first);
        return new(
            variants.Select(static variant => variant.field.fieldGroup.Subtype).ToHashSet(),
            WorkshopConfig.CollectVariantSpriteNames(variants.Distinct()));

        string SubtypeOf(ActivitiesScheduleElement appearance) => config.FindVariantFromConfig(appearance.variant) is { } variant
            ? config.GetTitleByIdxFromConfig(variant.field.fieldGroup.Subtype)
            : "";
    }
}
