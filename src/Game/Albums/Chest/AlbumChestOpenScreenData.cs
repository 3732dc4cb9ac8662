namespace Kestova.Game.Albums;

/// <summary>The photos that album chests have given.</summary>
public sealed record AlbumChestOpenScreenData(
    IReadOnlyList<string> PhotoIDs, IReadOnlyList<string> NewPhotoIDs, int TotalDuplicateCount, int NewDuplicateCount, int ChestRollsCount)
{
    /// <summary>The album that they belong to; none if no album was running.</summary>
    public AlbumData? Album { get; init; }
}

/// <summary>Opens that many album chests. The photos are the player's at once.</summary>
public delegate AlbumChestOpenScreenData GetAlbumChestRewards(int amount, SenderAlbumsEvents.SourceOfRewards source);

/// <summary>Shows photos that have already been granted.</summary>
public delegate void ShowAlbumChestScreen(AlbumChestOpenScreenData data);
