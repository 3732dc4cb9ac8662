/*
 * Builds the popup's node tree once, in the constructor, and fills it from the challenge's save
 * whenever it is shown or told to update. UpdateData is the hub: it rebuilds the rows if the save
 * holds another record, sets chest, bar and headline, then gives the rows their states and sorts
 * them. Taps are handed to the challenge, and the next UpdateData shows their result. The rows
 * don't exist before the first UpdateData, which Show calls.
 */
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Skins;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;
using static Kestova.Game.Events.DailyChallengeGoalsUI;

namespace Kestova.Game.Events;

/// <summary>The final chest, the time that is left and the list of goals, with the open ones on top.</summary>
public sealed class DailyChallengePopup : FramedPopup
{
    public const string Host = "teacher";

    static readonly PanelStyle banner = new() { Top = "#C9F4EE", Bottom = "#7FDCD2", Border = "#34B8B0", BorderWidth = 6, Corner = 44 };

    readonly DailyChallengeInitializer challenge;
    /// <summary>
    /// Row i shows Save.Goals[i]. Sorting moves only the nodes, so this list must keep the order of
    /// the goals.
    /// </summary>
    readonly List<DailyChallengeGoalsUI> listGoalsUI = [];
    readonly Node baseGoalsParent = new("Goals", Layout.Top(0)) { new Column { Spacing = 10, Padding = new(12) }, new Fit(width: false) };
    readonly Node mainRewardGlow = Sunburst.Build(Layout.Size(420, 420), 14);
    readonly Node claimMainReward;
    readonly RandomChestView randomChestView = new() { TellsBelow = true };
    readonly ProgressBar mainBar = new();
    readonly Label headline = new(Theme.Number) { Lines = 0 };
    readonly Countdown countdown = new();
    readonly ScrollView scrollRect;
    DailyChallengeGoalsUI? repeatableGoal;
    /// <summary>
    /// The record the rows were made for. It starts as null, so the first UpdateData builds them.
    /// </summary>
    DailyChallengeSaveData? built;

    public DailyChallengePopup(DailyChallengeInitializer challenge)
    {
        this.challenge = challenge;
        scrollRect = new(baseGoalsParent);
        // Has to exist before the frame is built, because BuildBanner puts it into the tree.
        claimMainReward = Buttons.Text(Localized("ui_chest_button_open"), Surfaces.Go, Layout.At(0.5f, 0, 340, 108).Move(0, 24),
            () => challenge.Claim(DailyChallengeSave.MAIN_REWARD_IDX, randomChestView.Node));
        // The list starts 440 below the top: the banner ends at 6 + 330 = 336, and the time row
        // takes 346 to 430.
        Frame = PopupFrame.Build(Localized("ui_dc_title"), new(1120, 1700), Dismiss, new Node("Content")
        {
            BuildBanner(),
            new Node("Time", Layout.Top(84).Move(0, -346)) { countdown },
            new Node("Rules", Layout.At(1, 1, 84, 84).Move(-10, -346))
            {
                new Panel(new() { Top = Color.Clear, Bottom = Color.Clear }),
                new Button(challenge.ShowRules),
                InfoSign.Build(Layout.Fill(6)),
            },
            new Node("List", Layout.Fill(0, 440, 0, 160)) { new Panel(Surfaces.DarkCell), new Mask(22), scrollRect, baseGoalsParent },
            Buttons.Text(Localized("ui_play"), Surfaces.Go, Layout.At(0.5f, 0, 460, 136), () => TryHide(challenge.DCPlayButtonClick)),
        });
    }

    public event Action? onHide;

    static string Ornament => SkinsFeature.OrnamentOf(UIReskinConfigController.GetSkinForLocation(SkinLocation.DailyChallenge)) ?? "☀";

    DailyChallengeSave Save => challenge.save;

    /// <summary>
    /// If the base refuses to open, nothing is refreshed. Otherwise bar and rows take their new
    /// state at once, without sliding.
    /// </summary>
    public override bool Show()
    {
        if (!base.Show()) return false;
        UpdateData(slides: false);
        scrollRect.Position = new(0, 1);
        return true;
    }

    public void UpdateData(bool slides = true)
    {
        if (built != Save.Data) ResetView();
        // Button and bar take turns, so exactly one of them is active. The glow depends on the
        // claim alone and also shows while goals are still open.
        var canOpen = challenge.progressManager.CanClaim(DailyChallengeSave.MAIN_REWARD_IDX);
        (claimMainReward.Active, mainBar.Node.Active, mainRewardGlow.Active) = (canOpen, !canOpen, !Save.IsChestClaimed);
        headline.LocalizedText = Localized(Save.IsChestClaimed ? "ui_dc_popup_done" : "ui_dc_popup_text");
        mainBar.Text = $"{Save.ClaimedGoals}/{Save.Goals.Count}";
        // The cast keeps the fraction: 3 of 8 goals fill 0.375 of the bar, where a division of
        // whole numbers would give 0.
        mainBar.FillTo(Save.ClaimedGoals / (float)Save.Goals.Count, slides ? 0.4f : 0);
        // Must come before OrderRows, which sorts by the states that are set here.
        UpdateGoals();
        OrderRows(slides);
    }

