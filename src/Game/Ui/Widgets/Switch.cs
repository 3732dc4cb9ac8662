/*
 * Keeps the on/off state and shows it through the track's style and the knob's position. A tap
 * flips the state, which starts the slide, and then reports it; enabling places the knob with a
 * duration of zero.
 */
namespace Kestova.Game.Ui;

/// <summary>An on/off switch whose knob slides when it is tapped.</summary>
public sealed class Switch(Action<bool>? changed = null) : Component
{
    const float Margin = 7, Seconds = 0.15f;

    readonly Panel track = new(Surfaces.Track);
    readonly Node knob = new("Knob", Layout.Left(0, Margin)) { new Panel(Surfaces.Pill) { Touchable = false } };

    /// <summary>Setting it from code doesn't call the change handler.</summary>
    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsRunning) Show(Seconds);
        }
    }

    protected override void Created()
    {
        Node.Add(track);
        Node.Add(new Button(Turn) { Repeats = true });
        Node.Add(knob);
    }

    protected override void Enabled() => Show(0);

    void Turn()
    {
        IsOn = !IsOn;
        changed?.Invoke(IsOn);
    }

    void Show(float seconds)
    {
        track.Style = IsOn ? Surfaces.Filling : Surfaces.Track;
        // The knob is laid out with no width, so it is made square before its width goes into the
        // end position.
        knob.Width = knob.Height;
        Stage.Tweens.StopAll(knob);
        knob.MoveXTo(IsOn ? Node.Width - knob.Width - Margin : Margin, seconds);
    }
}
