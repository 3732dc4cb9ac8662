/*
 * Runs one floor after another as coroutines over a run state that the manager owns too. Show
 * starts ShowRound, which brings the table in and ends in AskToPick, or in a callback when the run
 * is won or a fish bone is still pending. A click goes through OnDishClicked to ShowWin, which
 * leads back into ShowRound, or to ShowFail, which hands over to the owner until KeepPlaying is
 * called. While isBusy is set, clicks and leaving are refused, so each path clears it before
 * handing control on.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Events;

/// <summary>The room in the tower with its laid table. It plays the picks, and hands the ends of a run to its owner.</summary>
public sealed class TowerOfFortuneScreenView : FramedPopup
{
    const float TableY = -270, TableSlide = 500;

    static readonly Vector2[] positions = [new(-250, 225), new(250, 225), new(-275, -110), new(275, -110)];

    /// <summary>
    /// Shared with the manager, which fills it before the screen opens; Pick changes it from here.
    /// </summary>
    readonly TowerOfFortuneManager.State state;
    readonly Action<Vector2?> failed;
    readonly Action exitAction, playerWon, hidden;
    readonly TowerOfFortuneRoundsBar roundsBar = new(Layout.Size(1170, 150).Move(0, 810));
    readonly TowerOfFortuneWinWinSection winWinSection = new(Layout.Size(900, 260).Move(0, 580));
    readonly TowerOfFortuneRewardsSection rewardsSection = new(Layout.Size(1170, 200).Move(0, -830));
    readonly Node plateHint =
        new("Hint", Layout.Size(430, 140).Move(-375, 350)) { new SpeechBubble(Localized("ui_tof_pick"), tail: 0.88f) };
    readonly Node host = TowerLook.Art(TowerLook.Host, Layout.Size(340, 340).Move(-20, 545));
    readonly Group tableGroup = new();
    readonly Node table;

    /// <summary>The table is moving or a pick is being shown, so the player can't leave.</summary>
    bool isBusy;

    /// <param name="failed">Gets the place of the fish bone in the world; null when the run was stored with one.</param>
    public TowerOfFortuneScreenView(TowerOfFortuneManager.State state, Action<Vector2?> failed, Action exitAction, Action playerWon, Action hidden)
    {
        (this.state, this.failed, this.exitAction, this.playerWon, this.hidden) = (state, failed, exitAction, playerWon, hidden);
        dishes = [.. positions.Select((position, index) => new TowerOfFortuneDish(index, position, () => OnDishClicked(index)))];
        table = new("Table", Layout.Size(1220, 860).Move(0, TableY)) { tableGroup, host, TowerLook.Art("tower table", Layout.Fill()) };
        foreach (var dish in dishes) table.Add(dish.Node);
        Frame = new("Tower", Layout.Fill())
        {
            new PresenterFadeCanvasGroup(),
            new Node("Room", Layout.Fill()) { new Picture("tower room") { FitMode = FitMode.Cover } },
            plateHint,
            rewardsSection.Node,
            table,
            roundsBar.Node,
            winWinSection.Node,
            Buttons.Text(
                Localized("ui_tof_exit"), Surfaces.Other, Layout.Size(460, 124).Move(0, -1016), () => HandleBack(), ButtonRole.Dismiss),
        };
    }

    public IReadOnlyList<TowerOfFortuneDish> dishes { get; }

    public override int priority => 0;

    public override bool AnimationInProgress => base.AnimationInProgress || isBusy;

    /// <summary>
    /// Asks only whether the popup is shown, not isBusy, so the owner's TryHide is not held up here
    /// by a running animation.
    /// </summary>
    protected override bool IsHideBlocked => !IsShown;

    protected override bool IsShowBlocked => IsShown;

    public override bool Show()
    {
        if (!base.Show()) return false;
        ScreensTracker.Activate(this, EnumInteractionScreen.hot_plates);
        // Must come before ShowRound, whose SetRound relies on the count stored by Init.
        roundsBar.Init(state.rounds!);
        rewardsSection.FillWithRewards(state.GetCurrentRewards());
        Frame.Run(ShowRound(isFirst: true));
        return true;
    }

    /// <summary>Lets the player pick again, among the prizes only.</summary>
    public void KeepPlaying()
    {
        // A dish without a prize holds the fish bone. It is set as failed before AskToPick asks
        // the state which dishes may still be picked.
        for (var i = 0; i < dishes.Count; i++)
        {
            if (state.Current!.PrizeOf(i) is null) dishes[i].SetReward(null, isFailedRound: true);
        }
        AskToPick();
    }

    /// <summary>
    /// Serves the exit button too. It reports the call as handled even when nothing happens: while
    /// busy, after the last floor, or while a fish bone awaits the player's decision.
    /// </summary>
    public override bool HandleBack()
    {
        if (!isBusy && state.Current is { IsFailPending: false }) exitAction();
        return true;
    }

    protected override void SetInactiveTopPanel()
    {
        base.SetInactiveTopPanel();
        CurrencyBar.SetState(1, true);
    }

    protected override void Hidden()
    {
        ScreensTracker.Deactivate(this);
        hidden();
    }

    /// <summary>The next floor's table comes down from above, as if the player were climbing.</summary>
    IEnumerator<Wait> ShowRound(bool isFirst)
    {
        (isBusy, plateHint.Active) = (true, false);
        // Null once the last floor is won. The table then comes in without dishes, and the run
        // ends in playerWon.
        var round = state.Current;
        roundsBar.SetRound(state.round, withTween: !isFirst);
        if (round is not null) winWinSection.Show(state.rounds!, state.round, withAnim: !isFirst);
        for (var i = 0; i < dishes.Count; i++)
        {
            dishes[i].Node.Active = round is not null;
            // Going through the indices in order leaves the lower pair of dishes in front of the
            // upper pair.
            dishes[i].Node.MoveToFront();
            if (round is not null) dishes[i].SetReward(round.PrizeOf(i), round.failed);
        }

        (table.Y, tableGroup.Opacity) = (TableY + TableSlide, 0);
        table.MoveYTo(TableY, 0.3f).Ease(Ease.InQuad);
        tableGroup.FadeTo(1, 0.15f);
        yield return Wait.Seconds(0.3);
        SoundController.PlaySound(Tracks.TileDropped);
        for (var i = 0; i < dishes.Count; i++) dishes[i].AnimateJump(0.04f * i);
        yield return Wait.Seconds(0.2);

        // Cleared before the callbacks, because KeepPlaying does not clear it and OnDishClicked
        // ignores clicks while it is set.
        isBusy = false;
        if (round is null) playerWon();
        else if (round.IsFailPending) failed(null);
        else AskToPick();
    }

    void AskToPick()
    {
        // Needs a current round, so ShowRound comes here only after its null check.
        for (var i = 0; i < dishes.Count; i++) dishes[i].interactable = state.Current!.CanPick(i);
        plateHint.Active = true;
        plateHint.Appear();
    }

    void OnDishClicked(int index)
    {
        // Read before Pick, because a won pick moves the run on: ShowWin goes straight to
        // ShowRound, which takes Current as the next floor.
        var prize = state.Current?.PrizeOf(index);
        if (isBusy || !state.Pick(index)) return;
        (isBusy, plateHint.Active) = (true, false);
        SoundController.PlaySound(Tracks.Unbox);
        foreach (var dish in dishes)
        {
            dish.interactable = false;
            // A win opens all the dishes. A fish bone opens only its own, so the other prizes stay
            // hidden in case the player goes on.
            if (prize is not null || dish == dishes[index]) dish.AnimateOpen(clicked: dish == dishes[index]);
        }
        Frame.Run(prize is null ? ShowFail(dishes[index]) : ShowWin(dishes[index], prize));
    }

    IEnumerator<Wait> ShowFail(TowerOfFortuneDish dish)
    {
        yield return Wait.Seconds(0.8);
        isBusy = false;
        failed(dish.TakeFish());
    }

    IEnumerator<Wait> ShowWin(TowerOfFortuneDish dish, ItemPack prize)
    {
        host.PunchPosition(new(0, 22), 0.6f, vibrato: 4);
        yield return Wait.Seconds(1);
        // The state already counts the prize, but the row is filled anew only in this callback, so
        // that the tile doesn't appear ahead of the flying item.
        dish.AnimateItemTo(rewardsSection.Node, () =>
        {
            SoundController.PlaySound(Tracks.RewardGained);
            rewardsSection.FillWithRewards(state.GetCurrentRewards(), prize);
        });
        yield return Wait.Seconds(0.8);
        table.MoveYTo(TableY - TableSlide / 2, 0.2f).Ease(Ease.InQuad);
        tableGroup.FadeTo(0, 0.2f);
        // Slightly longer than the 0.2 second tweens above, so they are over before ShowRound sets
        // the table's height and opacity anew.
        yield return Wait.Seconds(0.25);
        yield return Wait.For(ShowRound(isFirst: false));
    }
}
