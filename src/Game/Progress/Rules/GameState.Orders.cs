using Kestova.Ads;
using Kestova.Game.Economy;
using Kestova.Game.Platform;
using Kestova.Game.Social;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Progress;

/// <summary>Completing orders: removing their items and granting their rewards.</summary>
public sealed partial class GameState
{
    /// <summary>Completes an order. Only <see cref="GoalsController"/> may call it, after checking that the order is ready.</summary>
    public void CompleteGoal(Goal goal, bool givingStars)
    {
        goal.Completed = true;

        // The first tutorial ends with its order, so that another may begin with what the order pays.
        Log.Guard(FTUEFirstController.TryCallAfterCompleteGoal, nameof(FTUEFirstController));
        Log.Guard(() => TakeItems(goal), goal);
        GetRewardsAfterCompleteGoal(goal, givingStars);
        RemoteSavesManager.Save();
        AnalyticsHub.Report(() => new EventOrderCompleted(goal));
        InterruptiveAdsManager.TryShow("order_completed");
    }

    public void GetRewardsAfterCompleteGoal(Goal goal, bool givingStars)
    {
        using var payment = PaymentLog.Begin(OriginOf(goal));
        if (givingStars) starsChest?.AddStar();
        Pay(goal, copies: 1, goal.rewardsExp);
        RewardDistributor.Grant(
            goal.rewardsAlbums.Where(static pack => pack.s is ItemPack.ALBUM_CHEST),
            OriginOf(goal) with { photoSource = SenderAlbumsEvents.SourceOfRewards.OrderCompleted });

        if (givingStars) Log.Guard(GeneralAchievementsRemote.OnStarEarned, nameof(GeneralAchievementsRemote));
        goalsController.UpdateGoals(true);
    }

    /// <summary>Shows on the board which items an order asks for.</summary>
    public void SetGoalsCheck(List<GoalTarget> resTargets)
    {
        foreach (var item in fieldItems)
        {
            var isWanted = item.interactable
                && !item.isItBubble
                && resTargets.Exists(target => target.item!.currentItemData.CompareChainAndOrder(item.itemData));
            item.SetGoalCheck(isWanted);
        }
    }

    /// <summary>Takes every wanted item from the board, and from the inventory what the board doesn't have.</summary>
    void TakeItems(Goal goal)
    {
        var inventory = gameStateSave.Inventory;
        var (isInventoryChanged, isSelectionGone) = (false, false);
        foreach (var target in goal.goalTarget)
        {
            if (target.item is not { currentItemData: var wanted })
            {
                Log.Error(new InfoException("Goal target item is null"));
                continue;
            }

            for (var left = target.targetAmount; left > 0; left--)
            {
                if (fieldItems.Find(item => item.CanBeUsedForGoal(wanted)) is { } item)
                {
                    isSelectionGone |= item.selected || IsShown(item);
                    RemoveAndClearCell(item);
                }
                else if (inventory.Find(SavedAs(wanted)) is { } entry)
                {
                    isInventoryChanged = true;
                    gameStateSave.RemoveByID(entry.id);
                }
                else
                {
                    Log.Error(new InfoException($"Goal target is missing: {wanted.itemCode}"));
                }
            }
        }

        if (isInventoryChanged) InventoryUpdated.Raise(inventory);
        if (isSelectionGone) resetInfoWindow.Raise();
        FTUERewardsBox.TryActivate();
    }
}
