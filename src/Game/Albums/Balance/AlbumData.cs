using Kestova.Game.Content;

namespace Kestova.Game.Albums;

/// <summary>One album as the current balance makes it.</summary>
/// <param name="cheapestChestExchangePrice">In duplicates; 0 when none of its chests has a price.</param>
public sealed record AlbumData(
    AlbumID id,
    List<AlbumPhotoSet> photoSets,
    List<AlbumChestsConfig> chestsConfigs,
    List<AlbumProgressRewards> progressRewards,
    AlbumViewResources viewResources,
    int cheapestChestExchangePrice)
{
    /// <summary>The photos of all sets, in the album's order.</summary>
    public List<PhotoData> Photos { get; } = [.. photoSets.SelectMany(static set => set.photosData)];

    public int GetPhotosAmount() => Photos.Count;

    /// <summary>Counts from 0 through all sets.</summary>
    public int GetPhotoIndex(string photoID) => Math.Max(0, Photos.FindIndex(photo => photo.id == photoID));

    public PhotoResource GetResourcesByID(string photoID)
    {
        if (viewResources.photosSet.SelectMany(static set => set.photos).FirstOrDefault(photo => photo.photoID == photoID) is { } found) return found;
        Log.Error(new InfoException($"Photo not found for ID: {photoID}"));
        return new(photoID, "", "", "");
    }

    /// <summary>After the last photo comes the first.</summary>
    public PhotoResource GetNextPhoto(string photoID) => GetNeighbour(photoID, 1);

    public PhotoResource GetPreviousPhoto(string photoID) => GetNeighbour(photoID, Photos.Count - 1);

    public int CountExchanges(int duplicates) => cheapestChestExchangePrice > 0 ? duplicates / cheapestChestExchangePrice : 0;

    PhotoResource GetNeighbour(string photoID, int step) => GetResourcesByID(Photos[(GetPhotoIndex(photoID) + step) % Photos.Count].id);
}

/// <param name="name">The text key of the album's title.</param>
public sealed record AlbumViewResources(AlbumID albumID, string name, List<PhotoResourceSet> photosSet);

public sealed record PhotoResourceSet(List<PhotoResource> photos);

/// <param name="picture">One picture serves the grid and the preview, since it is painted at the size in which it is shown.</param>
/// <param name="name">The text key of the caption.</param>
/// <param name="description">The text key of what the preview adds to it.</param>
public sealed record PhotoResource(string photoID, string picture, string name, string description)
{
    public RemoteSprite? GetSprite() => picture.Length > 0 ? AssetDeliveryManager.GetRemoteSprite(picture) : null;
}
