namespace Kestova.Game.Ui;

/// <summary>
/// A slim button at each end of a row that scrolls sideways. It appears while there is more beyond that end, covers the
/// edge where the row is cut off, and scrolls on when clicked. Its node spans the row's viewport.
/// </summary>
public sealed class ScrollArrows(ScrollView view) : Component
{
    const float Width = 52, Seconds = 0.3f;

    /// <summary>The row's padding may be out of sight without an arrow.</summary>
    const float Tolerance = 24;

    /// <summary>The share of the viewport that one click scrolls.</summary>
    const float Page = 0.7f;

    static readonly PanelStyle plate = Surfaces.Board with { Corner = 22, BorderWidth = 5, EdgeHeight = 8, Shadow = 10 };

    Node left = null!, right = null!;

    float Hidden => Math.Max(0, view.Content.Width - Node.Width);

    protected override void Created()
    {
        Node.Add(left = Build(Layout.Left(Width), -1));
        Node.Add(right = Build(Layout.Right(Width), 1));
        view.Changed += Refresh;
    }

    protected override void Destroyed() => view.Changed -= Refresh;

    Node Build(Layout layout, int direction)
    {
        var sign = new Node("Sign", Layout.Size(34, 34).Move(0, 4)) { new Picture("arrow") { Touchable = false, Tint = Theme.Ink } };
        sign.Rotation = direction < 0 ? 180 : 0;
        var button = new Button(() => Scroll(direction)) { Repeats = true };
        var arrow = new Node(direction < 0 ? "Scroll left" : "Scroll right", layout) { new Panel(plate), button, sign };
        arrow.Active = false;
        return arrow;
    }

    void Refresh()
    {
        var before = view.Position.X * Hidden;
        left.Active = before > Tolerance;
        right.Active = Hidden - before > Tolerance;
    }

    void Scroll(int direction)
    {
        if (Hidden == 0) return;
        Stage.Tweens.StopAll(view);
        view.ScrollTo(new(Math.Clamp(view.Position.X + direction * Page * Node.Width / Hidden, 0, 1), 0), Seconds);
    }
}
