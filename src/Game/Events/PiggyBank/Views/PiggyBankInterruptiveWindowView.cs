/*
 * Builds a card with two faces, the gold with a progress bar while the piggy bank fills and a
 * button once it is full, and switches between them in UpdateProgress. The constructor leaves the
 * figures blank, so the owner has to call UpdateProgress for a new card. A card serves once: Show
 * sets isShown, Hide clears it and starts the closing, and OnHidden destroys the node.
 */
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The card above the board that tells how full the piggy bank has become.</summary>
public sealed class PiggyBankInterruptiveWindowView : GameplayInfoInterruptiveWindow
{
    readonly Panel plate = new(Surfaces.Card);
    readonly Picture pig = new((Sprite?)null) { Touchable = false };
    readonly Label closeTimer = new(Theme.Faint) { Touchable = false };
    readonly Label gold = new(Theme.Number) { Touchable = false };
    readonly ButtonFace finalStateOpenButton = new("", Surfaces.Paid);
    readonly PiggyBankProgressBar progressBar = new();
    readonly Particles sparkles = new(Effects.Glitter);
    readonly Node progressState = new("Filling", Layout.Fill(230, 0, 70, 0));
    readonly Node finalState = new("Full", Layout.Size(480, 130).Move(60, 4));

    public PiggyBankInterruptiveWindowView(TimeSpan duration, Action openScreenButtonPressed)
    {
        cooldown = duration;
        progressState.Add(new Node("Gold", Layout.Top(64).Move(0, -8)) { gold });
        progressState.Add(new Node("Progress", Layout.Bottom(PiggyBankProgressBar.Height).Move(0, 10)) { progressBar });
        finalState.Add(finalStateOpenButton);
        _ = new Node("Piggy bank", Layout.Fill())
        {
            plate,
            new Button(() =>
            {
                // The card closes before the callback runs, so it goes away even if the callback
                // opens nothing.
                Hide();
                openScreenButtonPressed();
            }),
            new Node("Pig", Layout.At(0, 0.5f, 196, 196).Move(16, 8)) { pig, new Node("Sparkles", Layout.Fill()) { sparkles } },
            progressState,
            finalState,
            new Node("Time", Layout.At(1, 1, 120, 50).Move(-78, -8)) { closeTimer },
            Buttons.Close(Layout.At(1, 1, 70, 74).Move(10, 12), Hide),
            this,
        };
    }

    public bool isShown { get; private set; }

    public void UpdateProgress(PiggyBankFill fill)
    {
        (progressState.Active, finalState.Active) = (!fill.IsFull, fill.IsFull);
        (plate.Style, pig.Sprite) = (fill.IsFull ? Surfaces.ReadyCard : Surfaces.Card, fill.Pig);
        // Both faces get their text, although only one is visible, so neither is out of date after
        // a switch.
        gold.Text = $"{fill.Gold}{fill.IconTag}";
        finalStateOpenButton.Text = MergeLocalization.GetLocalization("ui_piggy_info_full_button", $"{fill.Capacity}{fill.IconTag}");
        progressBar.UpdateBar(fill);
        // Runs at each update of a full piggy bank, not just at the one that fills it.
        if (fill.IsFull) sparkles.Play();
    }

    public override void Show()
    {
        isShown = true;
        SoundController.PlaySound(Tracks.WindowSlideIn);
    }

    public override void Hide()
    {
        // The owner keeps its reference to a card that has gone and may hide it again; this makes
        // such a call do nothing, without a second sound.
        if (!isShown) return;

        isShown = false;
        base.Hide();
        SoundController.PlaySound(Tracks.WindowSlideOut);
    }

    public override void OnHidden()
    {
        // Cleared here too, for a card that is hidden without a call to Hide; the owner would
        // otherwise go on updating it and never show another.
        isShown = false;
        base.OnHidden();
        Node.Destroy();
    }

    protected override void UpdateCountdown(TimeSpan timeLeft) => closeTimer.Text = timeLeft.FormatDynamicFromDoubleIncludeZero();
}
