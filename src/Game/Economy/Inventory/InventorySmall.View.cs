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

    readonly Node places = new("Places", Layout.Fill());
    readonly Node gapPlace = new("Gap", new(new(0, 0.5f), new(0, 0.5f), new(0.5f), default, new(Side))) { new Panel(Surfaces.LitCell) };
    readonly Node content;
    readonly Node window;
    readonly ScrollView scroll;
    readonly Label count = new(Theme.Caption) { Touchable = false };
    readonly Group group = new();

    /// <summary>The slot where the dragged item would land.</summary>
    int gap = NoSlot;

    public InventorySmall()
    {
        content = new("Items", Layout.Left(0)) { places, gapPlace };
        window = new("Window", Layout.Fill(Margin + BagSize, 6, Margin, 16)) { new Mask(22), content };
        scroll = new(content) { IsHorizontal = true, IsVertical = false };
    }

    public bool IsPointerInside => Node.IsLive && Stage.Pointer.IsOver(Node);

    int PlaceUnderPointer => Math.Clamp((int)MathF.Floor(PlaceAt(Stage.Pointer.Position) + 0.5f), 0, items.Count);

    public void SetVisible(bool isVisible) => Node.Active = isVisible;

    public void SetInteractable(bool isInteractable) => group.Interactable = group.BlocksInput = isInteractable;

    /// <summary>Where a tutorial tells the player to drop an item.</summary>
    public Node GetFtuePointer() => window;

    /// <summary>Opens a gap where the dragged item would land, while it is over the strip.</summary>
    public void ShowGap(Item? carried)
    {
        var place = carried is not null && IsPointerInside && CanTake(carried) ? PlaceUnderPointer : NoSlot;
        if (place == gap) return;
        gap = place;
        Arrange();
    }

    /// <summary>Shows as many places as the player has.</summary>
    public void ShowCapacity()
    {
        var capacity = Math.Max(InventorySlots.Capacity, items.Count);
        for (var place = places.Children.Count; place < capacity; place++)
        {
            places.Add(new Node("Place", Layout.At(0, 0.5f, Side, Side).Move(place * Step + (Step - Side) / 2, 0)) { new Panel(Surfaces.DarkCell) });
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
        gapPlace.Active = false;
    }

    /// <summary>Slides every item to its slot.</summary>
    void Arrange()
    {
        ShowCapacity();
        gapPlace.Active = gap != NoSlot;
        gapPlace.Position = PlaceOf(gap);
        for (var i = 0; i < items.Count; i++) items[i].SlideTo(PlaceOf(gap != NoSlot && i >= gap ? i + 1 : i));
    }

    /// <summary>Scrolls until a slot is visible.</summary>
    void Reveal(int place)
    {
        var hidden = content.Width - window.Width;
        if (hidden <= 0) return;
        var now = scroll.Position.X * hidden;
        var next = Math.Clamp(now, (place + 1) * Step - window.Width, place * Step);
        if (next != now) scroll.ScrollTo(new(next / hidden, 0), 0.3f);
    }

    void OpenAll() => openInventoryPopup?.Invoke([.. items.Select(static tile => tile.InventoryItem)]);

    /// <summary>Converts a screen point to a position in slots from the left end.</summary>
    float PlaceAt(Vector2 point) => content.FromWorld(Stage.Screen.ToWorld(point)).X / Step;

    static Vector2 PlaceOf(int place) => new((place + 0.5f) * Step, 0);
}
