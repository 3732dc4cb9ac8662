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
        var appointments = seasons.Around(utcNow, before: 0).Select(round => new AlbumsAppointment
        {
            fomo_album_id = Choose(round, saves).ToString(),
            startTime = round.Start.ToString("s", CultureInfo.InvariantCulture),
            duration = Days,
        });
        return JsonUtil.Serialize(new AlbumsSchedule { level_from = FirstLevel, appointments = [.. appointments] }, JsonUtil.SerializerMode.Fast);
    }

    /// <summary>A complete album is passed over while another one lacks photos. The album that runs stays until its season ends.</summary>
    static AlbumID Choose(CalendarRound round, AlbumsSaveSystem saves)
    {
        if (saves.ActiveAlbum is { } running && running.endTime > round.Start) return running.albumID;
        AlbumID[] albums = [.. Enumerable.Range(0, Albums).Select(later => (AlbumID)(((round.Number + later) % Albums + Albums) % Albums + 1))];
        return albums.FirstOrDefault(id => saves.GetStateByAlbumID(id) is not { IsComplete: true }, albums[0]);
    }
}
