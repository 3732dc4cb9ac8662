using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>Orders of which a challenge takes one.</summary>
public sealed record ChallengesPool(List<ChallengesPoolPair> elements)
{
    /// <summary>Whether its orders ask for one item; all others give two.</summary>
    public bool IsSingle => elements is [{ items.Count: 1 }, ..];

    /// <summary>False if it refers to unknown items.</summary>
    public bool IsWhole => elements.Count > 0 && elements.TrueForAll(pair => pair.items.Count >= (IsSingle ? 1 : 2));
}

/// <summary>What one order asks for.</summary>
public sealed class ChallengesPoolPair
{
    public List<ChallengesGoal> items = [];
}

/// <summary>An item that a challenge asks for. Stored challenges hold it under these names, in this order.</summary>
public sealed class ChallengesGoal
{
    public ChainType chainType;
    public string chainName = "";
    public int order;
    public int amount;

    /// <summary>The energy needed to make the items.</summary>
    public int eCost;
}

/// <summary>A reward tier: what an order pays from that energy cost on.</summary>
public sealed record ChallengesReward(int eCost, int expValue, List<ItemObject> rewardsItems)
{
    public ChallengesReward GetCopy() => this with { rewardsItems = [.. rewardsItems] };
}
