namespace Kestova.Game.Albums;

/// <summary>Holds the albums' progress and keeps it in the profile.</summary>
public sealed class AlbumsSaveSystem
{
    public event Action? onSavePerformed;

    public AlbumsProgressData progressData { get; private set; } = new();

    /// <summary>The album that gets the photos out of chests: the first one that runs.</summary>
    public AlbumStateContainer? ActiveAlbum => progressData.states.Find(static album => album.status is AlbumStatus.Active);

    public void Load() =>
        progressData = DataStorage.GetObject<AlbumsProgressData>(
            ProfileStorage.ALBUMS_SAVE, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? progressData;

    public void Save()
    {
        ProfileStorage.albumsSave = JsonUtil.Serialize(progressData, JsonUtil.SerializerMode.Default);
        DataStorage.Save(false);
        onSavePerformed.Raise();
    }

    public AlbumStateContainer? GetStateByAlbumID(AlbumID id) => progressData.states.Find(album => album.albumID == id);

    /// <summary>Gives the album a record, or brings the one that it has into today's shape. It doesn't save.</summary>
    public AlbumStateContainer InitAlbumState(AlbumData album)
    {
        var state = GetStateByAlbumID(album.id);
        if (state is null) progressData.states.Add(state = new() { albumID = album.id });
        state.Match(album);
        return state;
    }

    /// <summary>Records the photo that a roll has given, as a find or as a duplicate. It doesn't save.</summary>
    public void UpdateDuplicatesInRow(AlbumStateContainer album, AlbumChestProgressData chest, PhotoProgressData photo)
    {
        var before = photo.state;
        if (photo.IsFound)
        {
            chest.duplicatesInRow++;
            progressData.duplicates++;
        }
        else
        {
            (chest.duplicatesInRow, photo.state) = (0, PhotoState.ReadyForClaim);
            SenderAlbumsEvents.TrySendManualCompletedAlbumState(album);
        }

        SenderAlbumsEvents.SendPhotoClaimedEvent(album, before, photo.photoID);
    }
}