    protected override void Shown()
    {
        if (!Save.Data.firstShowAfterDistribution) return;
        challenge.MarkPopupIsShow();
        // The tooltip is skipped if another popup has opened since, as it would belong to a popup
        // that is no longer the latest.
        if (OpenedPopupTracker.lastOpenedPopup == Node) randomChestView.ShowTooltip();
    }

    protected override void Hidden() => onHide?.Invoke();

    Node BuildBanner() => new("Banner", Layout.Top(330).Move(0, -6))
    {
        new Panel(banner),
        new Node("Scene", Layout.Fill(6))
        {
            new Mask(38),
            new Node("Ornament", Layout.At(0, 1, 130, 130).Move(4, -4)) { new Picture(Ornament) },
            new Node("Host", Layout.At(0, 0, 290, 290).Move(10, -4)) { new Picture(Host) },
            new Node("Chest", Layout.At(1, 0.5f, 240, 240).Move(-30, 0))
            {
                mainRewardGlow,
                new Node("View", Layout.Fill()) { randomChestView },
            },
        },
        new Node("Headline", Layout.Fill(290, 24, 290, 140)) { headline },
        new Node("Bar", Layout.At(0.5f, 0, 420, 64).Move(0, 48)) { mainBar },
        claimMainReward,
    };

    void ResetView()
    {
        built = Save.Data;
        baseGoalsParent.Clear();
        listGoalsUI.Clear();
        // The index is the goal's place in Save.Goals. Claim, CanClaim and claimedRewards all use
        // the same number.
        listGoalsUI.AddRange(Save.Goals.Select((_, index) => new DailyChallengeGoalsUI(from => challenge.Claim(index, from))));
        repeatableGoal = new(challenge.ClaimRepeatable);
        foreach (var row in listGoalsUI.Append(repeatableGoal)) baseGoalsParent.Add(row.Node);
        countdown.CountTo(Save.GetEndTime());

        var chestId = built.record.randomChestId;
        // A missing pool and an unknown id both end in a log entry, so the rest of the popup still
        // opens.
        if (ResourcesPack.randomChestsPoolConfig?.GetConfigById(chestId) is { } chest) randomChestView.Setup(chest, 1, amountEnabled: false);
        else if (string.IsNullOrEmpty(chestId)) Log.Error("[DailyChallengePopup] Random chest id is not set");
        else Log.Error($"[DailyChallengePopup] Random chest ({chestId}) is not found in pool");
    }

    void UpdateGoals()
    {
        var progress = challenge.progressManager;
        foreach (var (index, goal) in Save.Goals.Index())
        {
            // A claimed goal is recognised first, so CanClaim is asked only about goals that are
            // not yet paid.
            var state = Save.Data.claimedRewards.Contains(index) ? GoalState.claimed
                : progress.CanClaim(index) ? GoalState.claimable
                : GoalState.inProgress;
            listGoalsUI[index].SetState(goal.reward, Save.Data.currency, goal.currencyRequired, state);
        }
        repeatableGoal!.Node.Active = Save.RepeatableProgress is not null;
        // Without progress the row is hidden above and keeps its former state, though it still
        // takes part in the sorting.
        if (Save.RepeatableProgress is not var (current, target)) return;
        // Stays locked until all goals are claimed, even if its own progress would already
        // suffice.
        repeatableGoal.SetState(Save.Data.currentRepeatableReward!, current, target,
            !Save.allGoalsClaimed ? GoalState.locked : progress.CanClaimRepeatable ? GoalState.claimable : GoalState.inProgress);
    }

    /// <summary>The open goals come first, then the repeatable one, then those that are claimed.</summary>
    void OrderRows(bool slides)
    {
        // The sort is stable and puts false before true. With goals 0 and 2 claimed and 1 and 3
        // open, the rows become 1, 3, repeatable, 0, 2.
        var rows = listGoalsUI.Append(repeatableGoal!).OrderBy(static row => row.State is GoalState.claimed).ToList();
        // The old places must be remembered before the nodes move. The rebuild then settles the
        // new layout, so that Follow has a place to slide to.
        if (slides) rows.ForEach(static row => row.Slide.Remember());
        rows.ForEach(static row => row.Node.MoveToFront());
        if (!slides) return;
        baseGoalsParent.Rebuild();
        rows.ForEach(static row => row.Slide.Follow(0.35f));
    }
}
