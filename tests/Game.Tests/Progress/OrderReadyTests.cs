/*
 * Drives OrderReadyDataHandler through SetReady, which sets the orders' amounts, runs one check
 * and lets a frame pass. The first check only takes note of what is ready; later ones show at most
 * one new card each, which is why tests repeat the call to get several. Most tests therefore start
 * with an empty SetReady. Cards shows what is on the stage, and told records the handler's
 * callbacks.
 */
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>The cards that tell the player at the board which orders are ready.</summary>
public sealed class OrderReadyTests : GameFixture
{
    readonly GameplayInterruptiveWindowsController windows = GameplayInterruptiveWindowsController.Build();
    readonly List<string> told = [];
    readonly List<Goal> goals;
    readonly OrderReadyDataHandler orders;

    public OrderReadyTests()
    {
        LoadGame();
        Stage.Root.Add(new Node("Layer") { new Canvas(new(Theme.Width, Theme.Height)), new Node("Orders", Layout.Size(970, 200)) { windows.Node } });
        // The cards belong to the board, so the gameplay screen has to be current before the
        // handler checks anything.
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.gameplay);
        goals = [Order("a"), Order("b"), Order("c")];
        orders = new(windows, Complete, () => told.Add("glad"), () => told.Add("orders"));
    }

    IEnumerable<string> Cards => Stage.Root.AllBelow<OrderReadyPopup>().Select(static card => card.GoalId);

    [Fact]
    public void EachReadyOrderIsToldOnce()
    {
        // Order a is ready at the first check and so counts as known; it gets no card here or
        // later.
        SetReady("a");
        Assert.Empty(Cards);

        SetReady("abc");
        Assert.Equal(["b"], Cards);
        SetReady("abc");
        SetReady("abc");
        Assert.Equal(["b", "c"], Cards);
        // One call for each card shown: the third check found nothing new.
        Assert.Equal(["glad", "glad"], told);

        // Order b is no longer ready, so its card goes and it may be told again; c keeps its card
        // and isn't repeated.
        SetReady("ac");
        Host.Wait(1);
        Assert.Equal(["c"], Cards);
        SetReady("abc");
        Assert.Equal(["c", "b"], Cards);

        // After a reset the next check is a first one again: it takes note of all three orders
        // without a card, and the count stays at 3.
        orders.ResetShownGoals();
        SetReady("abc");
        Assert.Equal(3, told.Count);
        Assert.Empty(Errors);
    }

    [Fact]
    public void NothingIsToldWhileAPopupIsOpen()
    {
        SetReady("");
        OpenedPopupTracker.PopupOpened(windows.Node, transparentPopup: false);
        SetReady("b");
        Assert.Empty(Cards);
        // The check under the popup did not mark b as told, so the next check after closing still
        // shows it.
        OpenedPopupTracker.PopupHidden();
        SetReady("b");
        Assert.Equal(["b"], Cards);
        orders.CloseOrderPopups();
        Host.Wait(1);
        Assert.Empty(Cards);
    }

    [Fact]
    public void OneCardAfterTheOtherHasItsTime()
    {
        SetReady("");
        for (var i = 0; i < 3; i++) SetReady("abc");
        // All three cards appear within a few frames, yet only a is gone after 5.9 seconds. The
        // time of b starts when a has left, and that of c when b has.
        Host.Wait(4.9);
        Assert.Equal(["a", "b", "c"], Cards);
        Host.Wait(1);
        Assert.Equal(["b", "c"], Cards);
        Host.Tap(Button("b"));
        Host.Wait(1);
        Assert.Equal(["c"], Cards);
        Assert.Contains("b", told);
        Host.Wait(5);
        Assert.Empty(Cards);
        Assert.False(windows.anyWindowShown);
        Assert.DoesNotContain(Warnings, static line => line.Contains("queue"));
    }

    [Fact]
    public void TheNextButtonInTheSamePlaceCountsAsSoonAsItIsThere()
    {
        SetReady("");
        for (var i = 0; i < 3; i++) SetReady("abc");
        Host.Wait(1);
        Host.Tap(Button("a"));
        Assert.Contains("a", told);

        var next = Button("b");
        // The pointer stays where it tapped a, and the card of b moves under it. Pressing at once,
        // without moving the pointer, must already count for b.
        Host.WaitUntil(() => Stage.Pointer.IsOver(next));
        Host.Press(Stage.Pointer.Position);
        Host.Frames();
        Host.Release();
        Host.Frames();
        Assert.Contains("b", told);
    }

    [Fact]
    public void LeavingTheBoardTakesAllCardsAlong()
    {
        SetReady("");
        for (var i = 0; i < 3; i++) SetReady("abc");
        windows.Hide();
        Host.Frames(2);
        Assert.Empty(Cards);
        windows.Show();
        // Hiding the windows removes the cards but not the knowledge of what was told, so b and c
        // stay quiet. Order a is not ready in this check, which makes it new in the next.
        SetReady("bc");
        SetReady("abc");
        Assert.Equal(["a"], Cards);
        Assert.Empty(Errors);
    }

    [Fact]
    public void ACardTakesNoInputUnderAFullLockAndWaitsWhileFrozen()
    {
        SetReady("");
        windows.SetCurrentLockState(LockUIFlags.All);
        SetReady("a");
        var card = Stage.Root.GetBelow<OrderReadyPopup>()!;
        card.freezeTimer = true;
        // Longer than a card's usual time; the card must still be there, or Button would find
        // nothing and throw.
        Host.Wait(7);
        Host.Tap(Button("a"));
        Assert.DoesNotContain("a", told);
        card.freezeTimer = false;
        // The lock is still on, so it blocks the tap but not the card's timer.
        Host.Wait(7);
        Assert.Empty(Cards);
    }

    static Goal Order(string id) => new() { id = id, goalTarget = [new(Config.ResourcesPack.instance.GetItemObjectByCode("vg1"), 1)] };

    Node Button(string id) => Stage.Root.AllBelow<OrderReadyPopup>().First(card => card.GoalId == id).Node.Find("Complete")!;

    bool Complete(string id)
    {
        told.Add(id);
        return true;
    }

    /// <summary>Recounts with only these orders ready.</summary>
    void SetReady(string ids)
    {
        // Each order wants one vg1, so an amount of 1 makes it ready. The ids are single letters
        // because they are looked up in the string.
        foreach (var goal in goals) goal.goalTarget[0].currentAmount = ids.Contains(goal.id, StringComparison.Ordinal) ? 1 : 0;
        orders.CheckForGoals(goals);
        Host.Frames();
    }
}
