using System.Globalization;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

// The day seeds every draw, so that all players get the same orders.
public sealed partial class ChallengesConfig
{
    public const string CHALLENGES_TIMER_ID = "challenges_timer";
    public const int MAX_ITEMS_IN_CHALLENGE = 10;
    public const int ORDERS_COUNT = 5;

    const int Singles = 4;
    const int Doubles = 3;

    List<Goal>? goals;

    /// <summary>The most recently drawn orders.</summary>
    public ChallengesSave? currentSave { get; private set; }

    public List<Goal> Goals => GetGoals();

    static int Today => (IndividualTimer.Today - new DateTime(2022, 1, 1)).Days;

    /// <summary>The daily orders. Completed ones stay completed until the next draw.</summary>
    public List<Goal> GetGoals()
    {
        if (configWasInited) return goals ??= CreateGoals(resetCompletion: false);
        Log.Error(new InfoException($"ChallengesConfig with ID: {challengeID} not initialized!"));
        return [];
    }

    /// <summary>Starts a new day with no orders completed.</summary>
    public void RecalculateGoals()
    {
        if (configWasInited) goals = CreateGoals(resetCompletion: true);
    }

    List<Goal> CreateGoals(bool resetCompletion)
    {
        if (CalculateChallenge() is not { } challenge) return [];
        var draw = new SeededDraw(challenge.seed);
        clients = draw.Shuffle(clients);
        List<Goal> orders = [];
        foreach (var (index, pair) in challenge.values.Index())
        {
            var reward = GetRewardByECost(pair.items.Sum(static item => item.eCost), draw);
            var goal = new Goal
            {
                id = string.Create(CultureInfo.InvariantCulture, $"{challengeID}{index}"),
                goalTarget = TargetsOf(pair),
                clientImage = clients[index],
                rewardsExp = reward.expValue,
            };
            if (!goal.ImportRewards(reward.rewardsItems.ConvertAll(static item => new ItemPack(item.GetItemCode(), 1)), out var error))
            {
                Log.Error($"Error importing rewards for goal {goal.id}: {error}");
            }

            if (resetCompletion) goal.Completed = false;
            orders.Add(goal);
        }

        return orders;
    }

    /// <summary>Two pools may give the same item. It is then one target, or the same piece would count for both.</summary>
    List<GoalTarget> TargetsOf(ChallengesPoolPair pair) =>
    [
        .. pair.items.GroupBy(static item => (item.chainName, item.order)).Select(same => new GoalTarget(
            resourcesPack!.GetItemObject(same.Key.chainName, same.Key.order, locked: false, skipBoxed: true), same.Sum(static item => item.amount))),
    ];

    /// <summary>Draws and stores the daily orders' items; returns null if the pools are too small.</summary>
    ChallengesSave? CalculateChallenge()
    {
        var today = Today;
        var draw = new SeededDraw(today);
        var items = DrawItems(draw);
        if (items.Count < MAX_ITEMS_IN_CHALLENGE || clients.Count < ORDERS_COUNT || rewardsPattern.Count == 0 || rewards1.Count == 0 || rewards2.Count == 0)
        {
            Log.Error($"{challengeID} has too little to draw {ORDERS_COUNT} orders from.");
            return null;
        }

        currentSave = new()
        {
            seed = today,
            time = Stage.Current.Clock.UtcNow.ToString(CultureInfo.InvariantCulture),
            values = draw.Shuffle(Enumerable.Range(0, ORDERS_COUNT)
                .Select(order => new ChallengesPoolPair { items = [items[order], items[order + ORDERS_COUNT]] })),
        };
        ProfileStorage.SetChallengesSave(challengeID, JsonUtil.Serialize(currentSave, JsonUtil.SerializerMode.Fast));
        DataStorage.Save(false);
        return currentSave;
    }

    /// <summary>Six items from pools that give two, and then four from the others.</summary>
    List<ChallengesGoal> DrawItems(SeededDraw draw)
    {
        var pools = draw.Shuffle(mainPools.Where(static pool => pool.IsWhole));
        return
        [
            .. pools.Where(static pool => !pool.IsSingle).Take(Doubles).SelectMany(pool => draw.Pick(pool.elements).items.Take(2)),
            .. pools.Where(static pool => pool.IsSingle).Take(Singles).Select(pool => draw.Pick(pool.elements).items[0]),
        ];
    }

    /// <summary>The highest reward tier that the cost reaches, plus one item; below the first tier, a cheaper item.</summary>
    ChallengesReward GetRewardByECost(int eCost, SeededDraw draw)
    {
        var reached = rewardsPattern.TakeWhile(rung => rung.eCost <= eCost).LastOrDefault();
        var reward = (reached ?? rewardsPattern[0]).GetCopy();
        reward.rewardsItems.Add(draw.Pick(reached is null ? rewards1 : rewards2));
        return reward;
    }
}
