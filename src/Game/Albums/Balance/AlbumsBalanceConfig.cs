namespace Kestova.Game.Albums;

/// <summary>The remote value that chooses the tables of each album, and prices the exchange of duplicates.</summary>
public sealed class AlbumsBalanceConfig
{
    public List<AlbumsChestExchangeConfig> chests_duplicates_balance = [];
    public List<AlbumConfig> albums = [];
}

public sealed class AlbumsChestExchangeConfig : ICheckedRecord
{
    public string chest_id = "";

    /// <summary>How many duplicates buy one such chest.</summary>
    public int value;

    public string? FindFault() => value < 1 ? "costs no duplicates" : null;
}

/// <summary>The ids of the built-in tables that an album uses.</summary>
public sealed class AlbumConfig : AlbumEntry
{
    public string balance_chests_id = "";
    public string balance_rewards_photos_claim_id = "";
    public string balance_rewards_progress_bar_id = "";
}
