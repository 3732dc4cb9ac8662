/*
 * Builds the card of one goal with all its parts, and then only switches them. The constructor
 * puts the parts under Node, and each SetState fills in the reward and the numbers and shows the
 * parts that belong to the given state. The card decides nothing about claiming: the caller passes
 * the state in, and a click goes back through onCollectClick.
 */
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Events;

/// <summary>One goal in the popup: its reward, how far it is, and the button that claims it.</summary>
public sealed class DailyChallengeGoalsUI
{
    readonly Panel background = new(Surfaces.Card);
    readonly Group group = new();
    readonly PrizeTile reward = new(Layout.At(0, 0.5f, 116, 128).Move(34, 6));
    readonly Label collectText = new(Theme.Number) { Align = new(0, 0.5f), Icons = ["⭐"] };
    readonly ProgressBar fill = new();
    readonly Node lockedText =
        new("Locked", Layout.Fill(190, 76, 270, 20)) { new Label(Theme.Faint, Localized("ui_dc_repeatable_locked")) { Align = new(0, 0.5f) } };
    /// <summary>
    /// The lock, the tick and the claim button share the right side of the card. Each belongs to a
    /// different state, so at most one is visible, and none while the goal is in progress.
    /// </summary>
    readonly Node lockSign = new("Lock", Layout.At(1, 0.5f, 90, 90).Move(-96, 5)) { new Picture("🔒") };
    readonly Node tick = new("Tick", Layout.At(1, 0.5f, 90, 90).Move(-96, 5).WithPivot(0.5f, 0.5f)) { new Picture("check") };
    readonly Node collect;

    /// <param name="onCollectClick">Gets the node that the reward flies from.</param>
    public DailyChallengeGoalsUI(Action<Node> onCollectClick)
    {
        // The reward's tile is handed over, not the button, so that the flight starts at the
        // picture of the prize.
        collect = Buttons.Text(
            Localized("ui_chest_button_claim"), Surfaces.Go, Layout.At(1, 0.5f, 236, 94).Move(-24, 5), () => onCollectClick(reward.Node));
        Node = new("Goal", Layout.Top(164, 12))
        {
            new Node("Card", Layout.Fill())
            {
                Slide,
                group,
                new ReadingOrder(),
                background,
                reward.Node,
                new Node("Task", Layout.Fill(190, 14, 270, 86)) { collectText },
                new Node("Bar", Layout.Fill(190, 84, 290, 32)) { fill },
                lockedText,
                lockSign,
                tick,
                collect,
            },
        };
    }

    public enum GoalState
    {
        /// <summary>
        /// The value before the first SetState.
        /// </summary>
        unknown,
        locked,
        inProgress,
        claimable,
        claimed,
    }

    public Node Node { get; }

    public ReorderSlide Slide { get; } = new();

    public GoalState State { get; private set; }

    public void SetState(ItemPack prize, int current, int target, GoalState state)
    {
        // Compares with the old state, so it must run before State is set. The tick is animated
        // only when a claim happens on show; a card that is first shown as claimed just has it.
        if (State is GoalState.claimable && state is GoalState.claimed) tick.Appear();
        State = state;
        reward.Show(prize);
        collectText.LocalizedText = Localized("ui_dc_popup_milestone_collect_xp", target, "<sprite=0>");
        (fill.Value, fill.Text) = (current / (float)Math.Max(1, target), $"{Math.Min(current, target)}/{target}");
        // The bar and the locked text take up the same place, so one gives way to the other.
        fill.Node.Active = state is not GoalState.locked;
        lockedText.Active = lockSign.Active = state is GoalState.locked;
        (collect.Active, tick.Active) = (state is GoalState.claimable, state is GoalState.claimed);
        background.Style = (state is GoalState.claimable ? Surfaces.ReadyCard : Surfaces.Card) with { Shadow = 0 };
        // Set at each call, so a card that is used again for an unclaimed goal gets its full
        // opacity back.
        group.Opacity = state is GoalState.claimed ? 0.6f : 1;
    }
}
