using System.Globalization;
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The strip's layout.</summary>
public sealed partial class InventorySmall
{
    /// <summary>The size of a slot and the distance between slots.</summary>
    const float Side = 126, Step = 138;

    const float Margin = 14, BagSize = 132;

    readonly Node cells = new("Places", Layout.Fill());
    readonly Node gapCell = new("Gap", new(new(0, 0.5f), new(0, 0.5f), new(0.5f), default, new(Side))) { new Panel(Surfaces.LitCell) };
    readonly Node content;
    readonly Node window;
    readonly ScrollView scroll;
    readonly Label count = new(Theme.Caption) { Touchable = false };
    readonly Group group = new();

    /// <summary>The slot where the dragged item would land.</summary>
    int gap = NoSlot;

    public InventorySmall()
    {
        content = new("Items", Layout.Left(0)) { cells, gapCell };
        window = new("Window", Layout.Fill(Margin + BagSize, 6, Margin, 16)) { new Mask(22), content };
        scroll = new(content) { IsHorizontal = true, IsVertical = false };
    }

    public bool IsPointerInside => Node.IsLive && Stage.Pointer.IsOver(Node);

    int IndexUnderPointer => Math.Clamp((int)MathF.Floor(IndexAt(Stage.Pointer.Position) + 0.5f), 0, items.Count);

    public void SetVisible(bool isVisible) => Node.Active = isVisible;

    public void SetInteractable(bool isInteractable) => group.Interactable = group.BlocksInput = isInteractable;

    /// <summary>Where a tutorial tells the player to drop an item.</summary>
    public Node GetFtuePointer() => window;

    /// <summary>Opens a gap where the dragged item would land, while it is over the strip.</summary>
    public void ShowGap(Item? carried)
    {
        var index = carried is not null && IsPointerInside && CanTake(carried) ? IndexUnderPointer : NoSlot;
        if (index == gap) return;
        gap = index;
        Arrange();
    }

    /// <summary>Shows as many places as the player has.</summary>
    public void ShowCapacity()
    {
        var capacity = Math.Max(InventorySlots.Capacity, items.Count);
        for (var index = cells.Children.Count; index < capacity; index++)
        {
            cells.Add(new Node("Place", Layout.At(0, 0.5f, Side, Side).Move(index * Step + (Step - Side) / 2, 0)) { new Panel(Surfaces.DarkCell) });
        }

        content.Width = capacity * Step;
        count.Text = string.Create(CultureInfo.InvariantCulture, $"{items.Count}/{InventorySlots.Capacity}");
    }

    protected override void Created()
    {
        InventorySmallWindow.Follow(this);
        Node.Add(new Panel(Surfaces.Card));
        Node.Add(scroll);
        Node.Add(group);
        Node.Add(new Node("Bag", Layout.At(0, 0.5f, BagSize, BagSize).Move(4, 5))
        {
            new Picture("storage"),
            new Button(OpenAll),
            new Node("Count", Layout.Bottom(44)) { count },
        });
        Node.Add(window);
        gapCell.Active = false;
    }

    /// <summary>Slides every item to its slot.</summary>
    void Arrange()
    {
        ShowCapacity();
        gapCell.Active = gap != NoSlot;
        gapCell.Position = PositionOf(gap);
        for (var i = 0; i < items.Count; i++) items[i].SlideTo(PositionOf(gap != NoSlot && i >= gap ? i + 1 : i));
    }

    /// <summary>Scrolls until a slot is visible.</summary>
    void Reveal(int index)
    {
        var hidden = content.Width - window.Width;
        if (hidden <= 0) return;
        var now = scroll.Position.X * hidden;
        var next = Math.Clamp(now, (index + 1) * Step - window.Width, index * Step);
        if (next != now) scroll.ScrollTo(new(next / hidden, 0), 0.3f);
    }

    void OpenAll() => openInventoryPopup?.Invoke(() => [.. items.Select(static tile => tile.InventoryItem)]);

    /// <summary>Converts a screen point to a position in slots from the left end.</summary>
    float IndexAt(Vector2 point) => content.FromWorld(Stage.Screen.ToWorld(point)).X / Step;

    static Vector2 PositionOf(int index) => new((index + 0.5f) * Step, 0);
}
