/*
 * Decides which finish buttons the list of orders shows and carries the tapped one through to the
 * end of the level. UpdateFinishLevelButtons picks the buttons from the state of the orders, the
 * next level and the remote double-reward mode. A tap passes through Finish, which lets one
 * attempt run at a time, and goes on to CompleteLevel directly, after a gem payment or after an ad
 * request. CompleteLevel then notifies the owner and hides the popup.
 */
using Kestova.Ads;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Progress;

/// <summary>The ways to finish a level: plainly, or with double rewards for an ad or for gems.</summary>
public sealed partial class GoalsPopup
{
    const int DOUBLE_REWARD_DEFAULT_PRICE = 30;
    const float RV_BTN_STATE_CHECK_INTERVAL = 0.25f;
    const string Mode = "x2_finish_level", FirstLevel = "x2_finish_level_starts_at_this_level", PriceKey = "x2_finish_level_price";

    readonly Node finishButtons = new("Finish", Layout.Bottom(140, 20).Move(0, 24)) { new Row { Spacing = 24 } };
    readonly PricedButton completeLevelBtn = new(Surfaces.Go) { Role = ButtonRole.Continue };
    readonly PricedButton buttonNotReady = new(Surfaces.Idle) { Role = ButtonRole.Other };
    readonly PricedButton comingSoonBtn = new(Surfaces.Other) { Role = ButtonRole.Other };
    readonly PricedButton completeLevelSkipRewardedBtn = new(Surfaces.Go) { Role = ButtonRole.Continue };
    readonly PricedButton completeLevelRewardedBtnGems = new(Surfaces.Paid);
    readonly PricedButton completeLevelRewardedBtnRV = new(Surfaces.Paid);
    readonly PricedButton completeLevelRewardedDisabledBtn = new(Surfaces.Idle) { Role = ButtonRole.Other };
    Action<bool> onLevelCompleted = static _ => { };
    Action onShowComingSoon = static () => { };
    X2FinishLevel? mode;
    /// <summary>
    /// Set by the first accepted tap; a gem payment that fails clears it so that the player can
    /// choose again.
    /// </summary>
    bool levelCompletionTriggered;
    /// <summary>
    /// Whether the ad offer has already been reported since polling last started.
    /// </summary>
    bool wasOffered;
    Tween? rvBtnStateCheckTween;

    /// <summary>What double rewards cost.</summary>
    public enum X2FinishLevel
    {
        off,
        rv,
        gems,
    }

    /// <summary>The double-reward mode. It is read when the list first opens, by which time the remote values have loaded.</summary>
    X2FinishLevel x2FinishLevelState => mode ??= ReadMode();

    static int Price => (int)FlexValues.GetLong(PriceKey, DOUBLE_REWARD_DEFAULT_PRICE);

    /// <summary>
    /// Without a remote value the first level is 0, which fails the test and turns the offer off.
    /// With 5, level 4 gets no offer and level 5 does.
    /// </summary>
    bool IsDoubleOffered => allGoalsCompleted && FlexValues.GetLong(FirstLevel, 0) is >= 1 and var first && levelNum >= first;

    /// <summary>
    /// Text that doesn't parse as a mode is logged and counts as off, so the level can still be
    /// finished plainly.
    /// </summary>
    static X2FinishLevel ReadMode()
    {
        if (Enum.TryParse<X2FinishLevel>(FlexValues.GetString(Mode), out var mode)) return mode;
        Log.Error(new InfoException("x2_finish_level incorrect config value."));
        return X2FinishLevel.off;
    }

    void BuildFinishButtons()
    {
        Add(completeLevelBtn, () => Finish(static popup => popup.CompleteLevel(false)));
        Add(buttonNotReady, static () => { });
        Add(comingSoonBtn, () => onShowComingSoon());
        Add(completeLevelSkipRewardedBtn, () => Finish(static popup => popup.CompleteLevel(false)));
        Add(completeLevelRewardedBtnGems, () => Finish(static popup => popup.PayForDouble()));
        Add(completeLevelRewardedBtnRV, () => Finish(static popup => popup.WatchForDouble()));
        Add(completeLevelRewardedDisabledBtn, static () => { });
        comingSoonBtn.LocalizedText = MergeLocalization.Localized("ui_seasons_card_future");

        void Add(PricedButton button, Action click)
        {
            button.OnClick = click;
            finishButtons.Add(new Node("Button", Layout.Size(480, 140)) { button });
            // Buttons start hidden, so the first Show that reveals one also plays its pop.
            button.IsVisible = false;
        }
    }

    void SetFinishLevelText(LocalizedText text)
    {
        // The disabled ad button is left out because ValidateRVButton gives it the reason why no
        // ad is ready.
        ReadOnlySpan<PricedButton> buttons = [completeLevelBtn, buttonNotReady, completeLevelSkipRewardedBtn, completeLevelRewardedBtnRV];
        foreach (var button in buttons) button.LocalizedText = text;
        completeLevelRewardedBtnGems.LocalizedText = new(() => $"{text} ×2");
    }

