/*
 * Offers to double a chest's rewards once the chest is open. ShowClaimStateButtons settles the
 * offer: with none the popup closes by itself after a short delay, otherwise the claim button
 * slides in beside one for gems or for a video. A completed payment or a watched video leads to
 * DoubleAll, which claims a second time, marks the loot and closes the popup after a pause.
 * TryHide calls EndOffer to put the buttons away. The offer and doubleUsed describe the current
 * chest, and shown and config must be set before the offer is chosen.
 */
using Kestova.Ads;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The choice between what is in the chest and twice as much, for gems or for a video.</summary>
public sealed partial class ChestClaimPopup
{
    const float X2_BADGE_PERIOD = 0.15f, DELAY_AFTER_X2_REWARD = 3, DelayWithoutChoice = 2;

    readonly PricedButton gemsOffer = new(Surfaces.Paid) { Caption = "×2" };
    readonly PresenterMove buttonsPresenter = new(new(0, -600));
    readonly Group buttonsGroup = new();
    readonly Node buttons, gemsButton, videoButton;
    ClaimModeX2 offer;
    bool doubleUsed;

    public ChestClaimPopup()
    {
        var video = new VideoButton(AdsPlacement.ChestReward, DoubleRewards, Cost.Video with { LocalizedText = "×2  <sprite name=\"🎬\">" });
        gemsButton = new("Double", Layout.Size(440, 170)) { gemsOffer };
        gemsOffer.OnClick = RewardsForGems;
        videoButton = new("Double for a video", Layout.Size(440, 170)) { video };
        buttons = new("Buttons", Layout.Bottom(170, 40).Move(0, 150))
        {
            new Row { Spacing = 44 },
            buttonsGroup,
            buttonsPresenter,
            Buttons.Text(MergeLocalization.Localized("ui_chest_button_claim"), Surfaces.Go, Layout.Size(440, 170), () => TryHide()),
            gemsButton,
            videoButton,
        };
        buttons.Active = false;
        Display.Add(buttons);
    }

    /// <summary>Whether the buttons are sliding in or out.</summary>
    public bool DoubleRewardPresenterInProgress => buttonsPresenter.inProgress;

    /// <summary>Whether the player can take the rewards as they are.</summary>
    public bool NoThanksBtnReady => buttons.Active && buttonsGroup.Interactable && !buttonsPresenter.inProgress;

    /// <summary>A no-ads reward can't be doubled.</summary>
    ClaimModeX2 ChooseOffer() => config.GetClaimMode() switch
    {
        _ when shown!.Rewards.Any(static row => row.kind is RewardType.NoAds) => ClaimModeX2.off,
        ClaimModeX2.rv when !RewardedAd.IsUnlocked(AdsPlacement.ChestReward) => ClaimModeX2.off,
        var mode => mode,
    };

    void ShowClaimStateButtons()
    {
        // A no-ads reward is checked before the configured mode, so it rules out both kinds of
        // doubling. A video offer whose placement is still locked also becomes off, and the popup
        // then closes after 2 seconds without buttons.
        offer = ChooseOffer();
        if (offer is ClaimModeX2.off)
        {
            TryHideAfter(DelayWithoutChoice);
            return;
        }

        gemsOffer.Price = $"{config.claim_price} <sprite name=\"💎\">";
        (gemsButton.Active, videoButton.Active) = (offer is ClaimModeX2.gems, offer is ClaimModeX2.rv);
        if (offer is ClaimModeX2.rv) MergeAnalytics.RVOffered(AdsPlacement.ChestReward);
        // The popup is reused, and HideButtons left the group without input after the last offer,
        // so both flags are set again.
        buttons.Active = buttonsGroup.Interactable = true;
        buttonsPresenter.Show();
    }

    void EndOffer()
    {
        if (offer is ClaimModeX2.off) return;
        HideButtons();
        if (offer is not ClaimModeX2.gems) return;
        EventDoubleForGemsOffer.Send(doubleUsed, EnumDoubleForGemsOfferSource.chest_claim);
    }

    /// <summary>The buttons take no input while they fade out.</summary>
    void HideButtons()
    {
        buttonsGroup.Interactable = false;
        // The buttons are deactivated only when the slide has ended; doing it at once would cut
        // the movement off.
        buttonsPresenter.Hide(() => buttons.Active = false);
    }

    /// <summary>
    /// If the payment doesn't go through, nothing changes and the offer stays open. The method also
    /// passes itself on as the last argument, so that the same purchase can be started again.
    /// </summary>
    void RewardsForGems() => CurrencyManager.instance.gemsSystem.SpendGems(
        config.claim_price,
        isPaid =>
        {
            if (isPaid) DoubleAll();
        },
        MergeLocalization.GetLocalization("ui_top_up_description_double_rewards"),
        new(EnumNotEnoughTrigger.unknown, EnumCurrencySink.GF_DoubleChestReward, EnumCurrencySinkType.GameField),
        RewardsForGems);

    /// <summary>After a video that was skipped or has failed, the offer stands.</summary>
    void DoubleRewards(bool isWatched)
    {
        if (isWatched) DoubleAll();
        else MergeAnalytics.RVOffered(AdsPlacement.ChestReward);
    }

    void DoubleAll()
    {
        // TryHide reads this later to fly each item with a count of 2 instead of 1, and EndOffer
        // reports it for a gems offer.
        doubleUsed = true;
        // The first claim has paid the rewards once, so this one adds only the second half: 50
        // coins become 100 by another 50.
        Log.Guard(() => shown!.Claim(true, config.GetAnalyticsKeyKind()), this);
        HideButtons();
        SoundController.PlaySound(Tracks.RewardDoubled);
        for (var i = 0; i < lootItems.Count; i++) lootItems[i].ShowX2(i * X2_BADGE_PERIOD);
        // Leaves time for the badges, which start 0.15 seconds apart, and then 3 seconds to look.
        // With 4 items the last badge starts at 0.45 seconds and the popup closes after 3.6.
        TryHideAfter(lootItems.Count * X2_BADGE_PERIOD + DELAY_AFTER_X2_REWARD);
    }

    void TryHideAfter(float seconds) => Motions.After(seconds, () => TryHide()).Of(Node);
}
