using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Has the player take the first reward out of the box.</summary>
public sealed class FTUERewardsBoxV2() : ScriptedTutorial(EnumFtue.RewardsBoxV2, ModalWindows.ftue_reward_box_v2)
{
    const string SaveKey = nameof(FTUERewardsBoxV2);

    protected override bool IsDone { get => DataStorage.GetBool(SaveKey, false, false); set => DataStorage.SetBool(SaveKey, value, false); }

    protected override bool IsSavedAtStart => false;

    protected override bool IsDue => IsAtBoard
        && FTUECompleteLevelController.FTUEIsCompleted
        && Gameplay.rewardsBox.hasRewardForCurrentField
        && Scene.GameState.GetFreeCell() is not null;

    /// <summary>Called before a reward comes out, since that may begin another tutorial.</summary>
    public static void End()
    {
        if (FTUEManager.Find<FTUERewardsBoxV2>() is { IsRunning: true } tutorial) tutorial.Finish();
    }

    protected override IEnumerator<Wait> Script()
    {
        yield return TakeReward("ftue_text_rewards_box_0");
    }
}
