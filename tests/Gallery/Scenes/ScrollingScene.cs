/*
 * A market page with a vertical list of cards, its scroll bar and a horizontal strip, both filled
 * from the same goods. List and Strip follow one pattern: a content node that grows with its
 * children, a ScrollView that moves it, and a masked node that holds both. PullDown then drags the
 * list, so the page is captured in the middle of a gesture.
 */
using System.Numerics;
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>A long list with a scroll bar, and a strip of things that runs sideways.</summary>
static class ScrollingScene
{
    /// <summary>
    /// The picture is used in both the list and the strip, the name and hint only on the cards.
    /// </summary>
    static readonly (string Picture, string Name, string Hint)[] goods =
    [
        ("🍞", "Village bread", "Flour, water and a warm stone"),
        ("🧀", "Old cheese", "Nobody asks how old"),
        ("🍯", "Forest honey", "The bees were paid"),
        ("🥐", "Butter horn", "Best before noon"),
        ("🍓", "Strawberries", "Picked on the sunny side"),
        ("🥕", "Carrots", "The hedgehog recommends them"),
        ("☕", "Miller's coffee", "Wakes the wheel as well"),
        ("🧁", "Little cake", "Gone before you look twice"),
        ("🌻", "Sunflower", "Turns to whoever brings it"),
        ("🥚", "Fresh eggs", "Still a little warm"),
        ("🧈", "Butter", "Churned to a marching song"),
        ("🍅", "Tomatoes", "Red all the way through"),
    ];

    public static Exhibit[] Exhibits => [new("Scrolling", Build, Play: PullDown)];

    public static Node Build() => new("Scrolling", Layout.Fill())
    {
        new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
        new Node("Title", Layout.Top(130, 60).Move(0, -60)) { new Label(Theme.Title, "Market day") },
        List(),
        Strip(),
    };

    /// <summary>Pulls the list down past its first card and holds it there.</summary>
    public static void PullDown(HeadlessHost host)
    {
        var point = host.PointOf(host.Stage.Root.Find("List")!);
        // The press is never released, so the list stays where the drag has brought it and doesn't
        // run on or spring back.
        host.Press(point);
        for (var step = 0; step < 10; step++)
        {
            host.Frames();
            // Ten steps of 28 make 280, more than a card of 200 and its gap of 22. A frame runs
            // before each move, so the drag arrives as separate steps and not as one jump.
            host.Move(point -= new Vector2(0, 28));
        }

        // Gives the last move a frame of its own; the loop runs its frames before moving.
        host.Frames();
    }

    static Node List()
    {
        // The height starts at zero and Fit takes it from the cards; width: false leaves the width
        // to the layout. Twelve cards with eleven gaps come to 2642 before padding.
        var cards = new Node("Cards", Layout.Top(0)) { new Column { Spacing = 22, Padding = new(24, 24) }, new Fit(width: false) };
        foreach (var good in goods) cards.Add(Card(good.Picture, good.Name, good.Hint));
        var view = new ScrollView(cards);
        // The view is given the cards in its constructor, yet they must also be added to the tree
        // beside it. The bar stays outside the masked node, in the 76 kept free at its side: 34
        // wide and moved in by 28, it needs 62.
        return new("Market", Layout.Fill(50, 230, 50, 420))
        {
            new Panel(Surfaces.Board),
            new Node("List", Layout.Fill(22, 18, 76, 34)) { new Mask(32), view, cards },
            ScrollBars.Build(view, Layout.Right(34, 50).Move(-28, 8)),
        };
    }

    /// <summary>
    /// The texts begin at 200, clear of the picture, which ends at 30 + 140 = 170. The buy button
    /// does nothing.
    /// </summary>
    static Node Card(string picture, string name, string hint) => new("Card", Layout.Size(990, 200))
    {
        new Panel(Surfaces.Card),
        Items.Free(picture, Layout.At(0, 0.5f, 140, 140).Move(30, 6)),
        new Node("Name", Layout.At(0, 1, 500, 64).Move(200, -32)) { new Label(Theme.Heading, name) { Align = new(0, 0.5f) } },
        new Node("Hint", Layout.At(0, 1, 500, 50).Move(200, -102)) { new Label(Theme.Faint, hint) { Align = new(0, 0.5f) } },
        Buttons.Text("Buy", Surfaces.Go, Layout.At(1, 0.5f, 220, 110).Move(-34, 4), () => { }),
    };

    /// <summary>
    /// The list turned on its side: Fit now sets the width, and the view has to have vertical
    /// scrolling turned off as well as horizontal turned on.
    /// </summary>
    static Node Strip()
    {
        var things = new Node("Things", Layout.Left(0)) { new Row { Spacing = 18, Padding = new(22, 0) }, new Fit(height: false) };
        foreach (var good in goods)
        {
            things.Add(new Node("Cell", Layout.Size(190, 190)) { new Panel(Surfaces.LightCell), Items.Free(good.Picture, Layout.Size(150, 150)) });
        }

        return new("Basket", Layout.Bottom(270, 50).Move(0, 90))
        {
            new Panel(Surfaces.Card),
            new Node("Strip", Layout.Fill(12, 10, 12, 20)) { new Mask(30), new ScrollView(things) { IsHorizontal = true, IsVertical = false }, things },
        };
    }
}
