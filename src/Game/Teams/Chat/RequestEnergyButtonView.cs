/*
 * Draws the ask button from the cooldown that the controller works out, read afresh at each timer
 * tick and after an answered request. The view listens to the `TimerController` only while it is
 * enabled.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The button that asks for energy. During the cooldown it is grey and counts down.</summary>
sealed class RequestEnergyButtonView(RequestEnergyButtonController controller) : Component, ITimerUpdater
{
    static readonly TextStyle readyStyle = Theme.OnColor(Theme.Number.Size, Surfaces.Go);
    static readonly TextStyle waitingStyle = Theme.OnColor(Theme.Number.Size, Surfaces.Idle);

    readonly Panel plate = new(Surfaces.Go);
    readonly Picture icon = new("energy");
    readonly Label label = new(readyStyle);

    public void UpdateTimer(DateTime now) => Show();

    protected override void Created()
    {
        Node.Add(plate);
        // `Show` runs when the server has answered, so the button needn't wait for the next tick.
        Node.Add(new Button(() => controller.Request(Show)));
        Node.Add(Icon(icon, Layout.At(0, 0.5f, 84, 84).Move(14, 5)));
        Node.Add(Line(label, Layout.Fill(96, 4, 18, 14), align: 0.5f));
    }

    protected override void Enabled() => TimerController.AddListener(this);

    protected override void Disabled() => TimerController.RemoveListener(this);

    void Show()
    {
        var left = controller.CooldownLeft;
        // Only the cooldown makes the button grey. With a full mailbox or no live chat it still
        // looks ready, and the controller answers the press with an alert.
        var isReady = left <= TimeSpan.Zero;
        (plate.Style, label.Style, icon.IsGrey) = isReady ? (Surfaces.Go, readyStyle, false) : (Surfaces.Idle, waitingStyle, true);
        label.Text = isReady ? MergeLocalization.GetLocalization("ui_clubs_chat_ask") : left.FormatDynamicFromDoubleIncludeZero();
    }
}
