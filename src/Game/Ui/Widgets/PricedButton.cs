namespace Kestova.Game.Ui;

/// <summary>A button that says what it does and, below that, what it costs.</summary>
public sealed class PricedButton(PanelStyle surface) : Component
{
    const float PriceHeight = 62;

    readonly Label caption = new(Theme.OnColor(Theme.Body.Size, surface)) { Touchable = false };
    readonly Label price = new(Theme.OnColor(Theme.Body.Size, surface)) { Icons = Theme.Icons, Touchable = false };
    readonly Group priceGroup = new();
    readonly Button button = new();
    readonly Node captionPlace = new("Caption");
    readonly Node carried = new("Badge", Layout.At(0.5f, 1, 128, 58).Move(0, 30));

    public string Caption
    {
        get => caption.Text;
        set => caption.Text = value;
    }

    /// <summary>What it says in every language.</summary>
    public Words Words
    {
        set => caption.Words = value;
    }

    /// <summary>With its sign; nothing leaves the whole button to the caption.</summary>
    public string Price
    {
        get => price.Text;
        set
        {
            price.Text = value;
            captionPlace.Layout = Layout.Fill(13, 6, 13, value.Length > 0 ? surface.EdgeHeight + PriceHeight - 12 : surface.EdgeHeight);
        }
    }

    public Action? OnClick
    {
        set => button.OnClick = value;
    }

    public bool IsVisible
    {
        get => Node.Active;
        set => Node.Active = value;
    }

    /// <summary>For a price that changes while the rest stays.</summary>
    public float PriceOpacity
    {
        set => priceGroup.Opacity = value;
    }

    /// <summary>Has something on its upper edge, such as how much the price has fallen.</summary>
    public void Carry(Component badge) => carried.Add(badge);

    protected override void Created()
    {
        Node.Add(new Panel(surface));
        Node.Add(button);
        captionPlace.Add(caption);
        Node.Add(captionPlace);
        Node.Add(new Node("Price", Layout.Bottom(PriceHeight, 16).Move(0, surface.EdgeHeight - 2)) { price, priceGroup });
        Node.Add(carried);
        Price = price.Text;
    }
}
