using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The popup with all orders of a level, one of them ready.</summary>
static class OrdersScene
{
    static readonly (string Customer, (string Picture, int Have, int Need)[] Wishes, string Reward)[] orders =
    [
        ("granny", [("🍞", 1, 1), ("🧈", 1, 1)], "🪙"),
        ("farmer", [("🍅", 1, 1), ("🥕", 0, 1)], "⚡"),
        ("cook", [("🥐", 0, 1)], "🪙"),
        ("girl", [("🧁", 0, 1), ("🥛", 0, 1)], "💎"),
    ];

    public static Node Build() => new("Orders", Layout.Fill())
    {
        Village.Build(),
        HomeScene.TopBar(),
        PopupFrame.Build("Orders", new(1130, 1530), () => { }, Content()),
    };

    static Node Content()
    {
        var list = new Node("List", Layout.Fill(0, 176, 0, 0)) { new Column { Spacing = 26, Align = new(0.5f, 1) } };
        foreach (var (customer, wishes, reward) in orders) list.Add(Order(customer, wishes, reward));
        return new("Content")
        {
            new Node("Level", Layout.Top(70)) { new Label(Theme.Heading, "Level 12") },
            new Node("Progress", Layout.Top(54, 90).Move(0, -84)) { new ProgressBar { Value = 0.5f, Text = "2/4" } },
            list,
        };
    }

    static Node Order(string customer, (string Picture, int Have, int Need)[] wishes, string reward)
    {
        var isReady = wishes.All(static wish => wish.Have >= wish.Need);
        var cells = new Node("Wishes", Layout.At(0, 0.5f, 330, 200).Move(238, 3)) { new Row { Spacing = 22, Align = new(0, 0.5f) } };
        foreach (var wish in wishes) cells.Add(BoardScene.Wish(wish, 146));
        return new("Order", Layout.Size(1050, 276))
        {
            new Panel(isReady ? Surfaces.ReadyCard : Surfaces.Card),
            new Node("Customer", Layout.At(0, 0.5f, 184, 184).Move(32, 5)) { new CustomerFace(Stage.Current.Pictures[customer]) { IsHappy = isReady } },
            cells,
            new Node("Rewards", Layout.At(1, 1, 360, 118).Move(-36, -20))
            {
                new Row { Spacing = 30 },
                Reward.Build("⭐", 20, Layout.Size(100, 118)),
                Reward.Build(reward, 5, Layout.Size(100, 118)),
            },
            isReady
                ? Buttons.Text("Complete", Surfaces.Go, Layout.At(1, 0, 360, 106).Move(-36, 28), () => { })
                : Buttons.Text("Show", Surfaces.Other, Layout.At(1, 0, 360, 106).Move(-36, 28), () => { }),
        };
    }
}
