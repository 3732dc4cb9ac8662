using Kestova.Game.Board;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Connects the rewards box to the board that it fills and to the hedgehog who holds it.</summary>
public sealed class BoardRewardsBox(GameplayScene scene) : Component
{
    RewardsBox Box => scene.rewardsBox;

    /// <param name="hasRewards">False on a field that gets nothing from the box.</param>
    public void SetField(FieldGroup fieldGroup, bool hasRewards = true)
    {
        Box.SetupCurrentFieldGroup(fieldGroup);
        Box.FieldLock(!hasRewards);
        scene.mascot.SetLockRewardAnimation(!hasRewards);
        scene.mascot.SetActiveRewardAnimation(hasRewards && Box.hasRewardForCurrentField);
    }

    protected override void Created()
    {
        Box.dropItem += static (_, _, _) => FTUEFirstController.TryCallAfterDropReward();
        scene.mascot.Init(ProfileStorage.numEnergy);
        Box.onRewardBoxStateChanged += scene.mascot.SetActiveRewardAnimation;
        Box.Init(scene.gameState.GetFreeCell, () => scene.mascot.IsShown || FTUEManager.hasActiveFtue, scene.gameState.DropRewardsItem);
        scene.mascot.onVisibilityChanged += Box.RefreshMascotButton;
        scene.locks.Add(LockUIFlags.RewardBoxButton, Box.SetInputLock);
    }
}
