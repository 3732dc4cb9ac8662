namespace Kestova.Game.Ui;

/// <summary>An item of an order: its picture, the count, and a tick when there are enough.</summary>
public sealed class RequiredItemCell(float size, Picture picture) : Component
{
    const float CountHeight = 46, CheckSize = 44;

    readonly Label count = new(Theme.Small) { Touchable = false };
    readonly Node check = new("Check", Layout.At(1, 0, CheckSize, CheckSize).WithPivot(0.5f, 0.5f).Move(8, -8)) { new Picture("check") { Touchable = false } };

    /// <summary>The layout size of a cell, including its count.</summary>
    public static Layout Room(float size) => Layout.Size(size, size + CountHeight + 6);

    public bool IsMet { get; private set; }

    /// <summary>Shows the count. A surplus counts as complete.</summary>
    public void SetValue(int current, int max)
    {
        var wasMet = IsMet;
        IsMet = current >= max;
        count.Text = $"{Math.Min(current, max)}/{max}";
        count.Style = IsMet ? Theme.SmallGood : Theme.Small;
        check.Active = IsMet;
        if (IsMet && !wasMet && IsRunning) Tick();
    }

    protected override void Created()
    {
        picture.Touchable = false;
        check.Active = IsMet;
        Node.Add(new Node("Cell", Layout.Top(size))
        {
            new Panel(Surfaces.LightCell),
            Items.Free(picture, Layout.Size(size * 0.8f, size * 0.8f)),
            check,
        });
        Node.Add(new Node("Count", Layout.Bottom(CountHeight)) { count });
    }

    void Tick()
    {
        check.Scale = default;
        check.ScaleTo(1, 0.35f).Ease(Ease.OutBack, 3);
    }
}
