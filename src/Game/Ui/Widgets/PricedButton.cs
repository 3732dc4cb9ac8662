namespace Kestova.Game.Ui;

/// <summary>A button that says what it does and, below that, what it costs.</summary>
public sealed class PricedButton(PanelStyle surface) : Component
{
    const float PriceHeight = 62;

    readonly Label caption = new(Theme.OnColor(Theme.Body.Size, surface)) { Touchable = false };
    readonly Label price = new(Theme.OnColor(Theme.Body.Size, surface)) { Icons = Theme.Icons, Touchable = false };
    readonly Panel plate = new(surface);
    readonly Group priceGroup = new();
    readonly Button button = new() { Role = ButtonRole.Buy };
    readonly Node captionHolder = new("Caption");
    readonly Node priceHolder = new("Price");
    readonly Node carried = new("Badge", Layout.At(0.5f, 1, 128, 58).Move(0, 30));

    public string Caption
    {
        get => caption.Text;
        set
        {
            caption.Text = value;
            Arrange();
        }
    }

    /// <summary>Sets a text that follows changes of the language.</summary>
    public LocalizedText LocalizedText
    {
        set
        {
            caption.LocalizedText = value;
            Arrange();
        }
    }

    /// <summary>The price with its currency icon; without one the caption fills the button.</summary>
    public string Price
    {
        get => price.Text;
        set
        {
            price.Text = value;
            Arrange();
        }
    }

    /// <summary>Sets the price together with the colour and the role that belong to it.</summary>
    public Cost Cost
    {
        set
        {
            (price.LocalizedText, plate.Style, Role) = (value.LocalizedText, value.Surface, value.Role);
            Arrange();
        }
    }

    /// <summary>A purchase, unless set otherwise.</summary>
    public ButtonRole Role
    {
        get => button.Role;
        set => button.Role = value;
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

    /// <summary>The opacity of the price alone, for fading it while the rest of the button stays.</summary>
    public float PriceOpacity
    {
        set => priceGroup.Opacity = value;
    }

    /// <inheritdoc cref="Button.CountAsNew"/>
    public void CountAsNew() => button.CountAsNew();

    /// <summary>Attaches a badge, such as a discount, to the upper edge.</summary>
    public void Carry(Component badge) => carried.Add(badge);

    protected override void Created()
    {
        Node.Add(plate);
        Node.Add(button);
        captionHolder.Add(caption);
        Node.Add(captionHolder);
        priceHolder.Add(price);
        priceHolder.Add(priceGroup);
        Node.Add(priceHolder);
        Node.Add(carried);
        Arrange();
    }

    /// <summary>Caption and price share the button; either one alone has all of it.</summary>
    void Arrange()
    {
        // A label that isn't in the tree yet misses a change of the language, and would keep the text that was read here.
        if (captionHolder.Parent is null) return;

        var (edge, hasCaption) = (plate.Style.EdgeHeight, Caption.Length > 0);
        caption.Style = Theme.OnColor(Theme.Body.Size, plate.Style);
        price.Style = hasCaption ? caption.Style : Theme.OnColor(Theme.Heading.Size, plate.Style);
        captionHolder.Layout = Layout.Fill(13, 6, 13, Price.Length > 0 ? edge + PriceHeight - 12 : edge);
        priceHolder.Layout = hasCaption ? Layout.Bottom(PriceHeight, 16).Move(0, edge - 2) : Layout.Fill(16, 6, 16, edge);
    }
}
