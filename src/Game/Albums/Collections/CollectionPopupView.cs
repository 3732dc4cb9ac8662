using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>One card of the collections: the items of each of its chains, and the rewards for having found them.</summary>
public sealed class CollectionPopupView : FramedPopup
{
    const float Width = 1150, POPUP_BASE_HEIGHT = 212, POPUP_CONTENT_MAX_HEIGHT = 1440;

    readonly Label title = new(Theme.Title);
    readonly CollectionsView collectionsView;

    public CollectionPopupView(CollectionsDataObject collections)
    {
        collectionsView = new(collections);
        Frame = PopupFrame.Build(title, new(Width, 0), Dismiss, new Node("Chains") { collectionsView });
    }

    public void SetCard(CollectionsConfigItemsCategoryElement card)
    {
        title.LocalizedText = MergeLocalization.Localized(card.elementLocalizationKey, 0);
        var plate = collectionsView.Node.Parent!;
        (plate.Height, plate.Y) = (Math.Min(collectionsView.Setup(card), POPUP_CONTENT_MAX_HEIGHT) + POPUP_BASE_HEIGHT, -60);
    }

    /// <summary>The counters stay bright, since the rewards fly to them.</summary>
    protected override void SetInactiveTopPanel() => CurrencyBarState.SetCustomTopPanel(Node, 1);
}

/// <summary>The list in a card's popup: for each chain a heading with its progress, then its items in rows of four.</summary>
sealed class CollectionsView(CollectionsDataObject collections) : ListPage
{
    /// <summary>Returns the height of all rows.</summary>
    public float Setup(CollectionsConfigItemsCategoryElement card)
    {
        // Chains with one title share a section, as the shop's crates do, each of which is a chain of its own.
        var sections = card.Items.GroupBy(static item => item.itemObjectForClaim.currentItemData.chain?.title);
        List.SetElements([.. sections.SelectMany(section => BuildSection([.. section]))]);
        return List.Elements.Sum(static row => row.GetHeight(0));
    }

    protected override void Enabled() => collections.Changed += Refresh;

    protected override void Disabled() => collections.Changed -= Refresh;

    IEnumerable<ScrollableListElement> BuildSection(List<CollectionsItemData> chain) =>
    [
        new ListEntry<CollectionsSectionLayout>(CollectionsSectionLayout.Height, heading => heading.Show(chain)),
        .. chain.Chunk(ItemRow.Columns).Select(entries => new ListEntry<ItemRow>(
            ItemRow.Height,
            row => row.Show(entries, chain, collections),
            () => Array.Exists(entries, static entry => entry.state is CollectionsItemState.readyForClaim))),
    ];

    sealed class ItemRow : Component
    {
        public const int Columns = 4;
        public const float Height = 316;

        const float Step = 262;

        readonly CollectionsItem[] cells = [new(), new(), new(), new()];

        public void Show(CollectionsItemData[] entries, List<CollectionsItemData> chain, CollectionsDataObject collections)
        {
            foreach (var (i, cell) in cells.Index())
            {
                cell.Node.Active = i < entries.Length;
                if (i >= entries.Length) continue;
                var showArrowNext = entries.ElementAtOrDefault(i + 1)?.claimChainName == entries[i].claimChainName;
                cell.Setup(entries[i], chain, showArrowNext, from => collections.ClaimItem(entries[i], from));
            }
        }

        protected override void Created()
        {
            foreach (var (i, cell) in cells.Index())
            {
                cell.Node.X = (i - (Columns - 1) / 2f) * Step;
                Node.Add(cell.Node);
            }
        }
    }
}

/// <summary>A chain's title, and how many of its items are claimed.</summary>
sealed class CollectionsSectionLayout : Component
{
    public const float Height = 104;

    readonly Label titleLabel = new(Theme.Heading) { Align = new(0, 0.5f), Touchable = false };
    readonly ProgressBar progress = new();
    readonly Node progressTick = AlbumLook.Icon("check", Layout.At(1, 0.5f, 72, 72).Move(-20, 6));

    public void Show(List<CollectionsItemData> chain)
    {
        var title = MergeLocalization.GetLocalization(chain[0].itemObjectForClaim.currentItemData.chain?.title);
        var claimed = chain.Count(static entry => entry.state is CollectionsItemState.claimed);
        titleLabel.Text = title.Length > 0 ? title : "???";
        (progress.Value, progress.Text, progressTick.Active) = (claimed / (float)chain.Count, $"{claimed}/{chain.Count}", claimed == chain.Count);
    }

    protected override void Created()
    {
        Node.Add(new ReadingOrder());
        Node.Add(new Node("Title", Layout.Fill(40, 0, 380, 12)) { titleLabel });
        Node.Add(new Node("Progress", Layout.At(1, 0.5f, 310, 54).Move(-40, 6)) { progress });
        Node.Add(progressTick);
    }
}
