/*
 * Shows one step of the challenge at a time: the first unclaimed goal, then the chest, then the
 * repeatable goal. SetState picks the step from the save and hands it to Show, which draws it and
 * keeps the action that claims it. The button runs this action, and the initializer answers by
 * calling SetState again, which moves the widget on. The time arrives separately through
 * TimerUpdate.
 */
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>
/// The next reward above the board, with its progress and the time left. A tap opens the popup. While a reward is ready, a button in
/// the widget claims it.
/// </summary>
public sealed class DailyChallengeFieldWidgetView : WidgetViewBase
{
    const float PROGRESS_FILL_DURATION = 0.2f;

    static readonly TextStyle claimStyle = Theme.OnColor(Theme.Small.Size, Surfaces.Go);

    readonly DailyChallengeInitializer challenge;
    readonly Func<bool> endsTutorial;
    readonly WidgetPlate plate = new("daily challenge");
    readonly Node claimButton;
    Tween? fillTween;
    /// <summary>
    /// Null while the step on show can't be claimed.
    /// </summary>
    Action<Node>? claim;
    string timeLeft = "";

    /// <param name="endsTutorial">Asked first at each tap; returns whether the tutorial has taken it.</param>
    public DailyChallengeFieldWidgetView(DailyChallengeInitializer challenge, Func<bool> endsTutorial) : base(WidgetPlate.Width)
    {
        (this.challenge, this.endsTutorial, allowedFtue) = (challenge, endsTutorial, EnumFtue.DailyChallenge);
        Node.Add(plate);
        Node.Add(claimButton = new("Claim", WidgetPlate.TextLayout)
        {
            new Panel(Surfaces.Go),
            new Button(Claim),
            new Node("Text", Layout.Fill(6, 4, 6, 12)) { new Label(claimStyle, MergeLocalization.Localized("ui_chest_button_claim")) { Touchable = false } },
        });
    }

    public override WidgetType widgetType => WidgetType.dailyChallenge;

    public override DateTime endTimeUtc => challenge.EndTime ?? base.endTimeUtc;

    public void Focus() => RequestFocus();

    public void TimerUpdate(string text)
    {
        timeLeft = text;
        // The time is hidden while a reward is ready, but remembered for the next step.
        plate.Time = claim is null ? text : "";
    }

    public void SetState()
    {
        var (save, progress) = (challenge.save, challenge.progressManager);
        // Goals can be claimed out of order: with 0 and 2 of three claimed, this gives 1. It is -1
        // when none is left.
        var next = Enumerable.Range(0, save.Goals.Count).FirstOrDefault(index => !save.Data.claimedRewards.Contains(index), -1);
        if (next >= 0)
        {
            var goal = save.Goals[next];
            Show(goal.reward, (save.Data.currency, goal.currencyRequired),
                progress.CanClaim(next) ? from => challenge.Claim(next, from) : null);
        }
        else if (!save.IsChestClaimed)
        {
            // Needs no check, since the chest can be claimed as soon as all goals are. Its icon is
            // set afterwards because Show puts the standard picture there.
            Show(null, null, from => challenge.Claim(DailyChallengeSave.MAIN_REWARD_IDX, from));
            plate.Icon.Sprite = RandomChestAssetsConfig.GetChestAssetsById(save.Data.record.randomChestId).chestIcon;
        }
        else
        {
            // With a last goal of 100, a step of 50, one reward claimed and 170 experience, this
            // is 20 of 50.
            var amounts = save.RepeatableProgress;
            Show(amounts is null ? null : save.Data.currentRepeatableReward, amounts, progress.CanClaimRepeatable ? challenge.ClaimRepeatable : null);
        }
    }

    protected override void OnClick()
    {
        if (!endsTutorial()) challenge.ShowPopup();
    }

    void Claim()
    {
        // A tap that ends the tutorial claims nothing; the reward waits for the next one.
        if (inputAllowed && !endsTutorial()) claim?.Invoke(Node);
    }

    void Show(ItemPack? reward, (int Current, int Target)? amounts, Action<Node>? claim)
    {
        // Compared before the field is overwritten, so focus is requested only when a reward
        // becomes ready, not at each update while it stays so.
        if (claim is not null && this.claim is null) RequestFocus();
        (this.claim, plate.IsReady, claimButton.Active) = (claim, claim is not null, claim is not null);
        plate.Icon.Sprite = Stage.Pictures["daily challenge"];
        plate.ShowPrize(reward);

        // A fill that is still running would go on writing its old progress over the new state.
        fillTween?.Stop();
        if (claim is not null || amounts is not var (current, target))
        {
            (plate.Caption.Text, plate.Progress) = ("", null);
        }
        else
        {
            plate.Caption.Text = $"{current}/{target}";
            // Starts from the progress on show, or from 0 after a step that had none. 30 of 40
            // fills to 0.75, and more than the target stops at 1.
            var (from, to) = (plate.Progress ??= 0, Math.Min(1, current / (float)Math.Max(1, target)));
            fillTween = Motions.Steps(PROGRESS_FILL_DURATION, share => plate.Progress = float.Lerp(from, to, share)).Of(Node);
        }

        TimerUpdate(timeLeft);
    }
}
