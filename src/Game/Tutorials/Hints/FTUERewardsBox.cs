using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>In the first levels, taps on the rewards box when something has waited in it for a while. It locks nothing.</summary>
public sealed class FTUERewardsBox : FTUEController
{
    const int maxLevel = 5;
    const float QuietSeconds = 5.5f;

    Tween? waitTween;
    bool handShown;

    public static bool Available => instance is { IsOn: true } && ProfileStorage.numLevels <= maxLevel;

    public override EnumFtue ftueType => EnumFtue.RewardsBox;

    static FTUERewardsBox? instance => FTUEManager.Find<FTUERewardsBox>();

    bool CanShow => Available
        && !FTUEManager.hasActiveFtue
        && FTUEFirstController.FTUEIsCompleted
        && !OpenedPopupTracker.anyPopupsOpened
        && GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay
        && GameplayInterfaceManager.state is GameplayInterfaceState.Main
        && Gameplay.rewardsBox.hasRewardForCurrentField
        && Scene.GameState.GetFreeCell() is not null;

    /// <summary>Starts the wait for the hand, unless that runs or the hand is there.</summary>
    public static void TryActivate()
    {
        if (!Available || instance is not { handShown: false, waitTween: null or { IsActive: false } } hint) return;
        if (hint.Gameplay.rewardsBox.hasRewardForCurrentField) hint.waitTween = Motions.After(QuietSeconds, hint.Show).Of(hint.Manager.Node);
    }

    public static void HideFTUEHand()
    {
        if (instance is not { } hint) return;
        hint.waitTween?.Stop();
        if (hint.handShown) hint.Manager.Hand.Hide();
        hint.handShown = false;
    }

    protected internal override void SetupInstance()
    {
        Manager.onFtueStarted += static _ => HideFTUEHand();
        Scene.GameState.itemAdded += _ => CheckIfFieldIsFull();
    }

    void CheckIfFieldIsFull()
    {
        if (handShown && !CanShow) HideFTUEHand();
    }

    void Show()
    {
        handShown = CanShow;
        if (handShown) Manager.Hand.Tap(Gameplay.rewardsBox.Node);
    }
}
