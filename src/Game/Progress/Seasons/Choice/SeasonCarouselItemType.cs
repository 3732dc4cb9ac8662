namespace Kestova.Game.Progress;

/// <summary>Where a season lies from the player's point of view.</summary>
public enum SeasonCarouselItemType
{
    Passed,
    Current,
    Locked,

    /// <summary>The last season, as long as nobody plays it.</summary>
    ComingSoon,

    /// <summary>No season, but our other game.</summary>
    Crosspromo,
}
