using System.Globalization;

namespace Kestova.Game.Ui;

/// <summary>A red number for the upper right corner of a button. It is hidden at zero.</summary>
public sealed class CountBadge
{
    static readonly PanelStyle surface = Surfaces.Close with { Roundness = 0.5f, EdgeHeight = 6, Shadow = 5, Gloss = 3 };

    readonly Label label = new(Theme.OnColor(Theme.Small.Size, surface)) { Touchable = false };
    readonly int most;

    /// <param name="most">Anything above is shown as this with a plus.</param>
    public CountBadge(int most)
    {
        this.most = most;
        Node = new("Count", Layout.At(1, 1, 62, 62).Move(20, 20))
        {
            new Panel(surface) { Touchable = false },
            new Node("Number", Layout.Fill(4, 0, 4, 6)) { label },
        };
        Node.Active = false;
    }

    public Node Node { get; }

    public int Count
    {
        get;
        set
        {
            field = value;
            label.Text = string.Create(CultureInfo.InvariantCulture, $"{Math.Min(value, most)}{(value > most ? "+" : "")}");
            Node.Width = 42 + 20 * label.Text.Length;
            Node.Active = value > 0;
        }
    }
}
