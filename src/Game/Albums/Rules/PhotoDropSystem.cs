/*
 * Picks the photo that a chest roll gives. GetDropType reads the chest's table to decide between
 * owned, new and all photos, and GetPhoto then draws one of that kind. The saved progress is only
 * read here; AlbumsSaveSystem.UpdateDuplicatesInRow records the outcome, and its count of
 * duplicates steers the next roll.
 */
namespace Kestova.Game.Albums;

public enum AlbumChestDropType
{
    Unknown,
    DropsOwned,
    DropBetweenAll,
    DropsNew,
}

/// <summary>Chooses the photo of one roll. The chest's table bounds how many duplicates come in a row.</summary>
public static class PhotoDropSystem
{
    static RandomSource RandomSource => Stage.Current.RandomSource;

    /// <param name="chest">With this roll counted.</param>
    public static PhotoProgressData GetPhoto(AlbumStateContainer album, AlbumChestProgressData chest, AlbumChestsConfig table)
    {
        var photos = album.photosData;
        if (album.IsComplete) return photos[RandomSource.Range(0, photos.Count)];

        // Chances for photos outside the album are dropped, so the lookups below can't return
        // null.
        var all = table.photoChances.FindAll(chance => album.FindPhoto(chance.photoId) is not null);
        var owned = all.FindAll(chance => album.FindPhoto(chance.photoId)!.IsFound);
        // A kind without candidates falls back to a weighted draw from all.
        var id = GetDropType(table, chest, photos.Count(static photo => !photo.IsFound)) switch
        {
            AlbumChestDropType.DropsOwned when owned.Count > 0 => owned[RandomSource.Range(0, owned.Count)].photoId,
            AlbumChestDropType.DropsNew when owned.Count < all.Count => DrawByWeight([.. all.Except(owned)]),
            _ when all.Count > 0 => DrawByWeight(all),
            _ => photos[0].photoID,
        };
        return album.FindPhoto(id)!;
    }

    public static AlbumChestDropType GetDropType(AlbumChestsConfig table, AlbumChestProgressData chest, int missing)
    {
        var rows = table.rolls;
        if (rows.Count == 0) return AlbumChestDropType.DropBetweenAll;

        // Rows must ascend by minRollsCondition: with 0, 10 and 20, roll 12 starts at the second.
        // Few missing photos can move it further.
        var row = 0;
        while (row + 1 < rows.Count && rows[row + 1].minRollsCondition <= chest.rollsCount) row++;
        while (row + 1 < rows.Count && rows[row].totalMissPhoto > missing && rows[row + 1].totalMissPhoto > missing) row++;

        // With limits 1 and 3, a count of 0 gives owned, 1 or 2 gives all, and 3 gives new.
        if (chest.duplicatesInRow < rows[row].minDuplicatesInRow) return AlbumChestDropType.DropsOwned;
        return chest.duplicatesInRow >= rows[row].maxDuplicatesInRow ? AlbumChestDropType.DropsNew : AlbumChestDropType.DropBetweenAll;
    }

    static string DrawByWeight(List<PhotoDropChance> chances)
    {
        // Weights 1 and 3 with a value of 0.5: left goes 2, 1, -2, so the second wins.
        var left = RandomSource.Value * chances.Sum(static chance => chance.weight);
        foreach (var chance in chances)
        {
            if ((left -= chance.weight) <= 0) return chance.photoId;
        }

        // Rounding can leave a little over.
        return chances[^1].photoId;
    }
}
