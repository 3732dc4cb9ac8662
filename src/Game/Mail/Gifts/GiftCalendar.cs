using System.Globalization;
using Kestova.Game.Social;
using Kestova.Services;

namespace Kestova.Game.Mail;

/// <summary>The gift schedule of a game without an operator: a letter every Friday, which waits for a week.</summary>
static class GiftCalendar
{
    static readonly TimeSpan week = TimeSpan.FromDays(7);
    static readonly RepeatingCalendar fridays = new(new(2024, 1, 5, 6, 0, 0, DateTimeKind.Utc), week, week);

    public static string Write(DateTime utcNow)
    {
        var gifts = fridays.Around(utcNow, before: 0).Select(static round =>
            new LocalMailScheduleElement(nameof(LetterKind.ScheduledGift), round.Start.ToString(CultureInfo.InvariantCulture), week.Days));
        return JsonUtil.Serialize(new LocalMailSchedule([.. gifts]), JsonUtil.SerializerMode.Default);
    }
}
