namespace Kestova.Game.Progress;

/// <summary>The orders of one day, as they are stored.</summary>
public sealed class ChallengesSave
{
    /// <summary>The random seed, which identifies the day.</summary>
    public int seed;

    /// <summary>When the orders were drawn.</summary>
    public string time = "";

    /// <summary>What each order asks for, in the order in which they are shown.</summary>
    public List<ChallengesPoolPair> values = [];
}
