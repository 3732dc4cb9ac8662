using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The card over the orders that fills the bar of each completed task, hands out its reward, and ends on the current task.</summary>
public sealed class MergeTreasuresInterruptiveWindow : GameplayInfoInterruptiveWindow
{
    const int BaseSeconds = 5, SecondsPerTask = 2;

    readonly MergeTreasuresProgressBar bar = new(MergeTreasuresProgressBar.MTPlace.InterruptiveWindow);
    readonly Label closeTimer = new(Theme.Faint) { Touchable = false };
    readonly Queue<MTTaskViewData> completed;
    MTTaskViewData current;
    bool hasSequenceEnded;

    /// <param name="tasks">The completed tasks, whose rewards were paid silently, and then the current one.</param>
    public MergeTreasuresInterruptiveWindow(IReadOnlyList<MTTaskViewData> tasks)
    {
        (completed, current) = (new(tasks.SkipLast(1)), tasks[^1]);
        cooldown = TimeSpan.FromSeconds(BaseSeconds + SecondsPerTask * tasks.Count);
        bar.SetTaskData(tasks[0], tasks[0].LastShownScore);
        var title = new Label(Theme.Number, MergeLocalization.Localized("ui_mt_popup_header")) { Touchable = false };
        _ = new Node("Treasure task", Layout.Fill())
        {
            new Panel(Surfaces.ReadyCard),
            new Node("Title", Layout.Top(60, 240).Move(0, -14)) { title },
            new Node("Progress", new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(-50, -12), new(-190, 140))) { bar },
            new Node("Time", Layout.At(1, 0, 110, 50).Move(-20, 24)) { closeTimer },
            Buttons.Close(Layout.At(1, 1, 70, 74).Move(10, 12), Hide),
            this,
        };
    }

    /// <summary>Follows the score of its last task, once the sequence has come that far.</summary>
    public void UpdateProgressBar(MTTaskViewData task)
    {
        if (task.TaskIdx != current.TaskIdx) return;
        current = task;
        if (hasSequenceEnded) bar.AnimateProgress(task.CurrentScore);
    }

    public override void Show() => SoundController.PlaySound(Tracks.WindowSlideIn);

    public override void OnAppearance()
    {
        base.OnAppearance();
        Run(AnimateTasksCompletion());
    }

    public override void Hide()
    {
        base.Hide();
        SoundController.PlaySound(Tracks.WindowSlideOut);
    }

    /// <summary>The counters must get their rewards also when the card goes early.</summary>
    public override void OnHidden()
    {
        base.OnHidden();
        while (completed.TryDequeue(out var task)) bar.FlyReward(task.LastReward);
        Node.Destroy();
    }

    protected override void UpdateCountdown(TimeSpan timeLeft) => closeTimer.Text = timeLeft.FormatDynamicFromDoubleIncludeZero();

    IEnumerator<Wait> AnimateTasksCompletion()
    {
        while (completed.TryPeek(out var task))
        {
            yield return Wait.For(bar.AnimateTask(task, task.LastShownScore));
            bar.FlyReward(completed.Dequeue().LastReward);
            yield return Wait.For(bar.AnimateReward());
        }

        yield return Wait.For(bar.AnimateTask(current, bar.Task!.TaskIdx == current.TaskIdx ? bar.Task.LastShownScore : 0));
        hasSequenceEnded = true;
        bar.AnimateProgress(current.CurrentScore);
    }
}
