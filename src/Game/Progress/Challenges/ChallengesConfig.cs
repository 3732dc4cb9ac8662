using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Progress;

/// <summary>The pools that a completed season's daily challenge is drawn from.</summary>
public sealed partial class ChallengesConfig
{
    /// <summary>The id of the challenge that older versions saved without an id.</summary>
    const string First = "ChallengeSeason1";

    /// <summary>The prefix of the challenge's order ids and the suffix of its storage key.</summary>
    public string challengeID { get; private set; } = "";

    public List<ChallengesPool> mainPools { get; private set; } = [];

    public ChallengesPool fillerPool { get; private set; } = new([]);

    /// <summary>The extra reward of an order that costs less than the first tier.</summary>
    public List<ItemObject> rewards1 { get; private set; } = [];

    /// <summary>The extra reward of every other order.</summary>
    public List<ItemObject> rewards2 { get; private set; } = [];

    /// <summary>The reward tiers, the cheapest first.</summary>
    public List<ChallengesReward> rewardsPattern { get; private set; } = [];

    /// <summary>The portraits for its orders.</summary>
    public List<Sprite> clients { get; private set; } = [];

    public ResourcesPack? resourcesPack { get; private set; }

    public bool configWasInited { get; private set; }

    public void Init(ResourcesPack? resourcesPack)
    {
        if (configWasInited) return;
        if (resourcesPack is null)
        {
            Log.Error(new InfoException("ResourcesPack is null!"));
            return;
        }

        this.resourcesPack = resourcesPack;
        MigrateSaves();
        configWasInited = true;
    }

    /// <summary>Replaces the pools; an empty id keeps the current id.</summary>
    public void SetValuesFromBalanceConfig(
        List<ChallengesPool> mainPools,
        ChallengesPool fillerPool,
        List<ItemObject> rewards1,
        List<ItemObject> rewards2,
        List<ChallengesReward> rewardsPattern,
        string id)
    {
        this.mainPools = mainPools;
        this.fillerPool = fillerPool;
        this.rewards1 = rewards1;
        this.rewards2 = rewards2;
        this.rewardsPattern = rewardsPattern;
        if (id.Length > 0) challengeID = id;
    }

    public void SetClients(Sprite[] clients) => this.clients = [.. clients];

    void MigrateSaves()
    {
        if (challengeID != First || ProfileStorage.GetChallengesSave("") is not { Length: > 0 } save) return;
        ProfileStorage.SetChallengesSave(First, save);
        ProfileStorage.DeleteChallengesSave("");
        DataStorage.Save(false);
    }
}
