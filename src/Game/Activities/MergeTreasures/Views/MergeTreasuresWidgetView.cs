/*
 * Switches between two nodes: the running task with its bar and timer, and a plate for a won prize
 * or a hunt that is over. UpdateState receives each new task, and ShowState picks the node from
 * it. The bar may lag behind the task field, since a completed task is first filled up and
 * replaced only after a delay.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Content;

namespace Kestova.Game.Activities;

/// <summary>The treasure hunt above the board: its task and time, a button for the grand prize, or a note that it is over.</summary>
public sealed class MergeTreasuresWidgetView : WidgetViewBase
{
    /// <summary>For so long a completed task's bar stays full.</summary>
    const float NextTaskDelay = 1;

    readonly MergeTreasuresProgressBar bar = new(MergeTreasuresProgressBar.MTPlace.Widget);
    readonly WidgetPlate result = new(MTResourcesConfig.Ticket);
    readonly Node inProgress;
    readonly ActivityTimer timer;
    readonly Action click;
    MTTaskViewData task;
    /// <summary>
    /// The pending switch to the next task; while it is active, no second one is scheduled.
    /// </summary>
    Tween? nextTask;

    public MergeTreasuresWidgetView(MTTaskViewData task, Action click)
    {
        (this.task, this.click) = (task, click);
        var timerText = new Label(WidgetPlate.TimeStyle) { Touchable = false };
        Node.Add(inProgress = new("In progress", Layout.Fill())
        {
            new Node("Plate", Layout.Fill(14, 0, 0, 0)) { new Panel(WidgetPlate.Waiting) },
            new Node("Time", WidgetPlate.UpperLine) { timerText },
            new Node("Progress", Layout.Fill()) { bar },
            (timer = new(() => endTimeUtc, time => timerText.Text = time) { On = false }),
        });
        Node.Add(new Node("Result", Layout.Fill()) { result });
        // Starts from the score last shown, so a later UpdateState animates the tickets gained
        // since.
        bar.SetTaskData(task, task.LastShownScore);
        ShowState();
    }

    public override WidgetType widgetType => WidgetType.mergeTreasures;
    public override DateTime endTimeUtc => task.InProgressTime;

    /// <summary>Where tickets land, in the world.</summary>
    public Vector2 FlyInPoint => inProgress.Active ? bar.Ticket.WorldCenter : Node.WorldCenter;

    public void UpdateState(MTTaskViewData newTask)
    {
        // Compared before the field is replaced, so focus is requested once, on the change to the
        // won state.
        var isNewlyWon = newTask.inGrandPrizeState && !task.inGrandPrizeState;
        task = newTask;
        ShowState();
        if (isNewlyWon) RequestFocus();

        var shown = bar.Task!;
        // If the bar still shows task 2 when task 3 arrives, it fills to the maximum of task 2,
        // and ShowNextTask brings in task 3 a second later.
        bar.AnimateProgress(shown.TaskIdx == task.TaskIdx ? task.CurrentScore : shown.MaxScore);
        if (shown.TaskIdx != task.TaskIdx && nextTask is not { IsActive: true }) nextTask = Motions.After(NextTaskDelay, ShowNextTask).Of(Node);
    }

    public override void UpdateVisibility()
    {
        base.UpdateVisibility();
        // The timer runs only while the widget is displayed.
        timer.On = isDisplayed;
    }

    protected override void OnClick() => click();

    void ShowState()
    {
        inProgress.Active = !task.inGrandPrizeState && !task.IsOver;
        // The prize needs extra width, which is given back when only the plate is left.
        Node.Width = WidgetPlate.Width + (inProgress.Active ? WidgetPlate.PrizeWidth : 0);
        (result.Node.Active, result.IsReady) = (!inProgress.Active, task.inGrandPrizeState);
        result.Caption.LocalizedText = MergeLocalization.Localized(task.inGrandPrizeState ? "ui_mt_popup_button_claim" : "ui_mt_popup_timer_expired");
        if (task.inGrandPrizeState) task.LastReward.GetRewardSprite(sprite => result.Icon.Sprite = sprite ?? result.Icon.Sprite);
    }

    void ShowNextTask()
    {
        // Reads the field when the delay is over, so updates that came meanwhile are included, and
        // fills the new bar from 0.
        bar.SetTaskData(task, 0);
        bar.AnimateProgress(task.CurrentScore);
    }
}
