/*
 * Chooses a node to point at every frame and moves the shared hand only when that choice changes.
 * SetupInstance starts the Remind loop, which feeds Target to PointAt. Another tutorial's start
 * hides the hand at once, and the loop shows it again when Target next yields a node.
 */
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>In the first two levels, points at whatever completes a ready order or the level. It locks nothing.</summary>
public sealed class FTUEOrderReadySoftReminder : FTUEController
{
    const int LastLevel = 2;

    Node? ftuePointerOrderReadyPopup;
    Node? shown;

    public static bool NotCompleted => instance is { IsOn: true } && !ProfileStorage.ftueOrderReadySoftReminderEnded;

    public override EnumFtue ftueType => EnumFtue.OrderReadySoftReminder;

    static FTUEOrderReadySoftReminder? instance => FTUEManager.Find<FTUEOrderReadySoftReminder>();

    Node? Target
    {
        get
        {
            if (Manager.HasActiveFtue || GameScreensTranslator.CurrentGameScreen is not GameScreen.gameplay) return null;
            if (ProfileStorage.numLevels < LastLevel && !FTUECompleteLevelController.FTUEIsCompleted) return null;
            var orders = Gameplay.orders;
            if (orders.Popup is { IsShown: true, AnimationInProgress: false, CanFinishLevel: true }) return orders.Popup.FtueLevelUpPointer;
            if (OpenedPopupTracker.anyPopupsOpened) return null;
            // The stored card can outlive its popup, so it counts only while live and
            // interactable; otherwise the orders supply the node.
            return ftuePointerOrderReadyPopup is { IsLive: true, IsInteractable: true } card ? card : orders.FtuePointer;
        }
    }

    /// <param name="pointer">The button of the card that tells of a ready order.</param>
    public static void SetCurrentFtuePointerReference(Node pointer) => instance?.ftuePointerOrderReadyPopup = pointer;

    protected internal override void SetupInstance()
    {
        if (!NotCompleted) return;
        Manager.onFtueStarted += GiveWay;
        Manager.Run(Remind());
    }

    IEnumerator<Wait> Remind()
    {
        // Runs while numLevels is 0 to 2; at 3 it saves the flag that keeps SetupInstance from
        // starting it again.
        while (ProfileStorage.numLevels <= LastLevel)
        {
            PointAt(Target);
            yield return Wait.NextFrame;
        }

        PointAt(null);
        SendStepComplete("orderreadyreminder_step_", 1);
        ProfileStorage.ftueOrderReadySoftReminderEnded = true;
        DataStorage.Save(false);
    }

    void GiveWay(FTUEController other)
    {
        if (other != this) PointAt(null);
    }

    void PointAt(Node? target)
    {
        // Without this check the gesture would restart every frame, and a null target would mark
        // completion repeatedly.
        if (target == shown) return;
        shown = target;
        if (target is null)
        {
            Manager.Hand.Hide();
            // Ends only this appearance; the profile flag ends the hint for good.
            Manager.MarkCompleted(this);
            FTUERewardsBox.TryActivate();
        }
        else
        {
            Manager.MarkRunning(this);
            Manager.Hand.Point(target);
        }
    }
}
