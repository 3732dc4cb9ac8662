/*
 * Builds the popup's sections, scroll view and frame, and fits the frame to the content. The
 * constructor stacks all sections in one column and starts with them hidden. FitHeight has to run
 * after the visible sections change, since it measures the column.
 */
using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The popup's layout. It grows with its content up to a maximum height, then scrolls.</summary>
public sealed partial class InfoPopupView
{
    const float Width = 1130, MaxHeight = 1500, FrameHeight = 172;

    readonly InfoPopupSectionDescriptionView descriptionView = new();
    readonly InfoPopupSectionCollectionView collectionView = new();
    readonly InfoPopupSectionDropView dropView = new();
    readonly InfoPopupSectionNextLevelDropView nextLevelDropView = new();
    readonly InfoPopupSectionFillingItemView fillingItemView = new();
    readonly InfoPopupSectionEnergyGeneratorFillingView energyGeneratorFillingView = new();
    readonly InfoPopupSectionSourceView sourceView = new();
    readonly InfoPopupSectionBase[] sections;

    readonly Label header = new(Theme.Title);
    readonly Node popupContent = new("Sections", Layout.Top(0)) { new Column { Spacing = 34, Padding = new(0, 12) }, new Fit(width: false) };
    readonly ScrollView scrollRect;
    readonly Node window;
    readonly Button closeButton;

    public InfoPopupView()
    {
        // This order is the order on screen from top to bottom, and differs from that of the
        // fields.
        sections = [descriptionView, collectionView, fillingItemView, energyGeneratorFillingView, dropView, nextLevelDropView, sourceView];
        foreach (var section in sections) popupContent.Add(new Node(section.GetType().Name, Layout.Size(Width, 0)) { section });
        HideAllView();
        scrollRect = new(popupContent);
        window = new("Window") { new Mask(), scrollRect, popupContent };
        Frame = PopupFrame.Build(header, new(Width, MaxHeight), () => TryHide(), window);
        // Found by position: the frame must be built first, as it gives the window its parent, and
        // must keep the close button as that parent's last child.
        closeButton = window.Parent!.Children[^1].Get<Button>()!;
    }

    public static Node Build() => new("Item information", Layout.Fill()) { new InfoPopupView() };

    /// <summary>Resizes the popup to its visible sections and scrolls to the top.</summary>
    void FitHeight()
    {
        // The layout is rebuilt first, so that the heights read below are current.
        popupContent.Rebuild();
        var height = Math.Min(popupContent.Height, MaxHeight);
        // Content of 900 gives a frame of 1072 without scrolling; content of 2000 is capped at
        // 1500, giving 1672 with scrolling on.
        window.Parent!.Height = height + FrameHeight;
        scrollRect.On = popupContent.Height > MaxHeight;
        popupContent.Position = Vector2.Zero;
    }

    bool IsSeen(Node section)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        window.GetWorldCorners(corners);
        // Tests the section's centre against the height of the window's first corner; the opposite
        // edge is not tested.
        return section.WorldCenter.Y >= corners[0].Y;
    }
}
