/*
 * Stacks a plate, a progress bar, a star and the level number. Level and Progress don't update
 * each other, so a caller has to set both when a level is gained.
 */
using System.Globalization;

namespace Kestova.Game.Ui;

/// <summary>Shows the player's level on a star, with the progress to the next level.</summary>
public sealed class LevelStar : Component
{
    readonly Label number = new(Theme.OnColor(Theme.Number.Size, Surfaces.Paid)) { Touchable = false };

    public ProgressBar Progress { get; } = new();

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
        Node.Add(new Node("Plate", Layout.Fill(0, 0, 0, -16)) { new Panel(Surfaces.Other) });
        Node.Add(new Node("Progress", Layout.Bottom(34, 12).Move(0, 2)) { Progress });
        Node.Add(new Node("Star", Layout.Fill(-4, -28, -4, 24)) { new Picture("⭐") { Touchable = false } });
        // The number spans from 8 above the top to 32 above the bottom, the star from 28 above to
        // 24 above, so the number's middle lies 6 below the star's.
        Node.Add(new Node("Number", Layout.Fill(20, -8, 20, 32)) { number });
    }
}
