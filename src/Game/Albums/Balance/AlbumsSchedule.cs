using System.Text.Json.Serialization;

namespace Kestova.Game.Albums;

/// <summary>Remote values name an album by the member's name, and saves by its number.</summary>
public enum AlbumID
{
    Unknown,
    album_1,
    album_2,
    album_3,
    album_4,
    FifthAlbum,
    SixthAlbum,
}

/// <summary>The remote value that says from which level albums are open, and when each of them runs.</summary>
public sealed class AlbumsSchedule
{
    public int level_from = 9999;
    public List<AlbumsAppointment> appointments = [];
}

/// <summary>An entry of a remote value that belongs to one album.</summary>
public abstract class AlbumEntry
{
    public string fomo_album_id = "";

    [JsonIgnore] public AlbumID albumID { get; private set; }

    /// <summary>Reads the texts of the entry. One that can't be read is logged and gives false.</summary>
    public virtual bool UpdateValues()
    {
        albumID = Enum.TryParse<AlbumID>(fomo_album_id, out var id) && Enum.IsDefined(id) ? id : AlbumID.Unknown;
        if (albumID is AlbumID.Unknown) Log.Error(new InfoException($"Can't convert album id : {fomo_album_id}"));
        return albumID is not AlbumID.Unknown;
    }
}

/// <summary>The season of one album.</summary>
public sealed class AlbumsAppointment : AlbumEntry
{
    /// <summary>In universal time, unless it names a zone.</summary>
    public string startTime = "";

    /// <summary>In days.</summary>
    public float duration;

    [JsonIgnore] public DateTime StartTime { get; private set; }

    [JsonIgnore] public DateTime EndTime { get; private set; }

    public override bool UpdateValues()
    {
        if (InvariantDate.Read(startTime) is not { } start || !(duration >= 0))
        {
            Log.Error($"The season of album '{fomo_album_id}' can't be read ('{startTime}', {duration} days) and is left out.");
            return false;
        }

        StartTime = start;
        EndTime = start.After(TimeExtensions.Hours(24.0 * duration));
        return base.UpdateValues();
    }

    public AlbumStatus StatusAt(DateTime utcNow) =>
        utcNow <= StartTime ? AlbumStatus.Unknown : utcNow < EndTime ? AlbumStatus.Active : AlbumStatus.Passed;
}
