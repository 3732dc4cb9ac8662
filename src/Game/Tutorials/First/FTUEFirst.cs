/*
 * Runs the first tutorial as numbered steps, each of which waits for one kind of player action.
 * ShowStep saves the step, removes the last arrow and sets up the text, the input lock and the
 * hand; FTUEFirstController passes the player's actions to Continue, which the base class
 * provides. Steps that need a certain board or customer check for it first and call Abort if it is
 * missing, since the awaited action could not happen. Step 14 has no case in ShowStep: it is
 * handed to the base class as both the order step and the last step.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>
/// The long first tutorial: its items come from the rewards box, and the interface around the board is revealed step by step.
/// </summary>
public sealed class FTUEFirst() : FirstTutorial("firststeps_step_", orderStep: MAX_STEP, lastStep: MAX_STEP)
{
    const string SAVE_STEP_PREFIX = "ProfileStorage_ftue_step";
    const int MAX_STEP = 14, ListStep = 9, ServingStep = 10, ClosingStep = 11, StoringStep = 12;

    /// <summary>The first field with room for what comes out of the box.</summary>
    public static readonly FieldGroup Field = new(FieldGroup.FIELD_TYPE_SEASONS, 0, "Roomy");

    static readonly Int2 left = new(3, 4), right = new(4, 4), container = new(4, 5), locked = new(3, 3);

    /// <summary>The container's fixed drops, chosen so that two orders can be completed in time.</summary>
    static readonly string[] harvest = ["dr1", "vg2", "dr2"];

    Node? arrow;

    /// <summary>
    /// Entering step 14 already saves 14, and Conclude saves 15, so both count as done, while a
    /// saved 13 does not. Without a saved value the default 0 means not done.
    /// </summary>
    public static bool IsDone => DataStorage.GetInt(SAVE_STEP_PREFIX, false, 0) >= MAX_STEP;

    public override EnumFtue ftueType => EnumFtue.First;

    /// <summary>
    /// While it runs, news is held back up to step 12 and allowed from 13 on.
    /// </summary>
    internal override bool AllowsNews => !IsRunning || CurrentStep > StoringStep;

    internal override bool ShowsList => IsRunning && CurrentStep == ListStep;

    /// <summary>
    /// The "or" belongs to the pattern after "is", so IsRunning is required for step 9 and for step
    /// 10 alike.
    /// </summary>
    internal override bool KeepsList => IsRunning && CurrentStep is ListStep or ServingStep;

    protected override Node[] Unexplained => [.. base.Unexplained, Gameplay.orders.Bar];

    protected override FTUESpeechBubblePosition Stand => CurrentStep switch
    {
        ServingStep or ClosingStep => FTUESpeechBubblePosition.OverGoalsPopup_Bottom,
        StoringStep => FTUESpeechBubblePosition.PosTop,
        _ => FTUESpeechBubblePosition.PosBottom,
    };

    protected override void Conclude()
    {
        HideArrow();
        SaveStep(MAX_STEP + 1);
    }

    protected override void ShowStep(int step, Int2 merged)
    {
        SaveStep(step);
        HideArrow();
        switch (step)
        {
            case 1:
                TakeReward("rewards_box_0", times: 2);
                break;
            case 2:
                Merge(left, right, "first_0");
                break;
            case 3:
                TakeReward("first_6");
                break;
            case 4:
                Merge(left, right, "first_1");
                break;
            case 5:
                // The only step that uses the merged cell: it drags from there and not from a
                // fixed place.
                Merge(merged, container, "first_2");
                break;
            // Three drops are fixed here in advance, for the three steps that take something out:
            // 6, 7 and 13.
            case 6:
                (At(container)?.item as ItemContainer)?.SetPredefinedDrops(harvest);
                TakeOut(container, "first_3");
                break;
            case 7:
                TakeOut(container, "first_6");
                break;
            case 8:
                Merge(left, locked, "first_4");
                break;
            case ListStep:
                ShowCustomers();
                break;
            case ServingStep:
                ShowReadyOrder();
                break;
            case ClosingStep:
                Await(PlayerAction.CloseList, "first_7");
                // Lifts the lock that ShowReadyOrder put on the orders in the step before.
                Gameplay.orders.Popup.UnlockGoals();
                LockUI(LockUIFlags.All & ~LockUIFlags.GoalsPopup);
                Manager.Hand.Point(Gameplay.orders.Popup.FtueClosePointer);
                break;
            case StoringStep:
                ShowInventory();
                break;
            case 13:
                TakeOut(container, "first_6");
                break;
        }
    }

    void TakeReward(string text, int times = 1)
    {
        // The pattern also fails for a cell that does not exist, so a missing cell aborts just as
        // an occupied one does.
        if (!Gameplay.rewardsBox.hasRewardForCurrentField || At(left) is not { isEmpty: true })
        {
            Abort($"nothing can come out of the rewards box onto {left}");
            return;
        }

        Await(PlayerAction.TakeReward, text, times);
        // All flags but one are set, so only the rewards box stays open to input. The other steps
        // that build a mask like this work the same way.
        LockUI(LockUIFlags.All & ~LockUIFlags.RewardBoxButton);
        GuideTap(Gameplay.rewardsBox.Node);
    }

    void ShowCustomers()
    {
        if (Gameplay.orders.FtuePointer is not { } customer)
        {
            Abort("nobody can be served after the last merge");
            return;
        }

        Await(PlayerAction.OpenList, "complete_level_0");
        // Unexplained lists this bar among the parts still to be introduced, so it is faded in now
        // that the text speaks of it.
        Fade(Gameplay.orders.Bar, 1);
        LockUI(AllButCustomers);
        BlockBoard(customer);
        ShowArrow(customer, new(-50, -230), rotation: 90);
    }

    void ShowReadyOrder()
    {
        Await(PlayerAction.Serve, "complete_level_1");
        Gameplay.orders.Popup.LockGoals(lockFirst: false);
        LockUI(LockUIFlags.All & ~LockUIFlags.GoalsPopup);
        // Clears the hand and spotlight of the step before. If there is no button to point at, the
        // text stands alone.
        Manager.HideHand();
        if (Gameplay.orders.Popup.FtueOrderCompletePointer is { } button) Manager.Hand.Point(button);
    }

    void ShowInventory()
    {
        if (At(right) is not { item.interactable: true } cell)
        {
            Abort($"there is nothing to put aside at {right}");
            return;
        }

        Await(PlayerAction.Store, "first_8");
        Fade(Gameplay.bottomRow.Node, 1);
        LockUI(LockUIFlags.All & ~LockUIFlags.InventorySmall);
        GuideDragTo(cell, Gameplay.inventorySmall.GetFtuePointer());
        ShowArrow(cell.Node, new(0, -400), rotation: -90);
    }

    /// <summary>Leads the eye to a part of the interface that has just appeared.</summary>
    void ShowArrow(Node origin, Vector2 offset, float rotation)
    {
        // The arrow lies above the interface, so it must let touches through to what it points at.
        var group = new Group { BlocksInput = false, Opacity = 0 };
        var sign = new Node("Sign", Layout.Size(90, 90)) { new Picture("arrow") };
        Manager.Node.Add(arrow = new("Arrow", Layout.Size(130, 136)) { group, new Panel(Surfaces.Card), sign });
        // The target's place is converted into the manager node's coordinates, since the arrow is
        // its child. The arrow starts 100 units away and slides in: with rotation 90 and offset
        // -230 it moves from -330 to -230, with -90 and -400 from -300 to -400.
        var position = Manager.Node.FromWorld(origin.WorldCenter) + offset;
        (arrow.Position, sign.Rotation) = (position - new Vector2(0, 100 * MathF.Sign(rotation)), rotation);
        arrow.MoveTo(position, 0.7f).Ease(Ease.OutBack);
        group.FadeTo(1, 0.6f).Ease(Ease.InCirc).Delay(0.1f);
    }

    void HideArrow()
    {
        // Forgetting the node makes a second call harmless, as when Conclude follows a step
        // without an arrow.
        arrow?.Destroy();
        arrow = null;
    }

    static void SaveStep(int step)
    {
        DataStorage.SetInt(SAVE_STEP_PREFIX, step, false);
        DataStorage.Save(false);
    }
}
