/*
 * Plays the effects of earned tickets: one that rises and fades in place, and one that rises and
 * then flies to a target. Both take a ticket through Take, which reuses a pooled one or adds a new
 * node, run the shared Rise sequence, and hand the ticket back through Release when the sequence
 * is done. World points are converted to this node's space before use.
 */
using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>Shows earned tickets where they were earned. Places are points of the world; the tickets are pooled.</summary>
public sealed class MTTicketVFXVisualizer : Component
{
    const float TicketWidth = 200, TicketHeight = 96, PositionAboveTap = 130;
    const float RiseSeconds = 0.45f, FadeSeconds = 0.3f, MinFlySeconds = 0.45f, MaxFlySeconds = 0.65f;

    /// <summary>
    /// Holds only tickets whose sequence has ended; they stay children of this node, inactive,
    /// until Take pops them.
    /// </summary>
    readonly Stack<MTTicketVFXObject> pool = [];
    bool isGray;

    /// <summary>Darkens new tickets, so that they seem to lie behind a popup.</summary>
    public void SetGrayColor(bool gray) => isGray = gray;

    /// <summary>The ticket rises and fades.</summary>
    public void ShowMergeVFX(Vector2 position, int amount)
    {
        var ticket = Take(position, amount);
        Rise(ticket, 0).Append(ticket.Group.FadeTo(0, FadeSeconds)).OnDone(() => Release(ticket));
    }

    /// <summary>The ticket appears after the delay, rises and flies to the target.</summary>
    public void ShowFlyVFX(Vector2 start, Vector2 target, int amount, Action onFlyComplete, float delay)
    {
        var ticket = Take(start, amount);
        // X and Y get different easings over the same time, so the path bends instead of running
        // straight.
        var (end, seconds) = (Node.FromWorld(target), Stage.RandomSource.Range(MinFlySeconds, MaxFlySeconds));
        Rise(ticket, delay)
            .Append(ticket.Node.MoveXTo(end.X, seconds).Ease(Ease.InOutSine))
            .Join(ticket.Node.MoveYTo(end.Y, seconds).Ease(Ease.OutSine))
            .Join(ticket.Node.ScaleTo(0, seconds).Ease(Ease.InBack))
            .OnDone(() =>
            {
                // Released before the callback, so an effect that the callback starts can already
                // reuse this ticket.
                Release(ticket);
                onFlyComplete();
            });
    }

    /// <summary>
    /// The tint is read when the delay is over, so a delayed ticket follows the value isGray has by
    /// then.
    /// </summary>
    Sequence Rise(MTTicketVFXObject ticket, float delay) => new Sequence(ticket.Node)
        .Wait(delay)
        .Call(() => ticket.Show(isGray ? Colors.DARK_GRAY : Colors.WHITE))
        .Append(ticket.Node.MoveBy(new(0, PositionAboveTap), RiseSeconds).Ease(Ease.OutCubic));

    MTTicketVFXObject Take(Vector2 position, int amount)
    {
        if (!pool.TryPop(out var ticket)) Node.Add((ticket = new()).Node);
        // Keeps the whole ticket within this node's width: at a width of 1000 the reach is 400, so
        // a start at X 450 moves to 400.
        var (start, reach) = (Node.FromWorld(position), Math.Max(0, Node.Width - TicketWidth) / 2);
        ticket.Setup(amount, start with { X = Math.Clamp(start.X, -reach, reach) });
        return ticket;
    }

    void Release(MTTicketVFXObject ticket)
    {
        ticket.Node.Active = false;
        pool.Push(ticket);
    }

    sealed class MTTicketVFXObject
    {
        readonly Picture icon = new(MTResourcesConfig.Ticket) { Touchable = false };
        readonly Label amountText = new(Theme.Hint) { Align = new(0, 0.5f), Touchable = false };

        public MTTicketVFXObject() => Node = new("Ticket", Layout.Size(TicketWidth, TicketHeight))
        {
            Group,
            new Node("Icon", Layout.Left(TicketHeight)) { icon },
            new Node("Amount", Layout.Fill(TicketHeight + 4, 0, 0, 0)) { amountText },
        };

        public Node Node { get; }
        public Group Group { get; } = new() { BlocksInput = false };

        /// <summary>
        /// Undoes what the last effect left, scale 0 or opacity 0 included, but stays transparent
        /// until Show, which hides a ticket during its delay.
        /// </summary>
        public void Setup(int amount, Vector2 position) =>
            (amountText.Text, Node.Position, Node.Scale, Group.Opacity, Node.Active) = ($"+{amount}", position, Vector2.One, 0, true);

        public void Show(Color tint) => (icon.Tint, amountText.Tint, Group.Opacity) = (tint, tint, 1);
    }
}
