using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Opens the popup that shows the player's level progress and lets them level up.</summary>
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
