namespace Kestova.Game.Ui;

/// <summary>Rows of a popup's column that take as much height as they need, and scroll where that is more than the screen has.</summary>
public sealed class ScrollingRows : Component
{
    const float MaxHeight = 1500;

    readonly Node rows = new("Rows", Layout.Top(0)) { new Column { Spacing = 12, Align = new(0.5f, 1) }, new Fit(width: false) };

    public static Node Build(IEnumerable<Node> content)
    {
        var list = new ScrollingRows();
        foreach (var row in content) list.rows.Add(row);

        var view = new ScrollView(list.rows);
        return new("List", Layout.Top(0))
        {
            list,
            new Node("Viewport", Layout.Fill()) { new Mask(22), view, list.rows },
            ScrollBars.Build(view, Layout.Right(18, 10).Move(21, 0)),
        };
    }

    /// <summary>Rows come and go, and their texts change with the language.</summary>
    protected override void LateUpdate()
    {
        var height = Math.Min(rows.Height, MaxHeight);
        if (Node.Height != height) Node.Height = height;
    }
}
