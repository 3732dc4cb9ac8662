using System.Globalization;
using Kestova.Game.Board;
using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>An order: the items that a customer wants and the rewards for them.</summary>
public sealed class Goal : RewardedStep
{
    const int CompletedWeight = 100_000;
    const int ReadyWeight = 10_000;
    const int None = -1;

    int[]? numbers;

    public List<GoalTarget> goalTarget = [];
    public List<ItemPack> rewardsAlbums = [];

    /// <summary>The portrait of who placed the order.</summary>
    public Sprite? clientImage;

    public bool Ready => goalTarget.TrueForAll(static target => target.currentAmount >= target.targetAmount);

    /// <summary>The sort key among a level's orders; higher is closer to completion.</summary>
    public int Weight
    {
        get
        {
            if (Completed) return CompletedWeight;
            var isFull = goalTarget.TrueForAll(static target => target.Weight == GoalTarget.FullWeight);
            return goalTarget.Sum(static target => target.Weight) + (isFull ? ReadyWeight : 0);
        }
    }

    /// <summary>The id of a level's order holds three numbers, such as 2/5/3; -1 for one that is missing.</summary>
    public int seasonNumber => NumberAt(0);

    public int levelIndex => NumberAt(1);

    public int orderIndex => NumberAt(2);

    /// <summary>Whether it is still open and asks for such an item.</summary>
    public bool Wants(ItemData item) => !Completed
        && goalTarget.Exists(target => target.item is { } wanted && wanted.currentItemData.CompareChainAndOrder(item));

    public Goal Clone()
    {
        var copy = new Goal { id = id, rewardsExp = rewardsExp, rewardsItems = rewardsItems, rewardsAlbums = [.. rewardsAlbums], clientImage = clientImage };
        copy.CopyRewards(this);
        for (var index = 0; index < goalTarget.Count; index++)
        {
            if (goalTarget[index].Clone() is { } target) copy.goalTarget.Add(target);
            // The second place of a season's challenge may be empty.
            else if (index != 1) Log.Error($"Skipping cloning invalid goal target {id}");
        }

        return copy;
    }

    public override string ToString() => $"Goal: {id}";

    private protected override string NoRewards => "Null or empty rewards";

    private protected override string Context => $"for level {id}";

    private protected override string NotSupported(ItemPack pack) => $"Not supported {pack.s}";

    int NumberAt(int index)
    {
        numbers ??= Array.ConvertAll(id.Split('/'), static part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : None);
        if (index < numbers.Length) return numbers[index];
        Log.Error("Can't get array element");
        return None;
    }
}
