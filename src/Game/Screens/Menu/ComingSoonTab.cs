using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Stands for a page that is still being built, and says so in a friendly way.</summary>
/// <param name="scenery">The picture behind everything, as large as a screen.</param>
/// <param name="company">The characters and things that peek over the card's edge.</param>
public sealed class ComingSoonTab(Words name, Words promise, string scenery, params string[] company) : MainScreenTab
{
    const float CardBottom = 290, CardHeight = 300, Size = 330;

    /// <summary>The side on which nothing lies beside the page: -1 for left, 1 for right. Pulled away from there, it shows more of its scenery.</summary>
    public int OpenSide { get; init; }

    public override void Prepare()
    {
        var screen = Stage.Screen.Size.X;
        Stage.Pictures[scenery].Prepare(screen);
        foreach (var one in company) Stage.Pictures[one].Prepare(screen * Size / Theme.Width);
    }

    protected override void Created()
    {
        if (OpenSide != 0) Node.Add(Scenery(OpenSide));
        Node.Add(Scenery(0));
        Node.Add(Ribbon.Build(name, Layout.At(0.5f, 1, 860, 182).Move(0, -236)));
        Node.Add(Company());
        Node.Add(new Node("Card", Layout.Bottom(CardHeight, 70).Move(0, CardBottom))
        {
            new Panel(Surfaces.Popup),
            new Node("Promise", Layout.Fill(70, 30, 70, 50)) { new Label(Theme.Heading, promise) { Lines = 0 } },
        });
    }

    /// <summary>Mirrored beside the page, it goes on without a seam.</summary>
    Node Scenery(int side)
    {
        var place = new Node("Scenery", Layout.Fill(-2, 0, -2, 0) with { AnchorMin = new(side, 0), AnchorMax = new(side + 1, 1) }) { new Picture(scenery) { Fitting = Fitting.Cover } };
        if (side != 0) place.Scale = new(-1, 1);
        return place;
    }

    Node Company()
    {
        var row = new Node("Company", Layout.Bottom(Size).Move(0, CardBottom + CardHeight - 40)) { new Row { Spacing = -30 } };
        foreach (var one in company)
        {
            row.Add(new Node(one, Layout.Size(Size, Size))
            {
                new Node("Picture", Layout.Fill().WithPivot(0.5f, 0)) { new Picture(one) { Touchable = false }, IdleMotion.Breathe(0.015f, 0.03f, Stage.Chance.Range(1.1f, 1.6f)) },
            });
        }

        return row;
    }
}
