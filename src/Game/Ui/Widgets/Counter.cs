/*
 * Shows an amount beside an icon, with a plus button only if there is an action for it. Amount
 * changes the number at once, while CountTo animates that same property from its present value.
 * Setting Amount doesn't end a running count, so call Stop first.
 */
using System.Globalization;

namespace Kestova.Game.Ui;

/// <summary>A currency counter with its icon and an optional button to get more.</summary>
public sealed class Counter(string picture, Action? more = null) : Component
{
    readonly Label label = new(Theme.Number, "0") { Touchable = false };
    readonly Panel plate = new(Surfaces.Pill);
    Tween? counting;

    public Node Icon { get; } = new("Picture", Layout.At(0, 0.5f, 98, 98).Move(-26, 4)) { new Picture(picture) { Touchable = false } };

    public int Amount
    {
        get;
        set
        {
            // Skips counting steps that round to the same number. Setting 0 on a new counter ends
            // here too, which is why the label starts with "0".
            if (field == value) return;
            field = value;
            label.Text = value.ToString(CultureInfo.InvariantCulture);
        }
    }

    public void SetShadow(bool active) => plate.Style = active ? Surfaces.Pill : Surfaces.Pill with { Shadow = 0 };

    /// <summary>Counts to a new amount and bounces the icon.</summary>
    public void CountTo(int amount, float seconds = 0.5f)
    {
        Stop();
        Node.Pulse();
        Icon.PunchScale(new(0.18f), 0.4f, vibrato: 6);
        counting = Motions.Animate(
            this, static counter => counter.Amount, static (counter, value) => counter.Amount = (int)MathF.Round(value),
            amount, seconds);
    }

    /// <summary>Stops the counting and icon animations where they are.</summary>
    public void Stop()
    {
        counting?.Stop();
        Stage.Tweens.StopAll(Icon);
        // A punch stopped halfway would leave the icon at an odd size, and the next one would
        // start from there.
        Icon.Scale = new(1);
    }

    protected override void Created()
    {
        Node.Add(plate);
        // The icon reaches 98 - 26 = 72 from the left and the button 58 + 13 = 71 from the right,
        // so these insets keep the number clear of both.
        Node.Add(new Node("Amount", Layout.Fill(78, 5, more is null ? 24 : 76, 11)) { label });
        Node.Add(Icon);
        if (more is not null) Node.Add(Buttons.Sign("plus", Surfaces.Go, Layout.At(1, 0.5f, 58, 62).Move(-13, 4), more));
    }
}
