using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>The base of levels and orders: each is completed once and grants rewards.</summary>
public abstract class RewardedStep
{
    bool? completed;
    List<ItemPack> importedRewards = [];

    /// <summary>Its completion is stored under this name, so no level may share it with an order.</summary>
    public string id = "";

    public int rewardsExp;

    /// <summary>The built-in rewards.</summary>
    public IReadOnlyList<ItemPack> rewardsItems = [];

    /// <summary>The imported rewards, or else the built-in ones.</summary>
    public IReadOnlyList<ItemPack> rewardsData => importedRewards.Count > 0 ? importedRewards : rewardsItems;

    /// <summary>Cached after the first read, so other objects with the same id don't see a change.</summary>
    public bool Completed
    {
        get => completed ??= DataStorage.GetBool(Key, false, false);
        set
        {
            DataStorage.SetBool(Key, value, false);
            DataStorage.Save(false);
            completed = value;
        }
    }

    string Key => $"{ProfileStorage.GOAL_COMPLETED_STATE}/{id}";

    /// <param name="copies">How often each item is given. Currencies come once.</param>
    public IEnumerable<ItemPack> GetRewards(int copies) => rewardsData.Select(pack => pack.Kind is RewardType.Item ? new(pack.s, copies) : pack);

    /// <summary>Replaces the rewards. An invalid reward and all after it are skipped.</summary>
    public bool ImportRewards(IReadOnlyCollection<ItemPack>? newRewards, out string errorMessage)
    {
        importedRewards = [];
        errorMessage = "";
        if (newRewards is not { Count: > 0 })
        {
            errorMessage = NoRewards;
            Log.Error($"{NoRewards} {Context}");
            return false;
        }

        foreach (var pack in newRewards)
        {
            if (!pack.TryGetRewardType(out var type) || type is not (RewardType.Coins or RewardType.Gems or RewardType.Energy or RewardType.Item))
            {
                errorMessage = NotSupported(pack);
                Log.Error($"{errorMessage} {pack}");
                return false;
            }

            importedRewards.Add(pack);
        }

        return true;
    }

    /// <summary>Returns to the built-in rewards.</summary>
    public virtual void ResetRewards() => importedRewards = [];

    /// <summary>Makes the next read of <see cref="Completed"/> go to the store.</summary>
    public void ResetCache() => completed = null;

    /// <summary>Makes the imported rewards the built-in ones.</summary>
    internal virtual void KeepImports()
    {
        rewardsItems = rewardsData;
        importedRewards = [];
    }

    private protected void CopyRewards(RewardedStep other) => importedRewards = [.. other.importedRewards];

    private protected abstract string NoRewards { get; }

    /// <summary>The step's name in error messages.</summary>
    private protected abstract string Context { get; }

    private protected abstract string NotSupported(ItemPack pack);
}
