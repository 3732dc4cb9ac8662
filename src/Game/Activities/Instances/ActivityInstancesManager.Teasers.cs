/*
 * Raises an announcement for each field activity that has none unfinished and is due to come, and
 * hides the teaser otherwise. It runs after instances have been handed out, so one just added
 * already suppresses its teaser.
 */
namespace Kestova.Game.Activities;

/// <summary>The announcements of activities that the player has no appearance of.</summary>
public sealed partial class ActivityInstancesManager
{
    const string TEASER_PREFIX = "teaser_";

    void GenerateTeasers()
    {
        foreach (var conditions in schedule.pool.conditions)
        {
            if (kinds[conditions.activity_id] is not FieldActivityKind) continue;

            if (FindTeaser(conditions) is { } teaser) addActivity.Raise(teaser);
            else hideActivity.Raise(TEASER_PREFIX + conditions.activity_id);
        }
    }

    Activity? FindTeaser(ActivityConditions conditions)
    {
        var id = conditions.activity_id;
        if (instances.All.Any(instance => instance.ActivityID == id && !IsActivityFinished(instance.instanceID))) return null;
        if (schedule.GetScheduleElementForConditions(conditions, playerLevel) is not { } element) return null;
        if (FindVariant(id, element.variant) is not { } variant) return null;

        var status = conditions.BlockedByLevel(playerLevel) ? Activity.Status.Locked : Activity.Status.StartsSoon;
        // The id depends on the activity alone, so GenerateTeasers can hide a teaser without
        // remembering whether it was shown.
        return new(conditions, variant, status, element.triggerTime, TEASER_PREFIX + id);
    }
}
