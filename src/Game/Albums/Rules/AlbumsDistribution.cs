namespace Kestova.Game.Albums;

/// <summary>Decides from the schedule and the clock which albums run and which are over, and keeps that in their saved status.</summary>
public sealed class AlbumsDistribution(AlbumsSaveSystem saveSystem, AlbumsBalances balances)
{
    List<AlbumsAppointment> appointments = [];
    DateTime nextChange = DateTime.MaxValue;

    public event Action? albumsStateChanged;

    /// <summary>The albums that the player sees: those that run, then those that are over, each the latest first.</summary>
    public List<Album> Albums { get; private set; } = [];

    static DateTime Now => Stage.Current.Clock.UtcNow;

    public void UpdateConfigs(AlbumsSchedule schedule)
    {
        appointments = [.. schedule.appointments.OrderByDescending(static appointment => appointment.StartTime)];
        Distribute();
    }

    /// <summary>Distributes anew if a season has begun or ended since the last time.</summary>
    public void ResolveCurrentState()
    {
        if (Now >= nextChange) Distribute();
    }

    void Distribute()
    {
        var now = Now;
        var albums = appointments.Select(static appointment => appointment.albumID)
            .Union(saveSystem.progressData.states.Select(static state => state.albumID))
            .ToList()
            .Select(id => Distribute(id, now))
            .OfType<Album>()
            .ToList();

        Albums = [.. albums.OrderBy(static album => album.State.status).ThenByDescending(static album => album.State.endTime)];
        nextChange = appointments.SelectMany(static season => (DateTime[])[season.StartTime, season.EndTime])
            .Where(moment => moment >= now)
            .DefaultIfEmpty(DateTime.MaxValue)
            .Min();
        albumsStateChanged.Raise();
    }

    /// <summary>Returns the album if the player is to see it.</summary>
    Album? Distribute(AlbumID id, DateTime now)
    {
        if (!balances.TryGetAlbumData(id, out var data))
        {
            saveSystem.GetStateByAlbumID(id)?.status = AlbumStatus.Unknown;
            return null;
        }

        var state = saveSystem.InitAlbumState(data);
        var begun = appointments.FindAll(season => season.albumID == id && season.StatusAt(now) is not AlbumStatus.Unknown);
        if ((begun.Find(season => season.StatusAt(now) is AlbumStatus.Active) ?? begun.FirstOrDefault()) is { } current)
        {
            (state.status, state.rechargeTime, state.endTime) = (current.StatusAt(now), current.StartTime.TimeOfDay, current.EndTime);
        }
        else
        {
            // The player keeps an album with photos in it when the schedule has moved on.
            state.status = state.AmountReadyForClaimAndClaimedPhotos > 0 ? AlbumStatus.Passed : AlbumStatus.Unknown;
        }

        SenderAlbumsEvents.TrySendChangedAlbumState(state, state.status);
        return state.status is AlbumStatus.Unknown ? null : new(data, state);
    }
}

/// <summary>An album's balance together with the player's progress in it.</summary>
public sealed record Album(AlbumData Data, AlbumStateContainer State)
{
    public bool IsActive => State.status is AlbumStatus.Active;
}
