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
        var saves = new AlbumsSaveSystem();
        saves.Load();
        var album = saves.progressData.states.MaxBy(static state => state.endTime)?.albumID;
        var schedule = new AlbumsSchedule { level_from = FirstLevel };
        foreach (var round in seasons.Around(utcNow, before: 0))
        {
            album = Choose(round, saves, album);
            schedule.appointments.Add(new()
            {
                fomo_album_id = $"{album}",
                startTime = round.Start.ToString("s", CultureInfo.InvariantCulture),
                duration = Days,
            });
        }

        return JsonUtil.Serialize(schedule, JsonUtil.SerializerMode.Fast);
    }

    /// <summary>
    /// The album that runs stays until its season ends. One that is complete is passed over while another lacks photos. The last album
    /// doesn't go on if there is a choice, since only a change is announced and brings a first chest.
    /// </summary>
    static AlbumID Choose(CalendarRound round, AlbumsSaveSystem saves, AlbumID? last)
    {
        if (saves.ActiveAlbum is { } running && running.endTime > round.Start) return running.albumID;

        // Earlier albums fill in, so that the later ones still come in their own seasons.
        return Enumerable.Range(0, Albums)
            .Select(earlier => (AlbumID)(((round.Number - earlier) % Albums + Albums) % Albums + 1))
            .MinBy(id => (saves.GetStateByAlbumID(id) is { IsComplete: true }, id == last));
    }
}
