/*
 * Shows a banner with the remaining time while endless energy runs. The banner is built once and
 * stays inactive until the energy system raises its start event; timer updates then rewrite the
 * text, and the end event shrinks the banner away. Created and Destroyed must attach and detach
 * the same four handlers.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Replaces the energy counter with the remaining time of endless energy.</summary>
public sealed class EndlessEnergyBar : Component
{
    static readonly PanelStyle surface = Surfaces.Paid with { Roundness = 0.5f, EdgeHeight = 8 };

    readonly Label timeText = new(Theme.OnColor(Theme.Number.Size, surface)) { Touchable = false };
    readonly Node banner;

    public EndlessEnergyBar() => banner = new("Endless energy", Layout.Fill())
    {
        new Panel(surface),
        new Node("Left", Layout.Fill(78, 5, 24, 11)) { timeText },
        new Node("Picture", Layout.At(0, 0.5f, 108, 108).Move(-30, 4))
        {
            new Picture("endless energy") { Touchable = false },
            IdleMotion.Breathe(0.08f, 0.08f, 0.7f),
        },
    };

    static EndlessEnergySystem Energy => CurrencyManager.instance.endlessEnergySystem;

    /// <summary>Resumes the endless energy left from an earlier session.</summary>
    protected override void Created()
    {
        banner.Active = false;
        Node.Add(banner);
        // The handlers are attached before Init, so an event raised while it resumes the energy
        // still reaches the banner.
        Energy.onStart += Show;
        Energy.onEnd += Hide;
        Energy.timerUpdate += SetTimeValue;
        Energy.onAnimationRequested += banner.Pulse;
        Energy.Init();
    }

    protected override void Destroyed()
    {
        if (!CurrencyManager.exists) return;
        Energy.onStart -= Show;
        Energy.onEnd -= Hide;
        Energy.timerUpdate -= SetTimeValue;
        Energy.onAnimationRequested -= banner.Pulse;
    }

    void Show()
    {
        // A hide that is still running would go on shrinking the banner and then deactivate it, so
        // it is stopped first.
        Stage.Tweens.StopAll(banner);
        banner.Active = true;
        banner.Scale = default;
        banner.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    void Hide()
    {
        Stage.Tweens.StopAll(banner);
        banner.ScaleTo(0, 0.3f).Ease(Ease.InBack).OnDone(() => banner.Active = false);
    }

    void SetTimeValue(TimeSpan left) => timeText.Text = left.EndlessEnergyTopFormat();
}
