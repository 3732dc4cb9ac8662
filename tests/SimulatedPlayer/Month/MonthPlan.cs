namespace Kestova.SimulatedPlayer;

/// <summary>Who lives in the game, for how long, and under which conditions.</summary>
public sealed record MonthPlan
{
    /// <summary>Decides everything that is left to chance, in the game and in the player.</summary>
    public ulong Seed { get; init; } = 1;

    public int Days { get; init; } = 30;

    /// <summary>The hours of each day's visits, in universal time.</summary>
    public int[] Hours { get; init; } = [8, 13, 18, 21];

    /// <summary>The most moves on one board in a visit. These take a person about ten minutes.</summary>
    public int MovesPerBoard { get; init; } = 250;

    /// <summary>The level to begin with; none for a newcomer. The field is as new, so only a season's first level is sure to be playable.</summary>
    public int? Level { get; init; }

    /// <summary>Whether everything is switched on, the outside services fail in turn, and the game is killed at times.</summary>
    public bool IsRough { get; init; }

    /// <summary>Whether the player ever completes a test purchase.</summary>
    public bool Pays { get; init; } = true;

    /// <summary>The folder for a picture of the village and one of the board on each day; none for no pictures.</summary>
    public string? Pictures { get; init; }
}
