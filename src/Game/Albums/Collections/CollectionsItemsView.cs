/*
 * Lists all collection cards under the headings of their categories, three tiles to a row.
 * Enabling the page builds the list from the data object, and a change there refreshes it until
 * the page is disabled. Each row hands its cards to its tiles, which read progress from the card
 * and call openCard when pressed.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>The cards of the item collections, category by category.</summary>
public sealed class CollectionsItemsView(CollectionsDataObject collections, Action<CollectionsConfigItemsCategoryElement> openCard) : ListPage
{
    protected override void Enabled()
    {
        // Paired with the removal in Disabled; without it, the data object would keep calling a
        // page that is no longer enabled.
        collections.Changed += Refresh;
        List.SetElements([.. collections.GetCategories().SelectMany(BuildEntries)]);
    }

    protected override void Disabled() => collections.Changed -= Refresh;

    /// <summary>
    /// Chunk leaves the last row short: seven cards make rows of three, three and one. The last
    /// argument of a row tells whether any of its cards has a reward to claim.
    /// </summary>
    IEnumerable<ScrollableListElement> BuildEntries(CollectionsConfigItemsCategory category) =>
    [
        ListHeading.Entry(MergeLocalization.Localized(category.localizationKey)),
        .. category.elements.Chunk(CardRow.Columns).Select(cards =>
            new ListEntry<CardRow>(CardRow.Height, row => row.Show(cards, openCard), () => Array.Exists(cards, static card => card.HasCTA))),
    ];

    sealed class CardRow : Component
    {
        public const int Columns = 3;
        public const float Height = 456;

        /// <summary>
        /// Must hold as many tiles as Columns says, or cards at the end of a full row would not be
        /// shown.
        /// </summary>
        readonly CollectionsItemsCategoryElement[] tiles = [new(), new(), new()];

        public void Show(CollectionsConfigItemsCategoryElement[] cards, Action<CollectionsConfigItemsCategoryElement> open)
        {
            foreach (var (i, tile) in tiles.Index())
            {
                // Hides the tiles that a short row leaves over, which may still hold the cards of
                // an earlier Show.
                tile.Node.Active = i < cards.Length;
                if (i < cards.Length) tile.UpdateState(cards[i], () => open(cards[i]));
            }
        }

        protected override void Created()
        {
            Node.Add(new Row { Spacing = 28 });
            foreach (var tile in tiles) Node.Add(tile.Node);
        }
    }
}

/// <summary>The tile of one card: not started, in progress or completed.</summary>
sealed class CollectionsItemsCategoryElement
{
    readonly Panel background = new(Surfaces.Card);
    readonly Button button = new();
    readonly RemoteImage icon = new();
    readonly Label title = new(Theme.Small with { LineHeight = 0.85f }) { Lines = 2, Touchable = false };
    readonly ProgressBar progress = new();
    /// <summary>
    /// Both sit in the same corner but never show together: a completed card has all its entries
    /// claimed, so none is left to claim.
    /// </summary>
    readonly Node cta = RedDot.Build(Layout.At(1, 1, 56, 56).Move(10, 10)), tick = AlbumLook.Icon("check", Layout.At(1, 1, 76, 76).Move(12, 12));

    public CollectionsItemsCategoryElement() => Node = new("Card", Layout.Size(348, 424))
    {
        background,
        button,
        new Node("Icon", Layout.Top(220, 20).Move(0, -22)) { icon },
        new Node("Title", Layout.Bottom(92, 18).Move(0, 88)) { title },
        new Node("Progress", Layout.Bottom(50, 28).Move(0, 32)) { progress },
        cta,
        tick,
    };

    public Node Node { get; }

    public void UpdateState(CollectionsConfigItemsCategoryElement card, Action open)
    {
        var isStarted = card.IsStarted;
        // Completion compares counts and not the rounded percentage. With 299 of 300 claimed the
        // text says 100%, yet the card keeps the style of one in progress and gets no tick.
        background.Style = !isStarted ? AlbumLook.Slot : card.IsCompleted ? Surfaces.ReadyCard : Surfaces.Bubble;
        (button.OnClick, button.Interactable, cta.Active, tick.Active) = (open, isStarted, card.HasCTA, card.IsCompleted);
        title.LocalizedText = MergeLocalization.Localized(card.elementLocalizationKey, 0);
        (progress.Value, progress.Text) = (card.Percent / 100f, $"{card.Percent}%");

        // Without a locked icon of its own, the card shows the shadow of the other one.
        var isShadow = !isStarted && card.elementLockedIcon.Length == 0;
        // A started card shows its normal icon. One not started shows its locked icon, or, if that
        // name is empty, the normal icon in grey at 0.4 opacity.
        var picture = isStarted || isShadow ? card.elementIcon : card.elementLockedIcon;
        (icon.Picture.Sprite, icon.Picture.IsGrey, icon.Picture.Alpha) = (null, isShadow, isShadow ? 0.4f : 1);
        // The old sprite was cleared just above, so a reused tile doesn't show another card's
        // picture while this one loads. A card without a picture name loads nothing.
        icon.StartLoading(picture.Length > 0 ? AssetDeliveryManager.GetRemoteSprite(picture) : null);
    }
}
