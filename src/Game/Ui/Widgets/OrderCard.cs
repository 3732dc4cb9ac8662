namespace Kestova.Game.Ui;

/// <summary>Something that a customer wants, and how many of it are there.</summary>
public sealed record Wish(string Picture, int Have, int Need)
{
    public bool IsMet => Have >= Need;
}

/// <summary>A customer above the board with what they want. It glows once everything is there.</summary>
public sealed class OrderCard(string customer) : Component
{
    readonly Node card = new("Card", Layout.Fill());

    public IReadOnlyList<Wish> Wishes
    {
        get;
        set
        {
            field = value;
            if (IsRunning) Show();
        }
    } = [];

    public bool IsReady => Wishes.Count > 0 && Wishes.All(static wish => wish.IsMet);

    /// <summary>A customer's face in a round frame. A happy one hops.</summary>
    public static Node Portrait(string customer, Layout layout, bool isHappy)
    {
        var face = new Node("Face", Layout.Fill()) { new Picture(customer) { Touchable = false } };
        if (isHappy) face.Add(IdleMotion.Hop(10));
        return new("Portrait", layout) { new Panel(isHappy ? Surfaces.ReadyMedallion : Surfaces.Medallion), new Mask(Theme.Width), face };
    }

    /// <summary>A wish in its cell, with the count below and a tick once it is met.</summary>
    public static Node Cell(Wish wish, float size)
    {
        var cell = new Node("Cell", Layout.Top(size))
        {
            new Panel(Surfaces.LightCell),
            Items.Free(wish.Picture, Layout.Size(size * 0.8f, size * 0.8f)),
        };
        if (wish.IsMet) cell.Add(new Node("Check", Layout.At(1, 0, 44, 44).Move(8, -8)) { new Picture("check") { Touchable = false } });
        return new Node("Wish", Layout.Size(size, size + 52))
        {
            cell,
            new Node("Count", Layout.Bottom(46)) { new Label(wish.IsMet ? Theme.SmallGood : Theme.Small, $"{wish.Have}/{wish.Need}") },
        };
    }

    protected override void Created() => Node.Add(card);

    protected override void Enabled() => Show();

    void Show()
    {
        var wishes = new Node("Wishes", Layout.Fill(148, 20, 18, 26)) { new Row { Spacing = 14 } };
        foreach (var wish in Wishes) wishes.Add(Cell(wish, 98));

        card.Clear();
        if (IsReady) card.Add(Glow());
        card.Add(new Node("Plate", Layout.Fill()) { new Panel(IsReady ? Surfaces.ReadyCard : Surfaces.Card) });
        card.Add(Portrait(customer, Layout.At(0, 0.5f, 122, 122).Move(18, 5), IsReady));
        card.Add(wishes);
    }

    static Node Glow() => new("Glow", Layout.Fill(-42, -38, -42, -44))
    {
        new Picture("glow") { Touchable = false },
        IdleMotion.Breathe(0.03f, 0.05f, 0.8f),
    };
}
