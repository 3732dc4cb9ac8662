/*
 * Owns the wheel's screen and stands between its buttons, the save and the rewards manager.
 * Prepare connects the view's events; a tap on the spin button passes the checks and runs Spin,
 * which draws the slot, plays the animation, pays and perhaps refills. The view's spinInProgress
 * blocks further spins, offers and rules meanwhile, and isClosing blocks new spins once the
 * wheel's time is up. Changed tells the owner to refresh its badge and widget.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Offers;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>Opens the wheel's screen, and leads a spin from the tap to its payment and the refill.</summary>
public sealed class LuckyWheelScreenLogic : PopupInstantiateAsync<LuckyWheelScreenView>
{
    /// <summary>The seconds from reaching a milestone to the new slots, and from them to the next spin.</summary>
    const float CONFETTI_DELAY = 2;

    readonly LuckyWheelSave save;
    readonly LuckyWheelRewardsManager rewards;
    readonly PopupOpener<LuckyWheelFTUEPopupView> info;
    /// <summary>
    /// Set by Close and cleared only when the screen is next opened.
    /// </summary>
    bool isClosing;

    public LuckyWheelScreenLogic(LuckyWheelSave save, LuckyWheelRewardsManager rewards, PopupOpener<LuckyWheelFTUEPopupView> info)
        : base(static () => new LuckyWheelScreenView())
    {
        (this.save, this.rewards, this.info) = (save, rewards, info);
        // The view doesn't exist yet, so the tutorial gets a function that looks it up when
        // needed.
        Tutorial = new(save, () => View);
    }

    /// <summary>Raised when the screen has changed the wheel's record.</summary>
    public event Action? Changed;

    public event Action? onHide;

    public FTUELuckyWheel Tutorial { get; }

    static int Tokens => CurrencyManager.instance.eventTokenSystem.currentAmount;

    public void ShowWindow() => GetView(view =>
    {
        // Checked inside the callback, since the view may arrive after the wheel has ended or
        // after a second tap.
        if (view.IsShown || view.AnimationInProgress || save.Data.state is not LuckyWheelState.Active) return;

        isClosing = false;
        if (save.Data.firstShowAfterDistribution) save.SetFalseFirstDistribution();
        view.Fill(save.Data, save.GetEndTime(), Tokens);
        view.Show();
        Changed.Raise();
    });

    public void UpdateView() => View?.UpdateCurrencyAmount(Tokens);

    /// <summary>Refuses further spins and closes the screen if it can. Returns true once it is gone.</summary>
    public bool Close()
    {
        // Set even if the view can't hide yet, so that the caller can repeat the call until the
        // running spin is over. A screen that was never created counts as gone.
        isClosing = true;
        if (Tutorial.IsRunning) Tutorial.Finish();
        View?.TryHide();
        return View is not ({ IsShown: true } or { AnimationInProgress: true });
    }

    protected override void Prepare(LuckyWheelScreenView view)
    {
        view.SpinClicked += SpinButtonClick;
        view.MoreTokensClicked += InactiveSpinButtonClick;
        view.InfoClicked += OnInfoBtnClick;
        view.ProgressBar.Clicked += Claim;
        view.onShown += Tutorial.TryStart;
        // The lambda reads onHide only when the view hides, so handlers added after this are
        // called as well.
        view.onHide += () => onHide.Raise();
    }

    void SpinButtonClick()
    {
        if (View!.spinInProgress || !View.IsShown || isClosing || !Tutorial.AllowsSpin) return;

        if (Tokens > 0) View.Run(Spin(View));
        else InactiveSpinButtonClick();
    }

    /// <summary>The token is spent when the wheel has stopped, so a spin that is cut off costs nothing.</summary>
    IEnumerator<Wait> Spin(LuckyWheelScreenView view)
    {
        view.spinInProgress = true;
        try
        {
            // The winner is drawn before the wheel turns; the animation only leads to it.
            var slot = rewards.CalculateReward();
            yield return Wait.For(view.Roulette.Spin(slot));

            // True when the payment reached a milestone and brought new slots. They are shown only
            // after the confetti delay.
            var isRefilled = rewards.ClaimSpinReward(slot, view.Roulette.rewardStartPosition);
            view.ProgressBar.UpdateProgress(save.Data, isAnimated: true);
            Changed.Raise();
            if (isRefilled)
            {
                view.ShowConfetti();
                yield return Wait.RealSeconds(CONFETTI_DELAY);
                view.Roulette.Upgrade(save.Data);
            }

            view.UpdateSpinToUpgradeText(save.Data);
            // After a refill the next spin thus waits 2 + 2 = 4 seconds from the payment.
            if (isRefilled) yield return Wait.RealSeconds(CONFETTI_DELAY);
        }
        finally
        {
            // Runs even if the routine is disposed midway; otherwise the flag would stay set and
            // block later spins.
            view.spinInProgress = false;
        }
    }

    void InactiveSpinButtonClick()
    {
        if (View!.spinInProgress || isClosing || Tutorial.IsRunning) return;

        LiveOpsOffersEntryPointManager.CallEntryPoint(ExplainTokens, EntryPoint.OutOfTokens);

        static void ExplainTokens(bool offerShown, bool purchased)
        {
            // Appears both when there was no offer and when the player declined one.
            if (!purchased) UIPoppingAlert.ShowText(UIPoppingAlert.center, MergeLocalization.GetLocalization("ui_lucky_wheel_info_tokens"));
        }
    }

    void OnInfoBtnClick()
    {
        if (!View!.spinInProgress && Tutorial.AllowsInfo) info.Show();
    }

    void Claim(int milestoneIndex)
    {
        // A refused claim leaves the bar and the badge as they are.
        if (!rewards.ClaimProgressBarReward(milestoneIndex, View!.ProgressBar.GetMilestoneTransform(milestoneIndex))) return;

        View.ProgressBar.SetClaimed(milestoneIndex, save.Data);
        Changed.Raise();
    }
}
