using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Game.Board;

/// <summary>The bottom row of the board screen: the back button and the inventory strip.</summary>
public sealed class BottomRow : Component
{
    public const float Height = 150;

    const float Gap = 18;

    readonly Node home;
    int signs;

    public BottomRow()
    {
        home = new("Home", Layout.At(0, 0.5f, Height, Height)) { backButton };
        Middle = new("Middle", Layout.Fill()) { new Node("Inventory", Layout.Fill()) { inventorySmall } };
        HasButtons = true;
    }

    /// <summary>The back button. It handles the back key only while the board is open.</summary>
    public UIGameplayBackButton backButton { get; } = new() { On = false };

    public InventorySmall inventorySmall { get; } = new();

    /// <summary>The room between the buttons, which the inventory fills while it is shown.</summary>
    public Node Middle { get; }

    /// <summary>New players have no buttons, so the inventory fills the row.</summary>
    public bool HasButtons
    {
        get => home.Active;
        set
        {
            home.Active = value;
            FitStrip();
        }
    }

    /// <summary>Adds a button at the right end, to the left of earlier ones.</summary>
    public void AddSign(Node sign)
    {
        sign.Layout = Layout.At(1, 0.5f, sign.Width, sign.Height).Move(-signs * (Height + Gap), 0);
        sign.Scale = new(Height / sign.Height);
        Node.Add(sign);
        signs++;
        FitStrip();
    }

    protected override void Created()
    {
        Node.Add(home);
        Node.Add(Middle);
    }

    /// <summary>Gives the inventory the width that the buttons leave, or centres it when there are none.</summary>
    void FitStrip()
    {
        const float Button = Height + Gap;
        Middle.Layout = home.Active ? Layout.Fill(Button, 0, signs * Button, 0) : Layout.Fill(Button / 2, 0, Button / 2, 0);
    }
}
