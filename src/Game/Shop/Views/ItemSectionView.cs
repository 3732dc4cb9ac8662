using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>A section that sells items of the board: their cards, and below them the time until there are others.</summary>
public abstract class ItemSectionView(ShopSection section, string titleKey, PanelStyle surface, ShopActions actions) : ShopSectionView
{
    readonly List<ShopGameProduct> cards = [];
    readonly Node grid = ShopParts.Cards(ShopGameProduct.Height);
    readonly Label timerText = new(Theme.Small) { Touchable = false };

    public IReadOnlyList<ShopGameProduct> Products => cards;

    /// <summary>The row below the cards. It holds the time, and may get buttons.</summary>
    protected Node Footer { get; } = new("Footer", Layout.Top(56, ShopParts.Margin)) { new Row { Spacing = ShopParts.Gap } };

    protected abstract IReadOnlyList<ShopSlot> Slots { get; }

    protected override void Created()
    {
        Footer.Add(new Node("Time", Layout.Size(500, 56)) { timerText });
        Node.Add(ShopParts.Header(ShopParts.Text(titleKey), surface));
        Node.Add(grid);
        Node.Add(Footer);
    }

    /// <summary>The cards stay and are filled anew, so that a button keeps its press while its stock changes.</summary>
    protected void UpdateItems()
    {
        var slots = Slots;
        while (cards.Count > slots.Count)
        {
            cards[^1].Node.Destroy();
            cards.RemoveAt(cards.Count - 1);
        }

        while (cards.Count < slots.Count)
        {
            cards.Add(new(section, actions));
            grid.Add(cards[^1].Build());
        }

        foreach (var (card, slot) in cards.Zip(slots)) card.Setup(slot);
    }

    /// <summary>Called every second while the section is seen.</summary>
    protected virtual void UpdateTimerString(TimeSpan left)
    {
        var time = (left > TimeSpan.Zero ? left : TimeSpan.Zero).FormatDynamicFromDoubleIncludeZero();
        timerText.Text = MergeLocalization.GetLocalization("ui_shop_timer_refresh", time);
    }
}
