/*
 * Builds the three popups that can end a run: one that confirms giving up, one that confirms
 * leaving with the prizes, and one for the win at the top. They decide nothing about the run
 * themselves: the next step comes in as a delegate, which is either handed to TryHide or called
 * from Hidden. TowerOfFortuneFailPopupLogic opens the first one and fills its Rewards panel at
 * each showing.
 */
using Kestova.Game.Audio;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Events;

/// <summary>Asks whether the player really wants to lose the prizes.</summary>
public sealed class TowerOfFortuneGiveUpPopupView : FramedPopup
{
    readonly Action back;

    public TowerOfFortuneGiveUpPopupView(Action confirm, Action back)
    {
        this.back = back;
        Frame = TowerLook.Frame(Localized("ui_tof_give_up_title"), () => HandleBack(),
            PopupParts.Picture(TowerLook.FishBone, 200),
            Rewards.Node,
            PopupParts.Pair(
                PopupParts.Button(Localized("ui_tof_give_up"), Surfaces.Close, ButtonRole.Dismiss, () => TryHide(confirm)),
                PopupParts.Button(Localized("ui_tof_stay"), Surfaces.Go, ButtonRole.Other, () => HandleBack())));
    }

    public TowerOfFortuneRewardsPanel Rewards { get; } = new("ui_tof_loss_rewards_subheader");

    /// <summary>
    /// The frame's close action and the stay button come here too, so only the give-up button can
    /// lead to confirm. The fail popup's logic passes a back action that shows its own popup again.
    /// </summary>
    public override bool HandleBack() => TryHide(back);
}

/// <summary>Asks whether the player wants to end the run and take the prizes.</summary>
public sealed class TowerOfFortuneExitClaimRewardsPopupView : FramedPopup
{
    readonly Func<bool> isPicking;

    /// <param name="isPicking">Whether a pick is being shown, which may have been made while this popup was still being built.</param>
    public TowerOfFortuneExitClaimRewardsPopupView(Action exit, Func<bool> isPicking)
    {
        this.isPicking = isPicking;
        // The close action and the stay button only dismiss; exit is handed over by the exit
        // button alone.
        Frame = TowerLook.Frame(Localized("ui_tof_exit_title"), Dismiss,
            PopupParts.Picture("tower chest"),
            Rewards.Node,
            PopupParts.Text(Localized("ui_tof_exit_text")),
            PopupParts.Pair(
                PopupParts.Dismiss(Localized("ui_tof_exit"), () => TryHide(exit)),
                PopupParts.Button(Localized("ui_tof_stay"), Surfaces.Go, ButtonRole.Other, Dismiss)));
    }

    /// <summary>
    /// The delegate is asked at the moment of showing, so a pick made after construction still
    /// counts.
    /// </summary>
    protected override bool IsShowBlocked => base.IsShowBlocked || isPicking();

    public TowerOfFortuneRewardsPanel Rewards { get; } = new("ui_tof_win_rewards_subheader");
}

/// <summary>Celebrates the top of the tower. Every way of closing it claims the prizes.</summary>
public sealed class TowerOfFortuneMegaWinPopupView : FramedPopup
{
    /// <summary>
    /// Not touchable, so that this layer, which is added to the frame last, doesn't take the tap
    /// meant for the claim button.
    /// </summary>
    readonly Particles confetti = new(Effects.Confetti) { Touchable = false };
    readonly Action claim;

    public TowerOfFortuneMegaWinPopupView(Action claim)
    {
        this.claim = claim;
        Frame = TowerLook.Frame(Localized("ui_tof_mega_win_title"), null,
            new Node("Crown", Layout.Top(340))
            {
                Sunburst.Build(Layout.Size(460, 460), 12),
                new Node("Trophy", Layout.Size(320, 320)) { new Picture("tower trophy"), IdleMotion.Breathe(0.05f, 0.05f) },
            },
            Rewards.Node,
            PopupParts.Continue(Localized("ui_chest_button_claim"), Dismiss));
        Frame.Add(new Node("Confetti", Layout.Top(0)) { confetti });
    }

    public TowerOfFortuneRewardsPanel Rewards { get; } = new("ui_tof_win_rewards_subheader");

    protected override Track OpeningSound => Tracks.Fanfare;

    protected override void Shown() => confetti.Play();

    /// <summary>
    /// Claiming hangs on the hiding and not on the button, which only dismisses. Handing claim to
    /// the button as well would run it twice.
    /// </summary>
    protected override void Hidden() => claim();
}
