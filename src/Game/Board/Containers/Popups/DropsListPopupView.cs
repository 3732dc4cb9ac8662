/*
 * Shows an item's possible drops as a grid of pictures in a framed popup. The constructor builds
 * the frame and a first set of cells, and Open sets the picture, the title and the list each time
 * the popup is shown. FillItems reuses the cells, adds more when needed and fits the frame to the
 * rows. Subclasses share Head and call Open with their own sprite and items.
 */
using Kestova.Game.Content;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Lists an item's possible drops.</summary>
public class DropsListPopupView : FramedPopup
{
    const int START_ELEMENTS_COUNT = 16, LineElements = 4;
    const float Width = 1060, HeadHeight = 270, FrameHeight = 176, CellSide = 206, Gap = 22;

    readonly Label title = new(Theme.Title);
    readonly AsyncPicture mainImage = new();
    readonly List<DropsListElement> elements = [];
    readonly Node drops = new("Drops", Layout.Top(0))
    {
        new Grid(LineElements, new(CellSide)) { Spacing = Gap, Align = new(0.5f, 1), Padding = new(0, 6) },
        new Fit(width: false),
    };
    readonly ScrollView scroll;
    readonly Node bar;
    readonly Node plate;

    public DropsListPopupView()
    {
        scroll = new(drops);
        bar = ScrollBars.Build(scroll, Layout.Right(24, 8));
        Head = new("Head", Layout.Top(HeadHeight - 20)) { new Node("Picture", Layout.Size(230, 230)) { mainImage.Picture } };
        var window = new Node("Window", Layout.Fill(0, HeadHeight, 0, 0)) { new Node("List", Layout.Fill()) { new Mask(), scroll, drops }, bar };
        var content = new Node("Content") { Head, window };
        Frame = PopupFrame.Build(title, new(Width, FrameHeight), () => TryHide(), content);
        // The plate is the node that PopupFrame.Build put the content in, so it can be read only
        // after that call; FillItems resizes it.
        plate = content.Parent!;
        for (var i = 0; i < START_ELEMENTS_COUNT; i++) AddNewElement();
    }

    /// <summary>The header above the list, with the picture of the source item.</summary>
    private protected Node Head { get; }

    public static Node Build() => new("Drops", Layout.Fill()) { new DropsListPopupView() };

    /// <param name="episode">Decides what is in the episodes' chest.</param>
    public void Show(ItemData itemData, int episode) =>
        Open(itemData, itemData.GetSprite, itemData.itemType is ItemType.stimulusChest ? itemData.GetStimulusItems(episode) : itemData.containerItems ?? []);

    private protected bool Open(ItemData itemData, Action<Action<Sprite?>> getSprite, IReadOnlyList<ItemReference> items)
    {
        // When the popup doesn't open, its contents stay as they were, and callers must stop on
        // false.
        if (!Show()) return false;
        if (!FTUEManager.hasActiveFtue) EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.information_button);
        mainImage.Show(getSprite);
        title.LocalizedText = MergeLocalization.Localized(itemData.title);
        FillItems(items);
        return true;
    }

    void FillItems(IReadOnlyList<ItemReference> items)
    {
        foreach (var element in elements) element.Hide();
        var next = 0;
        foreach (var item in items)
        {
            // Items without a target are skipped without leaving a gap, since next moves only when
            // a cell is shown.
            if (item.target is null) continue;
            if (next == elements.Count) AddNewElement();
            elements[next++].Show(item.target.activeData.GetSprite);
        }

        scroll.On = bar.Active = next > START_ELEMENTS_COUNT;
        // Returns the list to its start, as the previous item may have left it scrolled.
        drops.Position = default;
        // Rounds up to whole rows and stops growing at 16 drops: 5 drops give 2 rows and a height
        // of 176 + 270 + 2 * 228 = 902, while 20 drops give 4 rows and scroll.
        var lines = (Math.Min(next, START_ELEMENTS_COUNT) + LineElements - 1) / LineElements;
        plate.Height = FrameHeight + HeadHeight + lines * (CellSide + Gap);
    }

    void AddNewElement()
    {
        var element = new DropsListElement();
        drops.Add(new Node("Drop", Layout.Size(CellSide, CellSide)) { element });
        elements.Add(element);
    }
}
