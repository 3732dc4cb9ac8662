/*
 * Builds one milestone of the progress bar and switches its look between unreached, claimable and
 * claimed. Show derives the look from two flags and can be called again after each spin, while
 * ClaimAnimation plays the change to claimed. The field isClaimed links them: once it is set, Show
 * leaves the prize and the tick alone. A tap only calls the action from the constructor, so the
 * claim itself is decided elsewhere.
 */
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>A milestone on the bar: its reward above the number of its spins. A claimed one leaves a tick.</summary>
sealed class LuckyWheelMilestoneView : Component
{
    const float BigScale = 1.15f, ClaimSeconds = 0.3f, Rise = 50, RewardY = 128;

    readonly Node rays = new("Rays", Layout.Size(0, 0).Move(0, RewardY + 10));
    readonly Node tick = new("Tick", Layout.Size(96, 96).Move(0, RewardY - 10)) { new Picture("✅") { Touchable = false } };
    readonly Node button;
    readonly Group group = new();
    readonly Panel disc = new(Surfaces.Pill) { Touchable = false };
    bool isClaimed;

    public LuckyWheelMilestoneView(LuckyWheelConfig.Milestone milestone, Layout layout, Action claim)
    {
        var pulse = new Node("Pulse", Layout.Fill());
        CommonRewardConverter.FillRewardElements(pulse, [milestone.reward], Layout.Size(134, 156));
        Prize = new("Prize", Layout.Size(150, 160).Move(0, RewardY)) { group, pulse };
        rays.Add(new Node("Glow", Layout.Size(300, 300)) { new Picture("particles/glow.svg") { Tint = "#FFC21F", Touchable = false } });
        rays.Add(Sunburst.Build(Layout.Size(290, 290), seconds: 12));

        // It lies in front of a chest's own button, which would take the tap for its tooltip.
        button = new("Claim", Layout.Size(200, 270).Move(0, 90))
        {
            new Panel(new() { Top = Color.Clear, Bottom = Color.Clear }),
            new Button(claim) { Role = ButtonRole.Continue },
            RedDot.Build(Layout.At(1, 1, 44, 44).Move(-8, -4)),
        };
        var spins = new Label(Theme.Small, $"{milestone.spins}") { Touchable = false };
        var number = new Node("Spins", Layout.Size(92, 74)) { disc, new Node("Number", Layout.Fill(8, 4, 8, 10)) { spins } };
        // The discarded node isn't lost: adding this component to it makes it the component's
        // Node, which the progress bar puts on its track.
        _ = new Node("Milestone", layout) { rays, Prize, tick, number, button, this };
        Show(isReached: false, isTaken: false);
    }

    public Node Prize { get; }

    public void Show(bool isReached, bool isTaken)
    {
        disc.Style = isReached ? Surfaces.ReadyCard with { Corner = 0, Roundness = 0.5f, BorderWidth = 5, EdgeHeight = 8 } : Surfaces.Pill;
        rays.Active = button.Active = isReached && !isTaken;
        // After a claim, the disc, rays and button still follow the flags, but the prize and the
        // tick belong to ClaimAnimation, which may still be running.
        if (isClaimed) return;

        (isClaimed, tick.Active, Prize.Active) = (isTaken, isTaken, !isTaken);
        if (rays.Active) Prize.ScaleTo(BigScale, 0.1f);
    }

    public void ClaimAnimation()
    {
        // Must be set before Show. Otherwise Show would hide the prize at once, and nothing would
        // be seen rising and fading.
        isClaimed = tick.Active = true;
        Show(isReached: true, isTaken: true);
        Prize.MoveYTo(RewardY + Rise, ClaimSeconds);
        group.FadeTo(0, ClaimSeconds).OnDone(() => Prize.Active = false);
        tick.Appear(ClaimSeconds);
    }
}
