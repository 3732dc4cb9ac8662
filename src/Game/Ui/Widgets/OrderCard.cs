/*
 * Shows a customer's face beside a row of wished items and switches the card between waiting and
 * ready. IsReady drives the glow, the plate and, through CustomerFace.IsHappy, the medallion and
 * the hop. Both flags can be set before Created, which applies them to the glow and the hop once
 * more.
 */
namespace Kestova.Game.Ui;

/// <summary>A customer above the board with what they want. It glows, and the customer hops, once everything is there.</summary>
public sealed class OrderCard(Sprite? customer, params IReadOnlyList<Node> wishes) : Component
{
    public const float Height = 210, WishSize = 98;

    /// <summary>
    /// Left has to clear the face, which ends at 16 + 122 = 138. With these, Room gives two wishes
    /// a width of 148 + 22 + 2 * (98 + 14) - 14 = 380, as no gap follows the last one.
    /// </summary>
    const float Face = 122, Gap = 14, Left = 148, Right = 22;

    readonly Panel plate = new(Surfaces.Card);
    /// <summary>
    /// The breathing runs only while this node is active, so hiding the glow also stops it and
    /// restores the scale.
    /// </summary>
    readonly Node glow = new("Glow", Layout.Fill(-42, -38, -42, -44))
    {
        new Picture("glow") { Touchable = false },
        IdleMotion.Breathe(0.03f, 0.05f, 0.8f),
    };

    readonly CustomerFace face = new(customer);

    public bool IsReady
    {
        get;
        set
        {
            field = face.IsHappy = glow.Active = value;
            plate.Style = value ? Surfaces.ReadyCard : Surfaces.Card;
        }
    }

    /// <summary>The size of a card with that many different items.</summary>
    public static Layout Room(int wishes) => Layout.At(0, 0.5f, Left + Right + wishes * (WishSize + Gap) - Gap, Height);

    protected override void Created()
    {
        // Covers a card whose IsReady was never set, since the setter hasn't touched the glow
        // then.
        glow.Active = IsReady;
        var row = new Node("Wishes", Layout.Fill(Left, 20, Right, 26)) { new Row { Spacing = Gap, Align = new(0, 0.5f) } };
        foreach (var wish in wishes) row.Add(wish);
        Node.Add(glow);
        Node.Add(new Node("Plate", Layout.Fill()) { plate });
        Node.Add(new Node("Customer", Layout.At(0, 0.5f, Face, Face).Move(16, 5)) { face });
        Node.Add(row);
    }
}

/// <summary>A customer in a round frame. A happy one hops.</summary>
public sealed class CustomerFace(Sprite? customer) : Component
{
    readonly Panel medallion = new(Surfaces.Medallion) { Touchable = false };
    readonly IdleMotion joy = IdleMotion.Hop(10);

    public bool IsHappy
    {
        get;
        set
        {
            field = joy.On = value;
            medallion.Style = value ? Surfaces.ReadyMedallion : Surfaces.Medallion;
        }
    }

    protected override void Created()
    {
        joy.On = IsHappy;
        Node.Add(medallion);
        Node.Add(new Mask(Theme.Width));
        // The hop moves the node that holds it, so it sits beside the picture and the medallion
        // stays still.
        Node.Add(new Node("Face", Layout.Fill()) { new Picture(customer) { Touchable = false }, joy });
    }
}
