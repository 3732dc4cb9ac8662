/*
 * Draws photos for a number of chests and reports which were new and how many were duplicates.
 * Both methods change the saved progress in memory.
 */
namespace Kestova.Game.Albums;

/// <summary>Opens album chests, each of which holds one photo. The caller saves.</summary>
public sealed class AlbumChest(AlbumsSaveSystem saveSystem)
{
    public const string FAKE_PHOTO_ID = "fake";

    public AlbumChestOpenScreenData GetRewards(Album album, string chestID, int amount)
    {
        var chest = album.State.GetOrAddChest(chestID);
        // Taken before the draws, it holds the same objects that they change, so those found
        // afterwards are new. If A is missing and the draws give A, A and B, found is A and the
        // duplicates are 2.
        var missing = album.State.photosData.FindAll(static photo => !photo.IsFound);
        var photos = new List<string>();
        for (var i = 0; i < amount; i++)
        {
            // Raised first, so the draw sees its own roll counted.
            chest.rollsCount++;
            var photo = PhotoDropSystem.GetPhoto(album.State, chest, album.Data.chestsConfigs[0]);
            saveSystem.UpdateDuplicatesInRow(album.State, chest, photo);
            photos.Add(photo.photoID);
        }

        List<string> found = [.. missing.Where(static photo => photo.IsFound).Select(static photo => photo.photoID)];
        return new(photos, found, saveSystem.progressData.duplicates, amount - found.Count, amount) { Album = album.Data };
    }

    /// <summary>While no album runs, every chest gives a duplicate.</summary>
    public AlbumChestOpenScreenData GetFakeRewards(int count) =>
        new([.. Enumerable.Repeat(FAKE_PHOTO_ID, count)], [], saveSystem.progressData.duplicates += count, count, count);
}
