namespace Kestova.Game.Progress;

/// <summary>A season's state relative to the player's progress.</summary>
public enum SeasonCarouselItemType
{
    Passed,
    Current,
    Locked,

    /// <summary>The last season, until the player reaches it.</summary>
    ComingSoon,

    /// <summary>No season, but our other game.</summary>
    Crosspromo,
}
