using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.Mail;
using Kestova.Game.Shop;
using Kestova.Services;

namespace Kestova.Game.App;

/// <summary>The remote values with dates in them, which the local remote configuration writes in place of an operator.</summary>
static class LocalCalendar
{
    /// <summary>One line a key, with the feature's own function from the universal time to the value's text.</summary>
    static readonly (string Key, Func<DateTime, string> Write)[] values =
    [
        (LocalMailDistributor.ScheduleKey, GiftCalendar.Write),
        (ActivitiesScheduleManager.SCHEDULE_VALUE_KEY, HolidayJobsCalendar.Write),
        (FomoCalendar.Key, FomoCalendar.Write),
        (AlbumsConfigsUpdater.ScheduleKey, AlbumCalendar.Write),
    ];

    /// <summary>A value that the platform was given before is left as it is.</summary>
    public static void AddTo(ICloudPlatform platform)
    {
        if (platform is not LocalCloudPlatform local) return;
        foreach (var (key, write) in values)
        {
            if (!local.RemoteConfiguration.HasDatedValue(key)) local.RemoteConfiguration.AddDatedValue(key, write);
        }
    }
}
