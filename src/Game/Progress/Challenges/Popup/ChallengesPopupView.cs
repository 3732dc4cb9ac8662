/*
 * Shows the daily orders as a list of cards with a headline and a countdown. Show opens the popup
 * and fills it, SetGoals replaces the cards, and UpdateGoals refreshes the existing ones. A card's
 * completion goes through Complete to the callback given at construction, and the card leaves the
 * list only if that succeeds. Calls that change the content do nothing while the popup is hidden.
 */
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The popup for completing the daily orders. It also shows the time until the next ones.</summary>
public sealed class ChallengesPopupView : FramedPopup
{
    const float Width = 1130, Height = 1630, Head = 110, Foot = 150;

    readonly Action<ItemData> showInfo;
    readonly Func<string, bool> completeGoal;
    readonly OrderList list = new();
    readonly Label subheader = new(Theme.Heading);
    readonly Label refreshInUI = new(Theme.Body);

    ChallengesPopupView(Action<ItemData> showInfo, Func<string, bool> completeGoal)
    {
        (this.showInfo, this.completeGoal) = (showInfo, completeGoal);
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_gameplay_challenges_header"), new(Width, Height), () => TryHide(), new("Content")
        {
            new Node("News", Layout.Top(80, 20)) { subheader },
            new Node("List", Layout.Fill(0, Head, 0, Foot)) { list },
            new Node("Next orders", Layout.Bottom(Foot - 30))
            {
                new Panel(Surfaces.LightCell),
                new Node("Time", Layout.Size(700, 84)) { new AnimatedTimerView(refreshInUI) },
            },
        });
    }

    public static Node Build(Action<ItemData> showInfo, Func<string, bool> completeGoal) =>
        new("Challenges", Layout.Fill()) { new ChallengesPopupView(showInfo, completeGoal) };

    /// <summary>The currencies stay bright, since rewards fly to them from here.</summary>
    protected override void SetInactiveTopPanel() => CurrencyBar.SetShadows(false);

    protected override void SetActiveTopPanel() => CurrencyBar.SetShadows(true);

    /// <summary>
    /// Returns whether the popup opened, which tells the caller that a time set now will be
    /// displayed.
    /// </summary>
    public bool Show(List<Goal> goals)
    {
        if (goals.Count == 0)
        {
            Log.Error(new InfoException("No Goals for Challenge!"));
            return false;
        }

        // Must come before SetGoals, which ignores its orders until IsShown is true.
        if (!Show()) return false;
        SetGoals(goals);
        return true;
    }

    public void SetGoals(List<Goal> goals)
    {
        if (!IsShown) return;
        list.SetGoals(goals, Complete, showInfo, givesStars: false);
        list.Show();
        ShowNews();
    }

    public void UpdateGoals(List<Goal> goals)
    {
        if (!IsShown) return;
        list.UpdateGoals(goals);
        list.ShowCheer();
        ShowNews();
    }

    public void UpdateTime(TimeSpan remaining)
    {
        // A time that arrives while hidden is dropped, so the opener has to pass the latest one
        // again after Show.
        if (IsShown) refreshInUI.LocalizedText = MergeLocalization.Localized("ui_challenges_timer_refresh", remaining.FormatDynamicFromDoubleIncludeZero());
    }

    void ShowNews() => subheader.LocalizedText = MergeLocalization.Localized(list.IsDone ? "ui_challenges_subheader_empty" : "ui_challenges_subheader");

    bool Complete(GoalsPopupGoalElement card)
    {
        // The animation test comes first because completeGoal has effects: a tap during an
        // animation must not complete the order while its card stays.
        if (AnimationInProgress || !completeGoal(card.currentGoalId)) return false;
        list.Remove(card);
        return true;
    }
}
