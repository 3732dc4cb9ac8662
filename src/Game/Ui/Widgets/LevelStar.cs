using System.Globalization;

namespace Kestova.Game.Ui;

/// <summary>The player's level on a star.</summary>
public sealed class LevelStar : Component
{
    readonly Label number = new(Theme.OnColor(Theme.Number.Size, Surfaces.Paid)) { Touchable = false };

    public int Level
    {
        get;
        set
        {
            field = value;
            number.Text = value.ToString(CultureInfo.InvariantCulture);
        }
    }

    protected override void Created()
    {
        Node.Add(new Panel(Surfaces.Other));
        Node.Add(new Node("Star", Layout.Fill(-4, -16, -4, 0)) { new Picture("⭐") { Touchable = false } });
        Node.Add(new Node("Number", Layout.Fill(20, 4, 20, 8)) { number });
    }
}
