using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>
/// The common look of field widgets: the event's picture, the time that is left, and a count or a word below it, on a bar if there is
/// progress. A prize makes the widget wider.
/// </summary>
public sealed class WidgetPlate(string picture) : Component
{
    public const float Width = 224;

    /// <summary>The room that a prize takes to the right of the text.</summary>
    public const float PrizeWidth = 64;

    const float IconSize = 84, Left = 84, TextWidth = Width - Left - 12;

    public static readonly PanelStyle Waiting = Surfaces.Card with { Corner = 30, BorderWidth = 5, EdgeHeight = 7, Shadow = 8 };

    /// <summary>The line above the bar.</summary>
    public static readonly TextStyle TimeStyle = Theme.Small with { Size = 32 };

    /// <summary>The text on the bar and on the pictures.</summary>
    public static readonly TextStyle CountStyle = Theme.Caption with { Size = 32 };

    static readonly PanelStyle ready = Surfaces.ReadyCard with { Corner = 30, BorderWidth = 5, EdgeHeight = 7, Shadow = 8 };

    readonly Panel plate = new(Waiting);
    readonly Label time = new(TimeStyle) { Touchable = false };
    readonly Label number = new(CountStyle) { Touchable = false };
    readonly PrizeTile prize = new(PrizeLayout, CountStyle);
    readonly ProgressBar bar = new();
    readonly Node progress = new("Progress", LowerLine(36));
    readonly Node upper = new("Time", TextLayout), text = new("Text", TextLayout);
    readonly Node dot = RedDot.Build(Layout.At(1, 1, 36, 36).Move(14, 14));

    /// <summary>Rewards can fly to its node, and a skin can replace its sprite.</summary>
    public Picture Icon { get; } = new(picture) { Touchable = false };

    /// <summary>A count, or a word when there is nothing to count.</summary>
    public Label Caption { get; } = new(Theme.Small) { Touchable = false };

    /// <summary>The time that is left.</summary>
    public string Time
    {
        set
        {
            time.Text = value;
            LayOut();
        }
    }

    /// <summary>A level or place, at the foot of the picture.</summary>
    public string Number { set => number.Text = value; }

    /// <summary>From 0 to 1; null hides the bar.</summary>
    public float? Progress
    {
        get;
        set
        {
            (field, bar.Value) = (value, value ?? 0);
            LayOut();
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

    /// <summary>The place of the picture.</summary>
    public static Layout IconLayout => Layout.At(0, 0.5f, IconSize, IconSize).Move(-4, 4);

    /// <summary>The place of the text when it is alone, or of a button instead of it.</summary>
    public static Layout TextLayout => Layout.At(0, 0.5f, TextWidth, 76).Move(Left, 3);

    public static Layout PrizeLayout => Layout.At(1, 0.5f, PrizeWidth, 78).Move(-10, 4);

    /// <summary>The place of the time when there is something below it.</summary>
    public static Layout UpperLine => Layout.At(0, 1, TextWidth, 40).Move(Left, -8);

    public static Layout LowerLine(float height) => Layout.At(0, 0, TextWidth, height).Move(Left, 33 - height / 2);

    /// <summary>Puts a reward at the right end. Null takes it away.</summary>
    /// <param name="amount">None for the usual wording.</param>
    public void ShowPrize(ItemPack? reward, string? amount = null)
    {
        prize.Show(reward, amount);
        FitPrize();
    }

    /// <summary>Puts a place in a ranking at the right end. Null takes it away.</summary>
    public void ShowRank(int? rank)
    {
        prize.Show(rank is null ? null : Stage.Pictures["🏆"], $"{rank}");
        FitPrize();
    }

    protected override void Created()
    {
        upper.Add(time);
        text.Add(Caption);
        progress.Add(bar);
        dot.Active = IsReady;
        var look = new Node("Look", Layout.Fill())
        {
            new Node("Plate", Layout.Fill(14, 0, 0, 0)) { plate },
            new Node("Icon", IconLayout) { Icon },
            new Node("Number", Layout.At(0, 0, IconSize, 40).Move(-4, 6)) { number },
            upper,
            progress,
            text,
            prize.Node,
            dot,
        };
        Node.Add(look);
        look.MoveToBack();
        LayOut();
    }

    /// <summary>A line that is alone takes the room of both.</summary>
    void LayOut()
    {
        progress.Active = Progress is not null;
        Caption.Style = progress.Active ? CountStyle : Theme.Small;
        upper.Layout = progress.Active || Caption.Text.Length > 0 ? UpperLine : TextLayout;
        text.Layout = progress.Active || time.Text.Length > 0 ? LowerLine(40) : TextLayout;
    }

    void FitPrize() => Node.Width = Width + (prize.Node.Active ? PrizeWidth : 0);
}
