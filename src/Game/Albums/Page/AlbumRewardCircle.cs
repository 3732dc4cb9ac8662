/*
 * Draws one milestone as a disc with a badge, a plate of charges above it and a plate of photos
 * below. SetState turns the saved state into style, button and badges, and SetVisible switches
 * each part at once or with a tween. The tweens are collected so that the next change can finish
 * them first. SetTimeLeft only acts while the clock badge is active, so it belongs after SetState.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>One milestone on an album's bar: locked, ready, recharging or used up.</summary>
public sealed class AlbumRewardCircle
{
    static readonly PanelStyle locked = Surfaces.Idle with { Roundness = 0.5f }, ready = Surfaces.Go with { Roundness = 0.5f };
    static readonly PanelStyle resting = Surfaces.Other with { Roundness = 0.5f };
    /// <summary>
    /// The lock, check, clock and red dot share this place, so SetState shows at most one of them
    /// for a state.
    /// </summary>
    static readonly Layout corner = Layout.At(1, 0.5f, 64, 64).Move(28, 8).WithPivot(0.5f, 0.5f);

    readonly Panel circleBG = new(locked);
    readonly Picture rewardIcon = new("energy") { Touchable = false };
    readonly Picture clockFill = new("clock-time.svg") { FillDirection = FillDirection.Around, Touchable = false };
    readonly Label charges = new(Theme.Small with { Size = 32 }), rewardValue = new(Theme.Hint) { Touchable = false }, photos = new(Theme.Small);
    readonly Button claimBtn = new() { Role = ButtonRole.Continue };
    readonly Node rays = Sunburst.Build(Layout.Size(300, 300), 12), cta = RedDot.Build(corner);
    readonly Node lockImg = AlbumLook.Icon("lock", corner), checkmark = AlbumLook.Icon("check", corner), clock = AlbumLook.Icon("clock", corner);
    readonly Node disc, chargesPlate;
    readonly List<Tween> animationTweens = [];
    /// <summary>
    /// Only an animated call is skipped on a match. A call without animation sets every part,
    /// whatever this holds.
    /// </summary>
    AlbumRewardState lastState;

    public AlbumRewardCircle()
    {
        clock.Add(new Node("Time", Layout.Fill()) { clockFill });
        chargesPlate = AlbumLook.Plate(charges, AlbumLook.SmallPill, Layout.Size(196, 54).Move(0, 226));
        disc = new("Circle", Layout.Size(150, 154).Move(0, 118))
        {
            circleBG,
            claimBtn,
            new Node("Energy", Layout.Size(84, 84).Move(0, 20)) { rewardIcon },
            new Node("Amount", Layout.Bottom(56).Move(0, 10)) { rewardValue },
            lockImg,
            clock,
            checkmark,
            cta,
        };
        // The rays are the disc's sibling, not its child, so they need its height but don't pulse
        // with it.
        rays.Y = disc.Y;
        Node = new("Milestone", Layout.Size(0, 0)) { rays, disc, chargesPlate, AlbumLook.Plate(photos, AlbumLook.SmallPill, Layout.Size(84, 62)) };
    }

    public Node Node { get; }

    public void SetState(AlbumProgressRewards reward, AlbumRewardsProgressData progress, bool animate, Action<Node> claim)
    {
        // Texts and click are renewed before the early return, as they can change while the state
        // doesn't. With 3 taps allowed and 5 saved, the label shows 0, not -2.
        charges.LocalizedText = MergeLocalization.Localized("ui_albums_reward_charges_left", Math.Max(0, reward.amountOfTaps - progress.amountOfTaps));
        (rewardValue.Text, photos.Text) = ($"{reward.amountOfRewardsPerTap}", $"{reward.amountOfPhotos}");
        claimBtn.OnClick = () => claim(disc);

        var state = progress.state;
        if (state == lastState && animate) return;
        lastState = state;
        // SetVisible judges by Active, which a shrinking badge keeps until its tween is done, so
        // old tweens must end before the new state is applied.
        animationTweens.ForEach(static tween => tween.Finish());
        animationTweens.Clear();
        claimBtn.Interactable = state is AlbumRewardState.Available;
        circleBG.Style = state switch { AlbumRewardState.Available => ready, AlbumRewardState.Cooldown => resting, _ => locked };
        rewardIcon.IsGrey = state is AlbumRewardState.Empty;

        SetVisible(rays, claimBtn.Interactable, animate);
        SetVisible(cta, claimBtn.Interactable, animate);
        // Recharging is what the calculator gives while the album has too few photos, hence the
        // lock. Waiting for the clock is Cooldown.
        SetVisible(lockImg, state is AlbumRewardState.Recharging or AlbumRewardState.Unknown, animate);
        SetVisible(clock, state is AlbumRewardState.Cooldown, animate);
        SetVisible(checkmark, state is AlbumRewardState.Empty, animate);
        SetVisible(chargesPlate, state is not AlbumRewardState.Empty, animate);
        if (animate && state is AlbumRewardState.Available) disc.Pulse();
    }

    public void SetTimeLeft(TimeSpan left)
    {
        // A full clock means a day or more: 6 hours left fill 0.25, and a time already past gives
        // 0.
        if (clock.Active) clockFill.Fill = (float)Math.Clamp(left.TotalDays, 0, 1);
    }

    void SetVisible(Node part, bool isVisible, bool animate)
    {
        // Scale is reset too, because a part hidden by a tween was left at 0.
        if (!animate) (part.Active, part.Scale) = (isVisible, new(1));
        else if (isVisible && !part.Active) PopIn(part);
        else if (!isVisible && part.Active) animationTweens.Add(part.ScaleTo(0, 0.2f).Ease(Ease.InBack).OnDone(() => part.Active = false));
    }

    void PopIn(Node part)
    {
        (part.Active, part.Scale) = (true, default);
        // The delay lets a leaving badge, which takes 0.2 s, shrink mostly away before this one
        // grows in the same corner.
        animationTweens.Add(part.ScaleTo(1, 0.5f).Ease(Ease.OutBack).Delay(0.15f));
    }
}
