namespace Kestova.Game.Ui;

/// <summary>A pooled row of a long list, reused for different entries.</summary>
sealed class ListRow
{
    const float Seconds = 0.3f;

    readonly Node body;

    public ListRow(Component view)
    {
        View = view;
        body = new("Body", Layout.Fill()) { view };
        Node = new("Row") { body };
    }

    public Component View { get; }

    /// <summary>The row's node at the entry's final position. Its content may still be animating there.</summary>
    public Node Node { get; }

    /// <summary>Slides in from that distance above its position.</summary>
    public void SlideFrom(float above)
    {
        if (above == 0) return;
        var start = body.Y + above;
        Rest();
        body.Y = start;
        body.MoveTo(default, Seconds).Ease(Ease.OutCirc);
    }

    public void Appear() => body.Appear();

    public void Disappear(Action onGone) => body.ScaleTo(0, Seconds).Ease(Ease.InBack).OnDone(() =>
    {
        Node.Active = false;
        Rest();
        onGone();
    });

    /// <summary>Stops all animations.</summary>
    public void Rest()
    {
        Stage.Current.Tweens.StopAll(body);
        (body.Position, body.Scale) = (default, new(1));
    }
}