    void UpdateFinishLevelButtons()
    {
        var isEnd = allGoalsCompleted && !HasNextLevel();
        // With open orders only buttonNotReady shows, and at the end of the content only
        // comingSoonBtn. Otherwise off shows the plain button, gems shows the skip and gem
        // buttons, and rv shows the skip button with one of the two ad buttons.
        var offer = IsDoubleOffered && !isEnd ? x2FinishLevelState : X2FinishLevel.off;
        Show(comingSoonBtn, isEnd);
        Show(buttonNotReady, !allGoalsCompleted);
        Show(completeLevelBtn, allGoalsCompleted && !isEnd && offer is X2FinishLevel.off);
        Show(completeLevelSkipRewardedBtn, offer is not X2FinishLevel.off);
        Show(completeLevelRewardedBtnGems, offer is X2FinishLevel.gems);
        completeLevelRewardedBtnGems.Price = $"{Price} <sprite=1>";
        // Each update may start a new poll, so the previous one has to stop first or they would
        // pile up.
        rvBtnStateCheckTween?.Stop();
        if (offer is X2FinishLevel.rv)
        {
            StartRVButtonValidationLoop();
        }
        else
        {
            Show(completeLevelRewardedBtnRV, false);
            Show(completeLevelRewardedDisabledBtn, false);
        }
    }

    /// <summary>Newly available buttons pop in.</summary>
    static void Show(PricedButton button, bool isVisible)
    {
        // Polling calls this every quarter of a second; returning when nothing changes keeps the
        // pop from restarting each time.
        if (button.IsVisible == isVisible) return;
        button.IsVisible = isVisible;
        if (!isVisible) return;
        button.Node.Scale = default;
        button.Node.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
    }

    /// <summary>Polls the ad's availability, which can change at any time.</summary>
    void StartRVButtonValidationLoop()
    {
        completeLevelRewardedBtnRV.Price = "×2 <sprite name=\"🎬\">";
        wasOffered = false;
        // Sets the ad buttons right away instead of leaving them to the timer.
        ValidateRVButton();
        rvBtnStateCheckTween = Motions.Every(RV_BTN_STATE_CHECK_INTERVAL, ValidateRVButton);
    }

    void ValidateRVButton()
    {
        var isAvailable = RewardedAd.IsReady(AdsPlacement.LevelReward);
        if (isAvailable && !wasOffered) MergeAnalytics.RVOffered(AdsPlacement.LevelReward);
        // Once true it stays true until polling restarts, so an ad that comes and goes is reported
        // as offered once.
        wasOffered |= isAvailable;
        Show(completeLevelRewardedBtnRV, isAvailable);
        Show(completeLevelRewardedDisabledBtn, !isAvailable);
        if (!isAvailable) completeLevelRewardedDisabledBtn.LocalizedText = RewardedAd.WhyNotReady();
    }

    /// <summary>Finishes the level only once, however often the buttons are tapped.</summary>
    void Finish(Action<GoalsPopup> finish)
    {
        // Taps are also ignored while the popup is animating. The flag is set before the action
        // runs because payment and ad answer through callbacks, and a second tap could otherwise
        // come in between.
        if (levelCompletionTriggered || AnimationInProgress) return;
        levelCompletionTriggered = true;
        finish(this);
    }

    void PayForDouble() => CurrencyManager.instance.gemsSystem.SpendGems(
        Price,
        isPaid =>
        {
            if (isPaid) CompleteLevel(true);
            else levelCompletionTriggered = false;
        },
        MergeLocalization.GetLocalization("ui_top_up_description_double_rewards"),
        new(EnumNotEnoughTrigger.unknown, EnumCurrencySink.GF_DoubleLevelReward, EnumCurrencySinkType.GameField));

    void WatchForDouble()
    {
        // Stops the poll so that the ad buttons don't change while the request is running.
        rvBtnStateCheckTween?.Stop();
        // The request's result becomes doubleReward, so false still completes the level, with
        // plain rewards.
        RewardedAd.Request(AdsPlacement.LevelReward, CompleteLevel);
    }

    void CompleteLevel(bool doubleReward)
    {
        // In gems mode both outcomes are reported, true for a paid double and false for a plain
        // finish.
        if (x2FinishLevelState is X2FinishLevel.gems)
        {
            EventDoubleForGemsOffer.Send(doubleReward, EnumDoubleForGemsOfferSource.finish_level);
        }

        SoundController.PlaySound(Tracks.Confirm);
        // Guarded so that a failure in the tutorial doesn't keep the level from being completed
        // below.
        Log.Guard(FTUECompleteLevelController.End, nameof(FTUECompleteLevelController));
        onLevelCompleted(doubleReward);
        DataStorage.SetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, false, false);
        // The popup stays for half a second after the owner has been told, and the delay is tied
        // to its node.
        Motions.After(0.5f, () => TryHide()).Of(Node);
    }
}
