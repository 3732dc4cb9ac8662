/*
 * Shows one offer as a badge with a countdown and a red dot. The owner passes the end to CountTo;
 * timer ticks then redraw the time and, once the end is reached, call timeIsUp. The badge doesn't
 * remove itself at that point: it stays until the owner calls Hide, which blocks taps and shrinks
 * it away. Listeners are added in Enabled and removed in Disabled.
 */
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>An offer beside the village, with the time that is left. Its red dot stays until the first tap.</summary>
public sealed class OfferBadgeView : Component, IBadge, ITimerUpdater
{
    const float Seconds = 0.5f;

    readonly Offer offer;
    readonly Badge badge;
    readonly Action timeIsUp;
    readonly Label timeText = new(Theme.Caption) { Touchable = false };
    /// <summary>
    /// Null when there is nothing to count down to: the offer is endless, its end has been
    /// reported, or the badge is hiding.
    /// </summary>
    DateTime? end;

    public OfferBadgeView(Offer offer, Action clicked, Action timeIsUp)
    {
        (this.offer, this.timeIsUp) = (offer, timeIsUp);
        badge = new(OfferStylesConfig.LookOf(offer).Badge) { HasNews = true };
        badge.Icon.Override = OfferPictures.Find(offer, OfferPictures.Badge);
        _ = new Node("Offer badge", Badge.Size)
        {
            new Node("Sign", Layout.Fill()) { badge },
            new Node("Time", Layout.Bottom(56, 2)) { timeText },
            new Button(Click),
            this,
        };
        // Comes after the tree is built, since a custom label is added to it through Node.
        SetupVisuals(offer.badgeVisuals);

        void Click()
        {
            // Taps while the badge shrinks away do nothing.
            if (!active) return;
            badge.HasNews = false;
            clicked();
        }
    }

    /// <summary>False while it shrinks away.</summary>
    public bool active { get; private set; } = true;

    /// <summary>
    /// Fixed text takes the place of the countdown, but the end is still watched and reported.
    /// </summary>
    bool HasFixedText => !string.IsNullOrEmpty(offer.badgeVisuals.timerSlotLocKey);

    /// <param name="endUtc">Null for an offer that never ends.</param>
    public void CountTo(DateTime? endUtc)
    {
        end = endUtc;
        // Shows the new time at once instead of at the next tick.
        ShowTime(LiveOpsOffersSystem.currentDateTime);
    }

    /// <summary>Shrinks away and is destroyed.</summary>
    public void Hide()
    {
        (active, end) = (false, null);
        // Stops a growth that may still be running, which would otherwise work against the
        // shrinking.
        Stage.Tweens.StopAll(Node);
        // Only a live node is animated; any other is destroyed directly.
        if (Node.IsLive) Node.ScaleTo(0, Seconds).Ease(Ease.InBack).OnDone(Node.Destroy);
        else Node.Destroy();
    }

    public void SetVisible(bool isVisible) => Node.Active = isVisible;

    public BadgesType GetID() => BadgesType.live_ops_offer;

    public Node GetTransform() => Node;

    public string GetAdditionalData() => offer.id;

    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        ShowTime(now);
        // The end itself already counts as over. Clearing it makes the report happen once, until
        // CountTo sets an end again.
        if (end is null || now < end) return;
        end = null;

        // The check changes the badges, which may be busy showing this one.
        EngineEventsHelper.CallOnMainThread(timeIsUp);
    }

    protected override void Created()
    {
        Node.Scale = default;
        Node.ScaleTo(1, Seconds).Ease(Ease.OutBack);
    }

    protected override void Enabled()
    {
        TimerController.AddListener(this);
        if (offer.styleId != OfferViewOfferwall.STYLE_ID) return;
        CTAController.onReminderChanged += ApplySharedReminder;
        // The reminder may have changed while the badge was disabled and not listening.
        ApplySharedReminder();
    }

    protected override void Disabled()
    {
        TimerController.RemoveListener(this);
        // Needs no check of the style, as removing a handler that was never added does nothing.
        CTAController.onReminderChanged -= ApplySharedReminder;
    }

    /// <summary>
    /// For the offerwall the shared reminder decides about the dot, and each change overrides what
    /// a tap has set.
    /// </summary>
    void ApplySharedReminder() => badge.HasNews = CTAController.IsReminderActive(CTAType.Offerwall);

    void ShowTime(DateTime now)
    {
        // A null end compares as false, so an endless offer shows no time, just like one that is
        // over.
        if (!HasFixedText) timeText.Text = end > now ? (end.Value - now).FormatDynamicFromDoubleIncludeZero() : "";
    }

    void SetupVisuals(BadgeVisualsData visuals)
    {
        if (HasFixedText) timeText.LocalizedText = MergeLocalization.Localized(visuals.timerSlotLocKey);
        // Needs both a style and a key that isn't empty; with only one of them there is no label.
        if (visuals is { customLabelFontStyle: { } style, customLabelLocKey.Length: > 0 })
        {
            var label = new Label(style.ApplyTo(Theme.Caption), MergeLocalization.Localized(visuals.customLabelLocKey)) { Touchable = false };
            Node.Add(new Node("Label", Layout.Bottom(52).Move(0, 48)) { label });
        }

        if (string.IsNullOrEmpty(visuals.timerOutlineColor)) return;
        // A colour that can't be parsed is logged, and the text keeps its style.
        if (Color.TryParse(visuals.timerOutlineColor, out var outline)) timeText.Style = timeText.Style with { Outline = outline };
        else DebugEx.LogException(LogModule.Offers, new InfoException($"Failed to parse timer outline color: {visuals.timerOutlineColor}"));
    }
}
