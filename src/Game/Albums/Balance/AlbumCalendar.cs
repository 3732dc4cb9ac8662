using System.Globalization;
using Kestova.Services;

namespace Kestova.Game.Albums;

/// <summary>The schedule of a game without an operator: the six albums share the year, so the snowy one comes in January.</summary>
public static class AlbumCalendar
{
    const int Albums = (int)AlbumID.SixthAlbum, FirstLevel = 9;
    const float Days = 365.25f / Albums;

    static readonly RepeatingCalendar seasons = new(new(2026, 1, 1, 6, 0, 0, DateTimeKind.Utc), TimeSpan.FromDays(Days), TimeSpan.FromDays(Days));

    /// <summary>Past seasons are left out, so that a new player isn't shown empty albums that are over.</summary>
    public static string Write(DateTime utcNow)
    {
        var appointments = seasons.Around(utcNow, before: 0).Select(static round => new AlbumsAppointment
        {
            fomo_album_id = ((AlbumID)((round.Number % Albums + Albums) % Albums + 1)).ToString(),
            startTime = round.Start.ToString("s", CultureInfo.InvariantCulture),
            duration = Days,
        });
        return JsonUtil.Serialize(new AlbumsSchedule { level_from = FirstLevel, appointments = [.. appointments] }, JsonUtil.SerializerMode.Fast);
    }
}
