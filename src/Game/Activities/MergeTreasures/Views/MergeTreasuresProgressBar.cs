/*
 * Draws a task's score as a bar with the ticket at one end and the reward at the other.
 * SetTaskData switches to a task at once and has to come before any call that shows a score, as
 * ShowScore reads Task. AnimateProgress moves the score of the task already shown. AnimateTask,
 * AnimateReward and FlyReward are the steps of a completion, which the caller puts in order.
 */
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>A task's bar between the ticket and the reward. The two pictures are as high as its node.</summary>
/// <param name="location">A widget's bar is slim, and leaves room for a line above it.</param>
public sealed class MergeTreasuresProgressBar(MergeTreasuresProgressBar.MTPlace location) : Component
{
    const float StepSeconds = 0.2f, TaskDelay = 0.4f, TaskSeconds = 1, RewardSeconds = 0.6f;

    readonly ProgressBar bar = new(location is MTPlace.Widget ? WidgetPlate.CountStyle : Theme.Caption);
    readonly Label counterLabel = new(location is MTPlace.Widget ? WidgetPlate.CountStyle : Theme.Caption) { Touchable = false };
    readonly Picture rewardImage = new((Sprite?)null) { Touchable = false };
    readonly Node reward = new("Reward", Layout.Fill());
    readonly Node glow = new("Glow", Layout.Fill(-50)) { Active = false };
    /// <summary>
    /// The latest score animation, stopped before another starts, so that two never write the score
    /// in turns.
    /// </summary>
    Tween? progressTween;
    /// <summary>
    /// Kept as a fraction so that a new animation goes on from wherever the last one was stopped.
    /// </summary>
    float shownScore;

    public enum MTPlace
    {
        Popup,
        Widget,
        InterruptiveWindow,
    }

    public MTTaskViewData? Task { get; private set; }
    public Node Ticket { get; } = new("Ticket") { new Picture(MTResourcesConfig.Ticket) { Touchable = false } };

    /// <summary>Shows a task with the given score at once.</summary>
    public void SetTaskData(MTTaskViewData task, int score)
    {
        // Set first, because ShowScore and the sprite callback below both read it.
        Task = task;
        progressTween?.Stop();
        ShowScore(Math.Min(score, task.MaxScore));
        reward.Active = task.LastReward.x > 0;
        counterLabel.LocalizedText = new(() => DescribeAmount(task.LastReward));
        // The sprite may come after the bar has moved on to another task; then the present picture
        // is kept.
        task.LastReward.GetRewardSprite(sprite => rewardImage.Sprite = Task == task ? sprite : rewardImage.Sprite);
        glow.Active = task.inGrandPrizeState && location is MTPlace.Popup;
    }

    public Tween AnimateProgress(int score, float seconds = StepSeconds)
    {
        progressTween?.Stop();
        return progressTween = Motions.Animate(this, static view => view.shownScore, static (view, value) => view.ShowScore(value), score, seconds)
            .Ease(Ease.InOutSine);
    }

    /// <summary>Fills the bar of a task up to its score.</summary>
    public IEnumerator<Wait> AnimateTask(MTTaskViewData task, int from)
    {
        // Compared before SetTaskData overwrites Task, so the reward makes its entrance only for a
        // task not yet shown.
        var isNew = task != Task;
        SetTaskData(task, from);
        if (isNew) reward.Appear();
        AnimateProgress(task.CurrentScore, TaskSeconds).Delay(TaskDelay).Ease(Ease.InOutExpo);
        // Covers the delay and the filling, 1.4 seconds in all, so the glow can't light up before
        // the bar is full.
        yield return Wait.Seconds(TaskDelay + TaskSeconds);
        glow.Active = task.CurrentScore >= task.MaxScore;
    }

    /// <summary>Lets the shown reward leave its place.</summary>
    public IEnumerator<Wait> AnimateReward()
    {
        SoundController.PlaySound(Tracks.RewardGained);
        reward.ScaleTo(0, RewardSeconds).Ease(Ease.InBack);
        yield return Wait.Seconds(RewardSeconds);
    }

    /// <summary>Flies a reward that was paid silently to its counter or into the rewards box.</summary>
    public void FlyReward(ItemPack pack)
    {
        // An empty pack, or one that gives no row to show, flies nothing.
        if (pack.x > 0 && pack.GetChestClaimPopupReward() is { } row)
        {
            FlyingRewards.FlyPaid(reward, [row], EnumCurrencySourceType.MergeTreasures, static () => { });
        }
    }

    protected override void Created()
    {
        var (size, isSmall) = (Node.Height, location is MTPlace.Widget);
        // At a height of 140 the bar is 196 narrower than the node and about 67 high, so its ends
        // lie 98 inwards, beneath the pictures, which are added later.
        var middle = new Layout(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(-1.4f * size, size * 0.48f));
        Node.Add(new Node("Bar", isSmall ? WidgetPlate.LowerLine(36) : middle) { bar });
        Ticket.Layout = isSmall ? WidgetPlate.IconLayout : Layout.At(0, 0.5f, size, size);
        Node.Add(Ticket);

        glow.Add(Sunburst.Build(Layout.Fill(), 12));
        reward.Add(new Node("Picture", Layout.Fill()) { rewardImage });
        reward.Add(new Node("Amount", Layout.Bottom(44, -8).Move(0, -6)) { counterLabel });
        Node.Add(new Node("Prize", isSmall ? WidgetPlate.PrizeLayout : Layout.At(1, 0.5f, size, size)) { glow, reward });
    }

    /// <summary>
    /// Endless energy counts its amount in seconds and is shown as a time; three chests read x3,
    /// and other kinds show the bare number.
    /// </summary>
    static string DescribeAmount(ItemPack pack) => pack.Kind switch
    {
        RewardType.Item or RewardType.RandomChest => $"x{pack.x}",
        RewardType.EndlessEnergy => TimeSpan.FromSeconds(pack.x).FormatDynamicFromTripleExcludeZero(),
        _ => $"{pack.x}",
    };

    void ShowScore(float score)
    {
        // A score of 7.4 out of 20 fills 0.37 of the bar and reads 7/20. The divisor is at least
        // 1, so a task without a maximum doesn't divide by zero.
        shownScore = score;
        (bar.Value, bar.Text) = (score / Math.Max(1, Task!.MaxScore), $"{score.RoundToInt()}/{Task.MaxScore}");
    }
}
