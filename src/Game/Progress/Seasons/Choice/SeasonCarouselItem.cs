/*
 * Builds a card of the season carousel and animates it. The constructor fills an inner container
 * with the art, the title and, depending on the card's type, either a play button or a lock. The
 * carousel then drives the card: Stand sets the place and scale of the outer node while scrolling,
 * whereas Show and Hide slide and fade the inner container, so neither overwrites the other. A
 * saved red dot exists only on the cards of passed seasons.
 */
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The card of one season.</summary>
public sealed class SeasonCarouselItem : Component
{
    /// <summary>The size of the middle card, including a small margin around its panel.</summary>
    public const float Width = 780, Height = 1060;

    /// <summary>The width of all cards but the one in the middle.</summary>
    public const float SmallWidth = Width * MIN_SCALE;

    const float MIN_SCALE = 0.8f;
    const float Seconds = 0.3f, Below = -500;

    static readonly Layout dotLayout = Layout.At(1, 1, 76, 76).Move(16, 16);

    readonly Node container = new("Content", Layout.Fill(20, 0, 20, 0));
    readonly Group cg = new();
    readonly Picture seasonImg = new((Sprite?)null) { Touchable = false };
    readonly RedDotSeasons? ctaDot;

    /// <param name="unlockLevel">The number of the season's first level.</param>
    public SeasonCarouselItem(SeasonCarouselItemType type, FieldGroup fieldGroup, string name, Sprite? seasonArt, int unlockLevel, Action<FieldGroup> onPlay)
    {
        // Must be set before the card is filled, because isActive reads it to choose between play
        // button and lock.
        ItemType = type;
        SetSeasonArt(seasonArt);
        var title = MergeLocalization.Localized(type is SeasonCarouselItemType.ComingSoon ? "ui_seasons_card_future" : name);
        container.Add(cg);
        container.Add(new Panel(Surfaces.Popup));
        container.Add(new Node("Art", Layout.Fill(90, 150, 90, 330)) { seasonImg });
        container.Add(Ribbon.Build(title, Layout.At(0.5f, 1, Width - 40, 150).Move(0, 60)));
        if (isActive)
        {
            container.Add(Buttons.Text(MergeLocalization.Localized("ui_play"), Surfaces.Go, Layout.At(0.5f, 0, 460, 160).Move(0, 90), Play));
        }
        else
        {
            seasonImg.Alpha = 0.4f;
            container.Add(new Node("Lock", Layout.Size(220, 220).Move(0, 80)) { new Picture("lock") { Touchable = false } });
            container.Add(new Button(static () => SoundController.PlaySound(Tracks.Refused)));
        }

        if (type is SeasonCarouselItemType.Locked)
        {
            var hint = MergeLocalization.Localized("ui_seasons_card_reach_subtitle", unlockLevel);
            container.Add(new Node("Hint", Layout.Bottom(150, 60).Move(0, 90)) { new Label(Theme.Heading, hint) { Lines = 0, Touchable = false } });
        }

        if (type is not SeasonCarouselItemType.Passed) return;
        var dot = RedDotSeasons.Build(dotLayout);
        container.Add(dot);
        ctaDot = dot.Get<RedDotSeasons>()!;
        ctaDot.Init(fieldGroup);

        // Reads ctaDot at the time of the tap, so the button can be built before the dot. The dot
        // is marked as seen before onPlay takes over.
        void Play()
        {
            SoundController.PlaySound(Tracks.Confirm);
            ctaDot?.Trigger();
            onPlay(fieldGroup);
        }
    }

    public SeasonCarouselItemType ItemType { get; }

    bool isActive => ItemType is SeasonCarouselItemType.Passed or SeasonCarouselItemType.Current or SeasonCarouselItemType.Crosspromo;

    /// <summary>
    /// Null keeps the picture that is there. The carousel also passes this method to the sprite
    /// loader, for art that arrives after the card was built.
    /// </summary>
    public void SetSeasonArt(Sprite? art) => seasonImg.Sprite = art ?? seasonImg.Sprite;

    public void SetLockedState(bool isLocked) => cg.Interactable = !isLocked;

    public void UpdateCTA() => ctaDot?.UpdateState();

    /// <summary>For a card that is no season's. The caller switches the dot off.</summary>
    public Node AddUnsavedDot()
    {
        // This dot isn't kept in ctaDot, so neither Play nor UpdateCTA changes it.
        var dot = RedDot.Build(dotLayout);
        container.Add(dot);
        return dot;
    }

    /// <summary>Places the card after the previous one and returns where the next one starts.</summary>
    /// <param name="distance">The distance from the middle, in cards. Farther cards are smaller.</param>
    public float Stand(float left, float distance)
    {
        // Cards one or more places away get 0 and stay at the smallest scale. Squaring lets a card
        // grow mostly near the middle: distance 0.5 gives 0.8 + 0.2 * 0.25 = 0.85, a width of 663,
        // and distance 0 gives the full 780.
        var nearness = Math.Max(0, 1 - distance);
        var scale = MIN_SCALE + ((1 - MIN_SCALE) * nearness * nearness);
        Node.Scale = new(scale);
        // The pivot is on the left edge, so scaling doesn't move that edge and the next card can
        // start right after the scaled width.
        Node.Layout = Layout.At(0, 0.5f, Width, Height).WithPivot(0, 0.5f).Move(left, 0);
        return left + (Width * scale);
    }

    public void Show(float delay)
    {
        // Applied at once, not after the delay, so that a card waiting for its turn isn't seen in
        // its final place.
        container.Position = new(0, Below);
        cg.Opacity = 0;
        container.MoveTo(default, Seconds).Ease(Ease.OutBack).Delay(delay).Unscaled();
        cg.FadeTo(1, Seconds).Ease(Ease.OutCirc).Delay(delay).Unscaled();
    }

    public void Hide(float delay)
    {
        container.MoveTo(new(0, Below), Seconds).Ease(Ease.InBack).Delay(delay).Unscaled();
        cg.FadeTo(0, Seconds).Ease(Ease.InCirc).Delay(delay).Unscaled();
    }

    protected override void Created() => Node.Add(container);
}
