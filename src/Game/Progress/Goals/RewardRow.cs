using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Shows the rewards of an order or a level in a row. Only currencies show an amount.</summary>
static class RewardRow
{
    const float WidthToHeight = 0.86f;

    /// <param name="copies">2 for doubled rewards.</param>
    public static Node Build(RewardedStep step, Layout layout, int copies = 1)
    {
        var row = new Node("Rewards", layout) { new Row { Spacing = 16 } };
        var size = Layout.Size(layout.SizeDelta.Y * WidthToHeight, layout.SizeDelta.Y);
        IEnumerable<ItemPack> packs = step is Goal { rewardsAlbums: [var album, ..] } ? [.. step.rewardsData, album] : step.GetRewards(copies);
        CommonRewardConverter.FillRewardElements(row, packs, size);
        if (step.rewardsExp <= 0) return row;
        var experience = RewardIcon.Build("⭐", step.rewardsExp * copies, size);
        row.Add(experience);
        experience.MoveToBack();
        return row;
    }
}
