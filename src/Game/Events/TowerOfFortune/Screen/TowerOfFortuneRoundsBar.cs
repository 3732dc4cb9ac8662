/*
 * Draws the floors of a run as numbered tiles in a strip behind a masked window, and marks the
 * current floor with a larger tile. Init has to run before SetRound, because it builds the tiles
 * and stores the count by which SetRound limits its index. The marker is a child of the strip, so
 * it shares the tiles' coordinates from PositionOf and scrolls along with them.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The numbered floors of a run in a strip that follows the player, and beside it the floor of the last sure win.</summary>
public sealed class TowerOfFortuneRoundsBar
{
    const float SELECTED_ITEM_WIDTH = 117, ItemSize = 92, Step = 118, WindowWidth = 920;

    readonly Node roundsContainer = new("Strip", Layout.At(0, 0.5f, 0, ItemSize));
    readonly Node selectedItem;
    readonly Label selectedNum = new(Theme.OnColor(Theme.Heading.Size, Surfaces.Go));
    readonly Label jackpotRoundNum = new(Theme.OnColor(Theme.Heading.Size, Surfaces.Paid));
    readonly Node items = new("Floors", Layout.Fill());
    int count;

    public TowerOfFortuneRoundsBar(Layout layout)
    {
        selectedItem = BuildItem(selectedNum, Surfaces.Go, Layout.At(0, 0.5f, SELECTED_ITEM_WIDTH, SELECTED_ITEM_WIDTH));
        roundsContainer.Add(items);
        roundsContainer.Add(selectedItem);
        Node = new("Rounds", layout)
        {
            new Panel(TowerLook.Niche),
            new Node("Window", Layout.Left(WindowWidth, 6).Move(14, 0)) { new Mask(30), roundsContainer },
            new Node("Jackpot", Layout.Right(216))
            {
                new Panel(Surfaces.Paid),
                TowerLook.Art("👑", Layout.At(0, 0.5f, 104, 104).Move(12, 14)),
                new Node("Number", Layout.Fill(112, 0, 14, 12)) { jackpotRoundNum },
            },
        };
    }

    public Node Node { get; }

    /// <summary>
    /// Rebuilds only the floor tiles; the marker sits beside them in the strip and so survives the
    /// Clear.
    /// </summary>
    public void Init(List<TowerOfFortuneRound> rounds)
    {
        count = rounds.Count;
        items.Clear();
        for (var i = 0; i < count; i++)
        {
            var surface = rounds[i].onlyWinItems ? Surfaces.Paid : TowerLook.Royal;
            var item = BuildItem(new(Theme.OnColor(Theme.Body.Size, surface), $"{i + 1}"), surface, Layout.At(0, 0.5f, ItemSize, ItemSize));
            item.X = PositionOf(i);
            items.Add(item);
        }
        // FindLastIndex gives -1 when no round is a sure win, and the number shown is then 0.
        jackpotRoundNum.Text = $"{rounds.FindLastIndex(static round => round.onlyWinItems) + 1}";
    }

    public void SetRound(int roundIndex, bool withTween)
    {
        // The screen calls this even when no round is left to play, so an index past the end stays
        // on the last floor.
        roundIndex = Math.Min(roundIndex, count - 1);
        selectedNum.Text = $"{roundIndex + 1}";
        var x = PositionOf(roundIndex);
        // Centres the floor in the window without scrolling past either end. With 10 floors the
        // limit is 1180 - 920 = 260: index 5 lies at 649 and shifts by 189, index 9 lies at 1121
        // and shifts by 260. With 7 floors or fewer the inner Max keeps the limit at 0, since
        // Clamp throws when its maximum is below its minimum.
        var shift = Math.Clamp(x - WindowWidth / 2, 0, Math.Max(0, count * Step - WindowWidth));
        if (!withTween)
        {
            (selectedItem.X, roundsContainer.X) = (x, -shift);
            return;
        }
        selectedItem.MoveXTo(x, 0.3f).Ease(Ease.OutSine).OnDone(selectedItem.Pulse);
        roundsContainer.MoveXTo(-shift, 0.3f).Ease(Ease.OutSine);
    }

    static float PositionOf(int roundIndex) => (roundIndex + 0.5f) * Step;

    static Node BuildItem(Label number, PanelStyle surface, Layout layout) => new("Floor", layout.WithPivot(0.5f, 0.5f))
    {
        new Panel(surface with { Shadow = 0, EdgeHeight = 8 }),
        new Node("Number", Layout.Fill(4, 0, 4, 8)) { number },
    };
}
