using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The choice between what is in the chest and twice as much for gems.</summary>
public sealed partial class ChestClaimPopup
{
    const float X2_BADGE_PERIOD = 0.15f, DELAY_AFTER_X2_REWARD = 3, DelayWithoutChoice = 2;

    readonly ButtonFace price = new("", Surfaces.Paid);
    readonly PresenterMove buttonsPresenter = new(new(0, -600));
    readonly Group buttonsGroup = new();
    readonly Node buttons;
    bool doubleUsed;

    public ChestClaimPopup()
    {
        buttons = new("Buttons", Layout.Bottom(170, 40).Move(0, 150))
        {
            new Row { Spacing = 44 },
            buttonsGroup,
            buttonsPresenter,
            Buttons.Text(MergeLocalization.Localized("ui_chest_button_claim"), Surfaces.Go, Layout.Size(440, 170), () => TryHide()),
            new Node("Double", Layout.Size(440, 170)) { price, new Button(RewardsForGems) { Role = ButtonRole.Buy } },
        };
        buttons.Active = false;
        Display.Add(buttons);
    }

    /// <summary>A no-ads reward can't be doubled.</summary>
    bool IsDoubleOffered => shown!.Config.GetClaimMode() is ClaimModeX2.gems && shown.Rewards.All(static row => row.kind is not RewardType.NoAds);

    void ShowClaimStateButtons()
    {
        if (!IsDoubleOffered)
        {
            TryHideAfter(DelayWithoutChoice);
            return;
        }

        price.Text = $"×2  {shown!.Config.claim_price} <sprite name=\"💎\">";
        buttons.Active = buttonsGroup.Interactable = true;
        buttonsPresenter.Show();
    }

    void EndOffer()
    {
        if (!IsDoubleOffered) return;
        HideButtons();
        AnalyticsHub.SendEvent("double_for_gems_offer", new Dictionary<string, object> { ["conversion"] = doubleUsed.ToString(), ["source"] = "chest_claim" });
    }

    /// <summary>The buttons take no input while they fade out.</summary>
    void HideButtons()
    {
        buttonsGroup.Interactable = false;
        buttonsPresenter.Hide(() => buttons.Active = false);
    }

    void RewardsForGems() => CurrencyManager.instance.gemsSystem.SpendGems(
        shown!.Config.claim_price,
        isPaid =>
        {
            if (isPaid) DoubleAll();
        },
        MergeLocalization.GetLocalization("ui_top_up_description_double_rewards"),
        new(EnumNotEnoughTrigger.unknown, EnumCurrencySink.GF_DoubleChestReward, EnumCurrencySinkType.GameField),
        RewardsForGems);

    void DoubleAll()
    {
        doubleUsed = true;
        HideButtons();
        SoundController.PlaySound(Tracks.RewardDoubled);
        for (var i = 0; i < lootItems.Count; i++) lootItems[i].ShowX2(i * X2_BADGE_PERIOD);
        Log.Guard(() => shown!.Claim(true, shown.Config.GetAnalyticsKeyKind()), this);
        TryHideAfter(lootItems.Count * X2_BADGE_PERIOD + DELAY_AFTER_X2_REWARD);
    }

    void TryHideAfter(float seconds) => Motions.After(seconds, () => TryHide()).Of(Node);
}
