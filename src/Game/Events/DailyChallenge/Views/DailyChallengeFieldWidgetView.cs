using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The next reward above the board, with its progress and the time left. A tap claims it if it is ready, or opens the popup.</summary>
public sealed class DailyChallengeFieldWidgetView : WidgetViewBase
{
    const float PROGRESS_FILL_DURATION = 0.2f;

    readonly DailyChallengeInitializer challenge;
    readonly Func<bool> endsTutorial;
    readonly WidgetPlate plate = new("daily challenge");
    readonly Label rewardAmount = new(Theme.Caption) { Touchable = false }, fillValue = new(Theme.Caption) { Touchable = false };
    Tween? fillTween;
    Action<Node>? claim;
    string timeLeft = "";

    /// <param name="endsTutorial">Asked first at each tap; returns whether the tutorial has taken it.</param>
    public DailyChallengeFieldWidgetView(DailyChallengeInitializer challenge, Func<bool> endsTutorial) : base(270)
    {
        (this.challenge, this.endsTutorial, allowedFtue) = (challenge, endsTutorial, EnumFtue.DailyChallenge);
        Node.Add(new Node("Look", Layout.Fill()) { plate });
        Node.Add(new Node("Amount", Layout.At(0, 0, 96, 46).Move(-4, -4)) { rewardAmount });
        Node.Add(new Node("Count", Layout.At(1, 0, 160, 44).Move(-18, 7)) { fillValue });
    }

    public override WidgetType widgetType => WidgetType.dailyChallenge;

    public override DateTime endTimeUtc => challenge.EndTime ?? base.endTimeUtc;

    public void Focus() => RequestFocus();

    public void TimerUpdate(string text)
    {
        timeLeft = text;
        plate.Caption.Text = claim is null ? text : MergeLocalization.GetLocalization("ui_chest_button_claim");
    }

    public void SetState()
    {
        var (save, progress) = (challenge.save, challenge.progressManager);
        var next = Enumerable.Range(0, save.Goals.Count).FirstOrDefault(index => !save.Data.claimedRewards.Contains(index), -1);
        if (next >= 0)
        {
            var goal = save.Goals[next];
            Show(goal.reward, (save.Data.currency, goal.currencyRequired),
                progress.CanClaim(next) ? from => challenge.Claim(next, from) : null);
        }
        else if (!save.IsChestClaimed)
        {
            Show(null, null, from => challenge.Claim(DailyChallengeSave.MAIN_REWARD_IDX, from));
            plate.Icon.Sprite = RandomChestAssetsConfig.GetChestAssetsById(save.Data.record.randomChestId).chestIcon;
        }
        else
        {
            var way = save.RepeatableProgress;
            Show(way is null ? null : save.Data.currentRepeatableReward, way, progress.CanClaimRepeatable ? challenge.ClaimRepeatable : null);
        }
    }

    protected override void OnClick()
    {
        if (endsTutorial()) return;
        if (claim is null) challenge.ShowPopup();
        else claim(Node);
    }

    void Show(ItemPack? reward, (int Current, int Target)? way, Action<Node>? claim)
    {
        if (claim is not null && this.claim is null) RequestFocus();
        (this.claim, plate.IsReady) = (claim, claim is not null);
        TimerUpdate(timeLeft);
        rewardAmount.Text = reward is null ? "" : PrizeTile.DescribeAmount(reward);
        plate.Icon.Sprite = Stage.Pictures["daily challenge"];
        reward?.GetRewardSprite(sprite => plate.Icon.Sprite = sprite);

        fillTween?.Stop();
        if (way is not var (current, target))
        {
            (plate.Progress, fillValue.Text) = (null, "");
            return;
        }
        fillValue.Text = $"{current}/{target}";
        var (from, to) = (plate.Progress ??= 0, Math.Min(1, current / (float)Math.Max(1, target)));
        fillTween = Motions.Steps(PROGRESS_FILL_DURATION, share => plate.Progress = float.Lerp(from, to, share)).Of(Node);
    }
}
