/*
 * Shows the failed pick with two ways to play on, for gems or by a video, and one to give up. Fill
 * has to run before Show, which reads the fish bone's starting point from it. The view only passes
 * choices to its delegates: a press on either way to play on leaves it open, and
 * TowerOfFortuneFailPopupLogic hides it once that is settled.
 */
using System.Numerics;
using Kestova.Ads;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Events;

/// <summary>Shows the fish bone, what is at stake and the price of playing on. It only closes by a choice.</summary>
public sealed class TowerOfFortuneFailPopupView : FramedPopup
{
    readonly TowerOfFortuneRewardsPanel rewards = new("ui_tof_loss_rewards_subheader");
    readonly PricedButton btnPlayForGems = new(Surfaces.Paid) { LocalizedText = Localized("ui_tof_play_on") };
    readonly Node btnPlayForRv;
    readonly Node fishbones = TowerLook.Art(TowerLook.FishBone, Layout.Size(460, 230));
    readonly Action giveUpAction;
    Vector2? fishPosition;

    public TowerOfFortuneFailPopupView(Action playForGems, Action playForRv, Action giveUp)
    {
        giveUpAction = giveUp;
        btnPlayForGems.OnClick = () =>
        {
            // Playing on ends with hiding the popup, so it isn't sold while hiding is blocked, nor
            // while an ad is running that may already earn the same thing.
            if (!IsHideBlocked && !AdsManager.IsShowing) playForGems();
        };
        var video = new VideoButton(AdsPlacement.ToFFailPlayOn, isWatched =>
        {
            // A video that wasn't watched changes nothing, and the popup stays for another choice.
            if (isWatched) playForRv();
        })
        {
            IsBlocked = () => IsHideBlocked,
        };
        btnPlayForRv = new("Watch", Layout.Size(410, 140)) { video };
        Frame = TowerLook.Frame(Localized("ui_tof_fail_title"), null,
            new Node("Fish bone", Layout.Top(230)) { fishbones },
            PopupParts.Text(Localized("ui_tof_fail_text")),
            rewards.Node,
            PopupParts.Pair(btnPlayForRv, PopupParts.Buy(btnPlayForGems)),
            Buttons.Text(Localized("ui_tof_give_up"), Surfaces.Close, Layout.Size(380, 104), () => HandleBack(), ButtonRole.Dismiss));
    }

    public void Fill(int price, bool hasVideosLeft, List<ItemPack> atStake, Vector2? fishPosition)
    {
        btnPlayForGems.Cost = Cost.Gems(price);
        // Decided only here, so an ad that becomes ready later doesn't bring the button up until
        // the next Fill. The offer is reported only when the button is really there.
        btnPlayForRv.Active = hasVideosLeft && RewardedAd.IsReady(AdsPlacement.ToFFailPlayOn);
        if (btnPlayForRv.Active) MergeAnalytics.RVOffered(AdsPlacement.ToFFailPlayOn);
        rewards.Fill(atStake);
        this.fishPosition = fishPosition;
    }

    public override bool Show()
    {
        if (!base.Show()) return false;
        if (fishPosition is { } start) FlyFish(start);
        return true;
    }

    /// <summary>
    /// Going back counts as giving up, which first leads to the confirming popup. During an ad it
    /// is refused and returns false.
    /// </summary>
    public override bool HandleBack() => !AdsManager.IsShowing && TryHide(giveUpAction);

    /// <summary>The player may need to see their gems, and to get more.</summary>
    protected override void SetInactiveTopPanel()
    {
        base.SetInactiveTopPanel();
        CurrencyBar.SetState(1, true);
    }

    /// <summary>The frame grows meanwhile, so the way is measured anew in each step.</summary>
    void FlyFish(Vector2 start) => Motions.Steps(0.6f, progress =>
    {
        var from = fishbones.Parent!.FromWorld(start);
        // Halfway, the bone is midway between both points and lifted by the full 200; at the end
        // the sine is 0 and it rests at its own place, after one whole turn. The motion itself
        // runs linearly because each part applies its own easing.
        fishbones.Position = Vector2.Lerp(from, default, Ease.InOutSine.At(progress)) + new Vector2(0, 200 * MathF.Sin(progress * MathF.PI));
        fishbones.Scale = new(float.Lerp(0.7f, 1, progress));
        fishbones.Rotation = 360 * Ease.OutCubic.At(progress);
    }).Ease(Ease.Linear).Of(fishbones);
}
