using System.Text.Json.Serialization;

namespace Kestova.Game.Albums;

public enum AlbumStatus
{
    /// <summary>Scheduled, but not started.</summary>
    Unknown,
    Active,
    Passed,
}

public enum PhotoState
{
    Unknown,

    /// <summary>Not found yet.</summary>
    Closed,
    ReadyForClaim,
    Claimed,
}

public enum AlbumRewardState
{
    Unknown,

    /// <summary>The album has too few photos for it.</summary>
    Recharging,
    Available,

    /// <summary>Waits for the daily recharge.</summary>
    Cooldown,
    Empty,
}

/// <summary>The saved progress of all albums.</summary>
public sealed class AlbumsProgressData
{
    /// <summary>One pool for all albums.</summary>
    public int duplicates;

    public List<AlbumStateContainer> states = [];
}

/// <summary>The saved progress of one album.</summary>
public sealed class AlbumStateContainer
{
    public AlbumID albumID;
    public AlbumStatus status;
    public List<AlbumChestProgressData> chestsData = [];
    public List<PhotoProgressData> photosData = [];

    /// <summary>Found photos that the current balance lacks. They return with a balance that has them.</summary>
    public List<PhotoProgressData> retiredPhotos = [];

    public List<AlbumRewardsProgressData> rewardsProgressData = [];

    /// <summary>The time of day at which milestones recharge, in universal time.</summary>
    public TimeSpan rechargeTime;

    public DateTime endTime;

    [JsonIgnore] public int AmountCollectedPhotos => photosData.Count(static photo => photo.state is PhotoState.Claimed);

    [JsonIgnore] public int AmountReadyForClaimAndClaimedPhotos => photosData.Count(static photo => photo.IsFound);

    [JsonIgnore] public bool IsComplete => photosData.TrueForAll(static photo => photo.IsFound);

    [JsonIgnore] public bool HasMilestoneToClaim => rewardsProgressData.Exists(static reward => reward.state is AlbumRewardState.Available);

    public PhotoState GetPhotoState(string photoID) => FindPhoto(photoID)?.state ?? PhotoState.Unknown;

    public PhotoProgressData? FindPhoto(string photoID) => photosData.Find(photo => photo.photoID == photoID);

    /// <summary>Gives the lists the shape that the album has today, which a remote balance may have changed. No progress is dropped.</summary>
    public void Match(AlbumData album)
    {
        List<PhotoProgressData> known = [.. photosData, .. retiredPhotos];
        photosData = album.Photos.ConvertAll(photo => known.Find(saved => saved.photoID == photo.id) ?? new() { photoID = photo.id });
        retiredPhotos = [.. known.Except(photosData).Where(static photo => photo.IsFound)];
        while (rewardsProgressData.Count < album.progressRewards.Count) rewardsProgressData.Add(new());
        foreach (var chest in album.chestsConfigs) GetOrAddChest(chest.chestID);
    }

    public AlbumChestProgressData GetOrAddChest(string chestID)
    {
        if (chestsData.Find(chest => chest.chestID == chestID) is { } known) return known;
        chestsData.Add(new() { chestID = chestID });
        return chestsData[^1];
    }
}

public sealed class AlbumChestProgressData
{
    public string chestID = "";
    public int rollsCount;
    public int duplicatesInRow;
}

public sealed class PhotoProgressData
{
    public string photoID = "";
    public PhotoState state = PhotoState.Closed;

    [JsonIgnore] public bool IsFound => state is PhotoState.ReadyForClaim or PhotoState.Claimed;
}

public sealed class AlbumRewardsProgressData
{
    public AlbumRewardState state = AlbumRewardState.Recharging;

    /// <summary>When it was last collected, in universal time; empty before the first time.</summary>
    public string cooldownStart = "";

    public int amountOfTaps;
}
