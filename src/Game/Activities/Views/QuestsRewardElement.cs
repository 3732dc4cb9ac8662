using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Rewards as the views of activities show them. An album chest sparkles.</summary>
public static class QuestsRewardElement
{
    const string AlbumChestName = "Album chest reward";

    /// <summary>A row of a popup with these rewards on a tray, where all lines are about equally long.</summary>
    public static Node Tray(List<ItemPack> packs)
    {
        var tray = Fill(PopupParts.Rewards(), packs, RewardIcon.Size);
        var grid = tray.Get<Grid>()!;
        if (packs.Count > grid.Columns) grid.Columns = (int)Math.Ceiling(packs.Count / Math.Ceiling(packs.Count / (double)grid.Columns));
        return tray;
    }

    /// <summary>Adds the rewards to a container and returns it.</summary>
    public static Node Fill(Node container, IEnumerable<ItemPack> packs, Layout size)
    {
        foreach (var pack in packs) container.Add(Build(pack, size));
        return container;
    }

    public static bool HasAlbumChest(Node view) => view.Find(AlbumChestName) is not null;

    static Node Build(ItemPack pack, Layout size)
    {
        var cell = new Node(pack.Kind is RewardType.AlbumChest ? AlbumChestName : "Quest reward", size);
        CommonRewardConverter.FillRewardElements(cell, [pack], size);
        if (pack.Kind is RewardType.AlbumChest) cell.Add(UISparkle.Build(Layout.At(1, 1, 56, 56)));
        return cell;
    }
}
