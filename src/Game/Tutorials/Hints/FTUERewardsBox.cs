using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>In the first levels, taps on the rewards box when something has waited in it for a while. It locks nothing.</summary>
public sealed class FTUERewardsBox : FTUEController
{
    const int maxLevel = 5;
    const float QuietSeconds = 5.5f, ReturnSeconds = 0.5f;

    Tween? waitTween;
    bool isActive, handShown;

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
    public static void TryActivate() => ShowAfter(QuietSeconds);

    /// <summary>Brings a hint back that a popup has interrupted.</summary>
    public static void Return()
    {
        if (instance is { isActive: true }) ShowAfter(ReturnSeconds);
    }

    /// <summary>Called when the player takes a reward.</summary>
    public static void RewardsBoxClicked()
    {
        HideFTUEHand();
        instance?.isActive = false;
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

    static void ShowAfter(float seconds)
    {
        if (!Available || instance is not { handShown: false, waitTween: null or { IsActive: false } } hint) return;
        if (!hint.Gameplay.rewardsBox.hasRewardForCurrentField) return;
        hint.isActive = true;
        hint.waitTween = Motions.After(seconds, hint.Show).Of(hint.Manager.Node);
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
