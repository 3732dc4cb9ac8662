/*
 * Gives each waiting activity one badge, found again by instance id, so a repeated call restyles
 * the badge instead of adding a second. AddOrUpdate and HideBadge both end in Sort, which
 * renumbers the badge nodes and passes the sorted badges on to have their visibility updated.
 */
using Kestova.Game.Screens;

namespace Kestova.Game.Activities;

/// <summary>Keeps a badge beside the village for each appearance that waits for the player.</summary>
public sealed class ActivityBadgeManager(AvailableActivitiesOperator activities, MainMenuBadgesManager mainMenuBadges, Action<Activity> clickHandler)
{
    readonly List<ActivityBadge> badges = [];

    public event Action<ActivityBadge, Activity>? onActivityBadgeCreated;

    public ActivityBadge? Find(string instanceID) => badges.Find(badge => badge.activity.instanceID == instanceID);

    public void AddOrUpdate(Activity activity)
    {
        // An activity that no longer waits leaves its badge as it was; HideBadge is what takes one
        // away.
        if (!activity.IsWaiting) return;

        if (Find(activity.instanceID) is { } known)
        {
            known.SetStatus(activity);
        }
        else
        {
            var badge = activities.KindOf(activity).CreateBadge(activity);
            badge.Clicked += clickHandler;
            badges.Add(badge);
            mainMenuBadges.SetupBadgeOrder(badge, BadgesSide.Right);
            onActivityBadgeCreated.Raise(badge, activity);
        }

        Sort();
    }

    public void HideBadge(Activity activity)
    {
        if (Find(activity.instanceID) is not { } badge) return;

        badges.Remove(badge);
        badge.Node.Destroy();
        mainMenuBadges.SetupLayoutParams();
        Sort();
    }

    public void OnActivityStartGamefield(Activity activity) => Find(activity.instanceID)?.OnActivityStartGamefield();

    /// <summary>Those that aren't started come first, and results last.</summary>
    void Sort()
    {
        // OrderBy is stable, so badges of equal status keep the order in which they were added,
        // which the list itself retains.
        ActivityBadge[] sorted = [.. badges.OrderBy(static badge => badge.activity.status)];
        foreach (var (index, badge) in sorted.Index()) badge.Node.Index = index;

        mainMenuBadges.UpdateBadgesVisibility(sorted);
    }
}
