namespace Kestova.Analytics;

/// <summary>Reports what the player gets for the album.</summary>
public static class SenderAlbumsEvents
{
    /// <summary>What the next rewards are for. Whoever hands them out says it first.</summary>
    public static SourceOfRewards source { get; set; }

    public static void ResetAll() => source = SourceOfRewards.Unknown;

    /// <summary>The names are sent.</summary>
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
