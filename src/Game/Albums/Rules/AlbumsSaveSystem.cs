namespace Kestova.Game.Albums;

/// <summary>Holds the albums' progress and keeps it in the profile.</summary>
public sealed class AlbumsSaveSystem
{
    const string DamagedKey = "ProfileStorage_albumsSave_damaged";

    public event Action? onSavePerformed;

    public AlbumsProgressData progressData { get; private set; } = new();

    /// <summary>The album that gets the photos out of chests: the first one that runs.</summary>
    public AlbumStateContainer? ActiveAlbum => progressData.states.Find(static album => album.status is AlbumStatus.Active);

    /// <summary>A text that can't be read is logged and moved to a spare key, so that the next save doesn't overwrite it.</summary>
    public void Load()
    {
        if (ProfileStorage.albumsSave is not { Length: > 0 } text) return;
        if (DataStorage.ReadRecord<AlbumsProgressData>(text, JsonUtil.SerializerMode.Default) is { states: not null } read) progressData = read;
        else DataStorage.SetString(DamagedKey, text, false);
    }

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
