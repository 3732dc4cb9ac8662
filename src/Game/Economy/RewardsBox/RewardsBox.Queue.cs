using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Economy;

/// <summary>The reward queue. Any feature may add to it, even when no box is on screen.</summary>
public sealed partial class RewardsBox
{
    const string SaveKey = "ProfileStorage_rewards_items";

    static readonly RewardsBoxStorage storage = new(SaveKey);
    static ActivityRewardsEraser rewardsEraser = new();

    public static event Action? onRewardAdded;

    static List<RewardItemData> Queue => storage.GetRewardsBoxData().items;

    /// <summary>Queues an item in its field's rewards box.</summary>
    /// <param name="chainType">The chain's name.</param>
    /// <param name="epIndex">The episode that it was won in; -1 for the current one.</param>
    /// <param name="restoredItem">The player owned it before, so it isn't announced.</param>
    /// <param name="amount">How many of it, up to <see cref="Amounts.MaxItems"/>.</param>
    public static void AddRewardItem(string chainType, int order, FieldGroup fieldGroup, int epIndex = -1, bool restoredItem = false, int amount = 1)
    {
        amount = Math.Min(amount, Amounts.MaxItems);
        for (var i = 0; i < amount; i++) Queue.Add(Describe(chainType, order, fieldGroup, epIndex));
        Save();
        var cause = restoredItem ? "no room on the board" : "";
        PaymentLog.Add($"{CodeOf(chainType, order)} +{amount} in the rewards box", RewardOrigin.For(cause));
        if (!restoredItem) onRewardAdded.Raise();
        Log.Guard(FTUEEnergyContainer.TryStart, nameof(FTUEEnergyContainer));
        if (ResourcesPack.instance.GetItemData(chainType, order) is not { } item) return;
        for (var i = 0; i < amount; i++) EventItemEarn.Send(item.itemCode);
    }

    /// <summary>Queues an item behind the next two.</summary>
    public static void AddItemForFTUEEnergyContainer(ItemData itemData)
    {
        Queue.Insert(Math.Max(0, Queue.Count - 2), Describe(itemData.ChainName, itemData.Order, itemData.fieldGroup, -1));
        Save();
    }

    public static void ClearRewards()
    {
        Queue.Clear();
        Save();
    }

    public static void ClearRewardsForField(FieldGroup fieldGroup)
    {
        var removed = Queue.RemoveAll(item => item.fieldGroup == fieldGroup);
        if (removed > 0) PaymentLog.Add($"{removed} items removed", RewardOrigin.For($"rewards box, end of {fieldGroup}"));
        Save();
    }

    /// <summary>Drops the queued rewards of an activity's field, if the settings ask for that.</summary>
    public static void EraserRewards(FieldGroup fieldGroup)
    {
        var isErased = fieldGroup.Type switch
        {
            FieldGroup.FIELD_TYPE_SIDEJOBS => rewardsEraser.config.sj,
            FieldGroup.FIELD_TYPE_WORKSHOPS => rewardsEraser.config.ws,
            _ => false,
        };
        if (isErased) ClearRewardsForField(fieldGroup);
    }

    public static bool ContainsObjects(string itemCode) =>
        Queue.Exists(item => ResourcesPack.instance.GetItemData(item.chainName, item.order)?.itemCode == itemCode);

    public static void ResetAll()
    {
        storage.Reset();
        rewardsEraser = new();
        created = null;
        onRewardAdded = null;
    }

    static string CodeOf(string chain, int order) => ResourcesPack.instance.GetItemData(chain, order)?.itemCode ?? $"{chain} {order}";

    static RewardItemData Describe(string chain, int order, FieldGroup fieldGroup, int episode)
    {
        if (episode == -1) episode = ProfileStorage.GetEpisodeIndex();
        return new(chain, order, episode, chain == ItemPack.StimulusChest ? SeasonOf(episode) : fieldGroup);
    }

    static FieldGroup SeasonOf(int episode) => FieldGroup.CreateSeasons(FieldGroup.GetSeasonByEpisode(episode));

    /// <summary>Repairs queued items that content has since moved to another field. An item that nobody knows stays as it is.</summary>
    static void RepairFields()
    {
        foreach (var item in Queue)
        {
            if (item.chainName == ItemPack.StimulusChest) item.fieldGroup = SeasonOf(item.episodeWhenReceived);
            else if (ResourcesPack.instance.TryGetChain(item.chainName, out var chain)
                && chain.GetItemAt(item.order) is { currentItemData: var data })
            {
                item.fieldGroup = data.fieldGroup;
            }
        }

        Save();
    }

    static void Save() => storage.SetRewardsBoxData(storage.GetRewardsBoxData());
}
