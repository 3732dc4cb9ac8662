/*
 * Builds the node tree of the orders popup and redraws its progress bar and texts. The constructor
 * puts the level progress above, the order list between and the finish area below; Created then
 * adds the finish buttons and the flying star. Show sets the bar with zero duration, while
 * Celebrate animates it after the star's flight. Both count the list's cards, so these must be up
 * to date first.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The popup's layout: level progress, orders and the finish buttons.</summary>
public sealed partial class GoalsPopup
{
    /// <summary>
    /// Head clears the star, which reaches 90 + 27 + 48 = 165 below the top; Foot leaves 20 above
    /// the finish area.
    /// </summary>
    const float Width = 1130, Height = 1630, Head = 176, Foot = 330, StarSize = 96;

    readonly Label header = new(Theme.Title);
    readonly Label levelText = new(Theme.Heading);
    readonly ProgressBar levelProgress = new();
    readonly Node levelProgressStar = new("Star", new(new(0, 0.5f), new(0, 0.5f), new(0.5f), default, new(StarSize, StarSize)))
    {
        new Picture("order star") { Touchable = false },
    };
    readonly Node flyingStar = new("Flying star", Layout.Size(StarSize, StarSize)) { new Picture("order star") { Touchable = false } };
    readonly OrderList list = new();
    readonly Node rewardsContent = new("Rewards", Layout.Top(130).Move(0, -10));
    readonly Node glowElements = new("Glow", Layout.Fill(-36)) { new Picture("glow") { Touchable = false }, IdleMotion.Breathe(0.02f, 0.06f, 1) };

    public GoalsPopup()
    {
        var content = new Node("Content")
        {
            new Node("Level", Layout.Top(70)) { levelText },
            new Node("Progress", Layout.Top(54, 90).Move(0, -90)) { levelProgress, levelProgressStar },
            new Node("List", Layout.Fill(0, Head, 0, Foot)) { list },
            new Node("End", Layout.Bottom(Foot - 20))
            {
                glowElements,
                new Node("Ground", Layout.Fill()) { new Panel(Surfaces.LightCell) },
                rewardsContent,
                finishButtons,
            },
        };
        Frame = PopupFrame.Build(header, new(Width, Height), () => TryHide(), content);
        flyingStar.Active = glowElements.Active = false;
    }

    protected override void Created()
    {
        base.Created();
        BuildFinishButtons();
        // Kept outside the list, whose mask would clip the star on its way to the bar.
        Node.Add(flyingStar);
    }

    /// <summary>Stands in for the rewards of the last level, which can't be finished before there are more.</summary>
    static Node BuildOutlook() =>
        new("Outlook", Layout.Size(980, 130)) { new Label(Theme.Body, MergeLocalization.Localized("ui_coming_soon_text")) { Lines = 3, Touchable = false } };

    /// <summary>Animates the star along the level's progress bar.</summary>
    void ShowProgress(float seconds)
    {
        // OrderList.Remove only hides a card, so completed ones still count: 2 of 5 give 0.4.
        var done = list.Cards.Count(static card => card.Completed);
        // Without orders the bar is full and has no text, which also avoids dividing by zero.
        var share = list.Cards.Count > 0 ? done / (float)list.Cards.Count : 1;
        // The star is anchored at the bar's left end, so this length is its X; equal duration and
        // easing keep it at the fill's edge.
        var length = levelProgress.Node.Width * share;
        levelProgress.Text = list.Cards.Count > 0 ? $"{done}/{list.Cards.Count}" : "";
        levelProgress.FillTo(share, seconds).Ease(Ease.InOutSine);
        levelProgressStar.MoveXTo(length, seconds).Ease(Ease.InOutSine);
    }

    /// <summary>
    /// Runs on each Show, because SetLevel may have changed levelNum since.
    /// </summary>
    void ShowTexts()
    {
        header.LocalizedText = MergeLocalization.Localized("ui_gameplay_orders_header");
        levelText.LocalizedText = MergeLocalization.Localized("ui_main_menu_button_play", levelNum);
        SetFinishLevelText(MergeLocalization.Localized("ui_orders_button_finish_level", levelNum));
    }
}
