/*
 * Ties a village badge to the shared timer: Show reveals it and starts listening, each tick renews
 * the caption, and Hide stops listening and destroys the node. Running out doesn't hide the badge
 * by itself; the ended callback is called on each tick until the owner calls Hide.
 */
using System.Numerics;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Shop;

/// <summary>The badge of a timed offer beside the village. It counts down, and goes away when the time is up.</summary>
public sealed class OfferBadge : ITimerUpdater
{
    const float AppearSeconds = 0.5f;

    readonly VillageBadge badge;
    readonly Func<TimeSpan> timeLeft;
    readonly Action ended;

    public OfferBadge(IBadgeVisibilityControl column, BadgesType type, string picture, Func<TimeSpan> timeLeft, Action click, Action ended)
    {
        (this.timeLeft, this.ended) = (timeLeft, ended);
        badge = new(column, type, picture, () =>
        {
            badge!.Look.HasNews = false;
            click();
        });
    }

    public void Show(bool hasNews)
    {
        (badge.IsShown, badge.Look.HasNews) = (true, hasNews);
        var node = badge.GetTransform();
        // Starts from nothing, so that the badge grows to full size.
        node.Scale = default;
        node.ScaleTo(Vector2.One, AppearSeconds).Ease(Ease.OutBack);
        TimerController.AddListener(this);
    }

    public void Hide()
    {
        TimerController.RemoveListener(this);
        var node = badge.GetTransform();
        // Read before IsShown is cleared, since that can change the answer. A badge that isn't
        // live skips the animation.
        var isSeen = node.IsLive;
        badge.IsShown = false;
        if (!isSeen)
        {
            node.Destroy();
            return;
        }

        node.Get<Button>()!.Interactable = false;
        // Keeps the node active while it shrinks; it is destroyed only afterwards.
        node.Active = true;
        node.ScaleTo(0, AppearSeconds).Ease(Ease.InBack).OnDone(node.Destroy);
    }

    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        if (timeLeft() is { Ticks: > 0 } left) badge.Look.Caption = left.FormatDynamicFromDoubleIncludeZero();
        else ended();
    }
}
