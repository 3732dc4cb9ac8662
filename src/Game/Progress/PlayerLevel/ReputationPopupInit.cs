using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Shows how far the player's next level is, and lets them rise to it.</summary>
public sealed class ReputationPopupInit() : PopupInstantiateAsync<ReputationPopupView>(ReputationPopupView.Build)
{
    static ExperienceSystem Experience => CurrencyManager.instance.expSystem;

    public void Show() => GetView(view =>
    {
        if (!view.Show()) return;
        view.SetLevel(Experience.CurrentLevelNum);
        view.SetProgress(Experience.CurrentProgress, Experience.CurrentExp, Experience.TargetExp);
        view.SetRewardItems(Experience.RewardsForCurrentLevel);
        view.SetLevelUpReady(Experience.levelUpReady, Experience.LevelUp);
    });
}
