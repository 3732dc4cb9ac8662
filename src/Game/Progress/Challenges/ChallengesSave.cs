namespace Kestova.Game.Progress;

/// <summary>The orders of one day, as they are stored.</summary>
public sealed class ChallengesSave
{
    /// <summary>The day.</summary>
    public int seed;

    /// <summary>When they were drawn.</summary>
    public string time = "";

    /// <summary>What each order asks for, in the order in which they are shown.</summary>
    public List<ChallengesPoolPair> values = [];
}
