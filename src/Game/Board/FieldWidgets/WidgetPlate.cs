using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The common look of field widgets: the event's picture, a line of text and, if there is progress, a bar under it.</summary>
public sealed class WidgetPlate(string picture) : Component
{
    public const float Width = 224;

    const float IconSize = 88, Left = IconSize + 2, Right = 16;

    public static readonly PanelStyle Waiting = Surfaces.Card with { Corner = 30, BorderWidth = 5, EdgeHeight = 7, Shadow = 8 };
    static readonly PanelStyle ready = Surfaces.ReadyCard with { Corner = 30, BorderWidth = 5, EdgeHeight = 7, Shadow = 8 };

    readonly Panel plate = new(Waiting);
    readonly Label time = new(Theme.Caption with { Size = 32 }) { Touchable = false };
    readonly ProgressBar bar = new();
    readonly Node text = new("Text", Layout.Fill(Left, 6, Right, 12));
    readonly Node progress = new("Progress", new(new(0, 0), new(1, 0), new(0.5f, 0), new((Left - Right) / 2, 18), new(-Left - Right, 24)));
    readonly Node dot = RedDot.Build(Layout.At(1, 1, 36, 36).Move(6, 6));

    /// <summary>Rewards can fly to its node, and a skin can replace its sprite.</summary>
    public Picture Icon { get; } = new(picture) { Touchable = false };

    /// <summary>The time that is left, or a count.</summary>
    public Label Caption { get; } = new(Theme.Small) { Touchable = false };

    /// <summary>The time that is left, at the foot of the picture, for a widget whose caption tells something else.</summary>
    public string Time { set => time.Text = value; }

    /// <summary>From 0 to 1; null hides the bar.</summary>
    public float? Progress
    {
        get;
        set
        {
            field = value;
            progress.Active = value is not null;
            bar.Value = value ?? 0;
            text.Layout = Layout.Fill(Left, 6, Right, value is null ? 12 : 42);
        }
    }

    /// <summary>Turns the plate green and shows a red dot: there is something to claim.</summary>
    public bool IsReady
    {
        get;
        set
        {
            field = dot.Active = value;
            plate.Style = value ? ready : Waiting;
        }
    }

    protected override void Created()
    {
        text.Add(Caption);
        progress.Add(bar);
        progress.Active = Progress is not null;
        dot.Active = IsReady;
        Node.Add(new Node("Plate", Layout.Fill(14, 0, 0, 0)) { plate });
        Node.Add(new Node("Icon", Layout.At(0, 0.5f, IconSize, IconSize).Move(-2, 5)) { Icon });
        Node.Add(new Node("Time", Layout.At(0, 0, 104, 40).Move(-10, -16)) { time });
        Node.Add(text);
        Node.Add(progress);
        Node.Add(dot);
    }
}
