using System.Globalization;

namespace Kestova.Game.Ui;

/// <summary>How much the player has of a currency, with its picture and a way to get more.</summary>
public sealed class Counter(string picture, Action more) : Component
{
    static readonly NumberFormatInfo grouped = new() { NumberGroupSeparator = " " };

    readonly Label label = new(Theme.Number, "0") { Touchable = false };
    readonly Node icon = new("Picture", Layout.At(0, 0.5f, 98, 98).Move(-26, 4)) { new Picture(picture) { Touchable = false } };

    public int Amount
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            label.Text = value.ToString("N0", grouped);
        }
    }

    /// <summary>Ticks to a new amount, and the picture jumps for joy.</summary>
    public Tween CountTo(int amount, float seconds = 0.6f)
    {
        icon.PunchScale(new(0.18f), 0.4f, vibrato: 6);
        return Motions.Lead(this, static counter => counter.Amount, static (counter, value) => counter.Amount = (int)MathF.Round(value), amount, seconds);
    }

    protected override void Created()
    {
        Node.Add(new Panel(Surfaces.Pill));
        Node.Add(new Node("Amount", Layout.Fill(78, 5, 76, 11)) { label });
        Node.Add(icon);
        Node.Add(Buttons.Sign("plus", Surfaces.Go, Layout.At(1, 0.5f, 58, 62).Move(-13, 4), more));
    }
}
