using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Opens the hunt's screen, on request or when it is its turn in the village. Each is built for one opening.</summary>
/// <param name="play">What the screen's button does while there are tasks to do.</param>
sealed class MergeTreasuresScreens(MergeTreasuresOperator hunt, Action play) : Component, IPriorityWindow
{
    MergeTreasuresInProgressScreen? screen;
    Action<ModalWindowsTriggerType>? windowHide;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.MergeTreasuresKeepPlayingPopup;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) =>
        (hunt.IsRunning || hunt.IsGrandPrizeWon)
        && !FTUEManager.hasActiveFtue
        && !OpenedPopupTracker.anyPopupsOpened
        && GameScreensTranslator.IsAtHome;

    public void ShowWindow(ModalWindowsTriggerType triggerType) => Show(() => windowHide?.Invoke(triggerType));

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => windowHide = onHide;

    /// <summary>The player has asked for it, so it doesn't soon open by itself.</summary>
    public void ShowInProgressScreen()
    {
        Show(null);

        // A task that it has just completed would let it open again.
        ModalWindowsPriorityManager.ForcedResetCooldown(this, ModalWindowsTriggerType.None);
    }

    void Show(Action? onHidden)
    {
        if (GameScreensTranslator.IsInVillage) hunt.CompleteTasks();
        if (screen is not null || hunt.CurrentTask is not { } task)
        {
            onHidden?.Invoke();
            return;
        }

        var opened = screen = new(task, hunt.IsFirstShow);
        opened.onHide += isConfirmed =>
        {
            screen = null;
            opened.Node.Destroy();
            hunt.MarkScreenSeen();
            if (task.inGrandPrizeState) hunt.ClaimGrandPrize();
            else if (isConfirmed) play();
            onHidden?.Invoke();
        };
        Node.Add(new Node("Treasure hunt", Layout.Fill()) { opened });
        opened.Show();
    }
}
