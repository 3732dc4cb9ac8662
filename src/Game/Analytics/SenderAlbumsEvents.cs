namespace Kestova.Analytics;

/// <summary>Reports what the player gets for the album.</summary>
public static class SenderAlbumsEvents
{
    /// <summary>The source reported with the next rewards; set it before granting them.</summary>
    public static SourceOfRewards source { get; set; }

    public static void ResetAll() => source = SourceOfRewards.Unknown;

    /// <summary>The member names are sent to analytics.</summary>
    public enum SourceOfRewards
    {
        Unknown,
        Exchange,
        Purchase,
        Mailbox,
        Other,
        NewAlbumPopup,
        OrderCompleted,
        Sidejob,
        Workshop,
        MergeTreasures,
    }
}
