/*
 * Builds a bubble with a grid of slots, one for each line of the chest that can be shown, and
 * places it beside the chest. Build makes the node tree, inactive; the caller adds it to a parent
 * and only then calls Show, which measures against that parent. Hide shrinks the node and switches
 * it off at the end. The flag isShown and the running tweens together decide whether Show and Hide
 * act.
 */
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>A bubble that lists what a random chest may hold, and how much of each. A touch anywhere else closes it.</summary>
public sealed class RandomChestTooltip : Component
{
    const int MaxInRow = 5;
    const float ScreenMargin = 0.03f, Gap = 24;

    static readonly Vector2 slot = new(200, 250);
    static readonly Edges padding = new(24, 22, 24, 26);

    readonly Node bubble;
    readonly Node pointer =
        new("Pointer", Layout.Size(52, 52)) { new Panel(Surfaces.Bubble with { Corner = 8, EdgeHeight = 0, Shadow = 0 }) };
    bool isShown;

    RandomChestTooltip(RandomChestConfig config)
    {
        // Lines for which BuildSlot returns null are dropped here and take no room in the grid.
        var slots = config.content.Select(BuildSlot).OfType<Node>().ToList();
        // At least one column, so that a chest without slots doesn't divide by zero below. Seven
        // slots give 5 columns and 2 rows, 1000 by 500 before padding.
        var columns = Math.Clamp(slots.Count, 1, MaxInRow);
        var size = slot * new Vector2(columns, MathF.Ceiling(slots.Count / (float)columns))
            + new Vector2(padding.Left + padding.Right, padding.Top + padding.Bottom);
        bubble = new("Bubble", Layout.Size(size.X, size.Y)) { new Panel(Surfaces.Bubble), new Grid(columns, slot) { Padding = padding } };
        slots.ForEach(bubble.Add);
        pointer.Rotation = 45;
    }

    /// <summary>
    /// Raised once the closing animation is over and the node is inactive.
    /// </summary>
    public event Action? onHide;

    /// <summary>Builds a hidden tooltip. Its node belongs into one that fills the screen.</summary>
    public static RandomChestTooltip Build(RandomChestConfig config)
    {
        var tooltip = new RandomChestTooltip(config);
        new Node("Random chest tooltip", Layout.Size(0, 0)) { tooltip, tooltip.pointer, tooltip.bubble }.Active = false;
        return tooltip;
    }

    /// <summary>Opens above the chest, or below it where there is no room, and keeps clear of the screen's sides.</summary>
    public void Show(Node chest, bool isBelow = false)
    {
        // Also refuses while the node is still shrinking, or the end of Hide would switch off a
        // tooltip just opened.
        if (isShown || Stage.Tweens.IsMoving(Node)) return;
        isShown = Node.Active = true;
        Node.MoveToFront();
        var (screen, middle) = (Node.Parent!, Node.Parent!.FromWorld(chest.WorldCenter));
        // Heights count from the middle of the parent. In one 1920 high, a chest 200 high at 300
        // with a bubble of 550 reaches 974, past 960, so it opens below.
        var side = !isBelow && middle.Y + chest.Height / 2 + Gap + bubble.Height < screen.Height / 2 ? 1 : -1;
        // The farthest that the bubble's center may be from the middle. A bubble too wide for the
        // margins gets 0 and is centered, which also keeps the limits of Clamp in order.
        var reach = Math.Max(0, screen.Width * (0.5f - ScreenMargin) - bubble.Width / 2);
        Node.Position = middle + new Vector2(0, side * chest.Height / 2);
        // The pointer stays in line with the chest even where the bubble is pushed sideways.
        pointer.Position = new(0, side * (Gap + 6));
        bubble.Position = new(Math.Clamp(middle.X, -reach, reach) - middle.X, side * (Gap + bubble.Height / 2));
        Node.Scale = default;
        Node.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    public void Hide()
    {
        if (!isShown) return;
        isShown = false;
        Stage.Tweens.StopAll(Node);
        Node.ScaleTo(0, 0.1f).OnDone(() =>
        {
            Node.Active = false;
            onHide.Raise();
        });
    }

    /// <summary>The lowest and the highest amount of a line, such as "x2-5" for an item and "40" for a currency.</summary>
    internal static string DescribeAmounts(RandomChestConfig.Line line)
    {
        // A line without amounts counts as a single 0, since Min and Max would throw on an empty
        // list.
        var amounts = line.dropChance.Select(static chance => chance.amount).DefaultIfEmpty().ToList();
        var kind = line.item.Kind;
        var range = amounts.Min() == amounts.Max() ? Format(amounts[0]) : $"{Format(amounts.Min())}-{Format(amounts.Max())}";
        return kind is RewardType.Item ? $"x{range}" : range;

        string Format(int amount) =>
            kind is RewardType.EndlessEnergy ? TimeSpan.FromSeconds(amount).FormatDynamicFromTripleExcludeZero() : $"{amount}";
    }

    protected override void Update()
    {
        if (Stage.Pointer.WentDown && !Stage.Pointer.IsOver(bubble)) Hide();
    }

    static Node? BuildSlot(RandomChestConfig.Line line)
    {
        if (line.item.Kind is RewardType.RandomChest or RewardType.GrandPrize)
        {
            Log.Error("RandomChest is not supported as a reward in RandomChest");
            return null;
        }

        if (CommonRewardConverter.ItemPackToRewardViewData(line.item) is not { } reward) return null;
        var picture = new Picture(reward.icon);
        // The icon from the view data stands until this callback delivers a sprite.
        line.item.GetRewardSprite(sprite => picture.Sprite = sprite);
        var title = new Label(Theme.Faint, MergeLocalization.Localized(reward.title)) { Lines = 2, Align = new(0.5f, 1) };
        return new("Slot")
        {
            new Node("Picture", Layout.Top(116)) { picture },
            new Node("Amount", Layout.Top(52, 6).Move(0, -114)) { new Label(Theme.Small, DescribeAmounts(line)) },
            new Node("Title", Layout.Bottom(86, 6)) { title },
        };
    }
}
