using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The prizes of the run so far, one tile for each kind, in a row that scrolls when it is long.</summary>
public sealed class TowerOfFortuneRewardsSection
{
    readonly Node itemsContainer =
        new("Prizes", Layout.At(0.5f, 0.5f, 0, 150)) { new Row { Spacing = 18, Padding = new(20, 0) }, new Fit(height: false) };
    readonly Node emptyText = new("Empty", Layout.Fill(40)) { new Label(Theme.Faint, MergeLocalization.Localized("ui_tof_collected_none")) };

    public TowerOfFortuneRewardsSection(Layout layout) => Node = new("Collected", layout)
    {
        new Panel(Surfaces.Card),
        new ScrollView(itemsContainer) { IsHorizontal = true, IsVertical = false },
        emptyText,
        new Node("Viewport", Layout.Fill(16, 6, 16, 16)) { new Mask(24), itemsContainer },
    };

    public Node Node { get; }

    /// <param name="added">The prize that has just arrived; its tile bounces.</param>
    public void FillWithRewards(List<ItemPack> prizes, ItemPack? added = null)
    {
        emptyText.Active = prizes.Count == 0;
        itemsContainer.Clear();
        foreach (var prize in prizes)
        {
            var tile = new PrizeTile(Layout.Size(130, 146));
            tile.Show(prize);
            itemsContainer.Add(tile.Node);
            if (prize.s == added?.s) tile.Node.Pulse();
        }
    }
}
