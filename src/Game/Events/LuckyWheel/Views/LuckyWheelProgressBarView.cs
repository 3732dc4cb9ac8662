/*
 * Shows how far the spins have come, with one LuckyWheelMilestoneView for each milestone and a bar
 * behind them. Initialize has to run first for a record, since it creates the views that the other
 * methods reach by milestone index. UpdateProgress moves the bar and then sets the state of each
 * milestone, and SetClaimed plays a single claim. Both end in SetAllClaimedState, which swaps the
 * bar for a cup when nothing is left to reach or claim.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The milestones at equal distances on a bar that grows with the spins.</summary>
public sealed class LuckyWheelProgressBarView : Component
{
    const float PROGRESS_FILL_DURATION = 1, BarWidth = 900, BarX = -10, BarY = -82;

    readonly ProgressBar bar = new();
    readonly Label spins = new(Theme.OnColor(Theme.Number.Size, Surfaces.Go)) { Touchable = false };
    readonly Node inProgressState = new("In progress", Layout.Fill());
    readonly Node track = new("Milestones", Layout.Size(BarWidth, 0).Move(BarX, BarY));
    readonly Node allClaimedState = new("All claimed", Layout.Fill(40)) { Active = false };
    readonly List<LuckyWheelMilestoneView> milestones = [];
    Tween? fillTween;

    /// <summary>Raised with the index of a milestone that the player wants to claim.</summary>
    public event Action<int>? Clicked;

    /// <summary>How much of the bar is filled, from 0 to 1.</summary>
    public static float FillOf(LuckyWheelSaveData data)
    {
        if (data.NextMilestone is not { } next) return 1;

        var (all, reached) = (data.record.milestones, data.ReachedMilestones);
        var previous = reached > 0 ? all[reached - 1].spins : 0;
        // Each milestone takes an equal share of the bar, whatever its spins. With milestones at
        // 5, 15 and 30 and 9 spins used, one is reached and the fill is (1 + 4 / 10) / 3, about
        // 0.47. The divisor is above 0, because next.spins is greater than usedSpins, which is at
        // least previous.
        return (reached + (float)(data.usedSpins - previous) / (next.spins - previous)) / all.Count;
    }

    public void Initialize(LuckyWheelSaveData data)
    {
        // The nodes and the list are emptied together, so a second call leaves no old milestones
        // on the track and the indices still match the record.
        track.Clear();
        milestones.Clear();
        foreach (var (index, milestone) in data.record.milestones.Index())
        {
            // With index + 1, the last milestone stands at the very end of the bar and none at its
            // start. This matches FillOf, where a milestone just reached gives reached / count.
            var layout = Layout.At((index + 1f) / data.record.milestones.Count, 0.5f, 0, 0);
            milestones.Add(new(milestone, layout, () => Clicked?.Invoke(index)));
            track.Add(milestones[index].Node);
        }

        UpdateProgress(data, isAnimated: false);
    }

    /// <summary>A milestone lights up when the filling has arrived at it.</summary>
    public void UpdateProgress(LuckyWheelSaveData data, bool isAnimated)
    {
        // Stops a filling that is still running, so that two tweens don't move the same bar.
        fillTween?.Stop();
        spins.Text = $"{data.usedSpins}";
        if (isAnimated)
        {
            // The record is read again when the filling ends, so a claim made during that second
            // is shown as claimed.
            fillTween = bar.FillTo(FillOf(data), PROGRESS_FILL_DURATION).OnDone(() => ShowStates(data));
            return;
        }

        bar.Value = FillOf(data);
        ShowStates(data);
    }

    public void SetClaimed(int milestoneIndex, LuckyWheelSaveData data)
    {
        milestones[milestoneIndex].ClaimAnimation();
        // The wait of a second lets the claim animation, which takes 0.3 seconds, finish before
        // the cup may replace the bar. The claim must be in the record by then.
        Motions.After(1, () => SetAllClaimedState(data)).Of(milestones[milestoneIndex].Node);
    }

    public Node GetMilestoneTransform(int milestoneIndex) => milestones[milestoneIndex].Prize;

    protected override void Created()
    {
        inProgressState.Add(new Node("Bar", Layout.Size(BarWidth, 46).Move(BarX, BarY)) { bar });
        inProgressState.Add(new Node("Spins", Layout.Size(96, 84).Move(BarX - BarWidth / 2 - 22, BarY))
        {
            new Panel(Surfaces.Go) { Touchable = false },
            new Node("Number", Layout.Fill(8, 4, 8, 14)) { spins },
        });
        inProgressState.Add(track);
        allClaimedState.Add(new Node("Cup", Layout.Left(200)) { new Picture("🏆") { Touchable = false } });
        allClaimedState.Add(new Node("Text", Layout.Fill(230, 0, 0, 0))
        {
            new Label(Theme.Heading, MergeLocalization.Localized("ui_lucky_wheel_all_claimed")) { Lines = 3, Touchable = false },
        });
        Node.Add(new Panel(Surfaces.Card));
        Node.Add(inProgressState);
        Node.Add(allClaimedState);
    }

    void ShowStates(LuckyWheelSaveData data)
    {
        for (var i = 0; i < milestones.Count; i++) milestones[i].Show(i < data.ReachedMilestones, data.claimedRewards.Contains(i));
        SetAllClaimedState(data);
    }

    void SetAllClaimedState(LuckyWheelSaveData data)
    {
        // Both conditions are needed. After the last milestone is reached NextMilestone is null,
        // but the bar has to stay while a reward can still be claimed from it.
        var isAllClaimed = data is { NextMilestone: null, Claimable: [] };
        // Without this return, each update after the last claim would play the cup's appearance
        // again.
        if (allClaimedState.Active == isAllClaimed) return;

        (allClaimedState.Active, inProgressState.Active) = (isAllClaimed, !isAllClaimed);
        if (isAllClaimed) allClaimedState.Appear();
    }
}
