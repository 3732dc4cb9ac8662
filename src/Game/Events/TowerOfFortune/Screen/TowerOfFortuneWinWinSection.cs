/*
 * Previews the nearest sure win at or after the current floor, and hides itself when none is left.
 * Show is called for each floor, but deals the prizes onto the tiles only when the previewed round
 * changes.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Shows the prizes of the next round that has no fish bone.</summary>
public sealed class TowerOfFortuneWinWinSection
{
    readonly Label winWinRoundNumLabel = new(Theme.Hint);
    /// <summary>
    /// The offset of 1.5 centres four tiles, at -285, -95, 95 and 285.
    /// </summary>
    readonly PrizeTile[] rewardItems = [.. Enumerable.Range(0, TowerOfFortuneRound.DishCount).Select(static i =>
        new PrizeTile(Layout.Size(130, 146).Move((i - 1.5f) * 190, -34)))];
    TowerOfFortuneRound? shown;

    public TowerOfFortuneWinWinSection(Layout layout)
    {
        Node = new("Sure win", layout)
        {
            new Panel(TowerLook.Niche with { Border = Surfaces.Paid.Top }),
            new Node("Floor", Layout.Top(70, 30).Move(0, -14)) { winWinRoundNumLabel },
        };
        foreach (var tile in rewardItems) Node.Add(tile.Node);
    }

    public Node Node { get; }

    public void Show(List<TowerOfFortuneRound> rounds, int currentRound, bool withAnim)
    {
        // The search includes the current floor. With sure wins at indices 4 and 9, floor index 4
        // finds itself and shows 5, while index 5 finds 9 and shows 10.
        var index = rounds.FindIndex(currentRound, static round => round.onlyWinItems);
        Node.Active = index >= 0;
        if (index < 0) return;
        winWinRoundNumLabel.LocalizedText = MergeLocalization.Localized(index == currentRound ? "ui_tof_win_win" : "ui_tof_win_win_ahead", index + 1);
        // Comes after the label, whose text changes on arrival though the round stays the same.
        // Without this return the tiles would be shuffled again on each floor.
        if (rounds[index] == shown) return;
        shown = rounds[index];

        // In the order of the dishes, the preview would tell which cover hides what.
        var prizes = Enumerable.Range(0, rewardItems.Length).Select(shown.PrizeOf).ToList();
        prizes.Shuffle();
        for (var i = 0; i < rewardItems.Length; i++)
        {
            rewardItems[i].Show(prizes[i]);
            if (withAnim) rewardItems[i].Node.Appear(0.06f * i);
        }
    }
}
