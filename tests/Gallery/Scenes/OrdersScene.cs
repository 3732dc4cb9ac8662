/*
 * Shows the orders popup in two ways: built by hand over a board with a sample level, and opened
 * inside a running game. The sample goes through Build, whose Opening component creates the popup
 * once it has started. The in-game entries go through Open, which asks the board's own orders
 * object for its popup.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Gallery;

/// <summary>The list of a level's orders, before and after they are done.</summary>
static class OrdersScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Orders", Build, 1.5),
        new("Orders done", BuildFinished, 1.5),
        Exhibit.InGame("Orders of the last level", new() { Season = 4, Level = 0, OnBoard = true }, static host =>
        {
            // The board is cleared before the popup is asked for, so the popup opens on the state
            // that this leaves behind.
            GameplayExhibit.Clear(host);
            Open(host);
        }),
        Exhibit.InGame("No level left", new() { Season = 4, OnBoard = true }, Open),
    ];

    public static Node Build() => Build(areDone: false);

    public static Node BuildFinished() => Build(areDone: true);

    static void Open(HeadlessHost host)
    {
        host.Stage.Root.GetBelow<GameplayScene>()!.orders.ShowGoalsPopup();
        host.Wait(1.4);
    }

    static Node Build(bool areDone) => new("Screen", Layout.Fill()) { BoardScene.Build(), new Opening(areDone) };

    sealed class Opening(bool areDone) : Component
    {
        /// <summary>
        /// The popup joins the tree first, then receives its level and callbacks through Init, then
        /// the goals, and is shown last. The callbacks do nothing or answer true.
        /// </summary>
        protected override void Started()
        {
            var popup = new GoalsPopup();
            Node.Add(new Node("Orders", Layout.Fill()) { popup });
            var level = SampleLevel();
            popup.Init(level, static _ => { }, static _ => true, static _ => { }, static () => true, static () => { });
            popup.UpdateGoals(level.goals);
            popup.Show();
        }

        Level SampleLevel() => new()
        {
            id = "sample",
            levelNum = 12,
            rewardsExp = 12,
            rewardsItems = [new("cc1", 1), new("en1", 1), new("gems", 5)],
            goals =
            [
                Order("granny", 1, new("coins", 15), ("vg3", 1, 1), ("dr2", 1, 1)),
                Order("farmer", 2, new("en1", 1), ("vg4", 1, 2), ("tb2", 0, 1)),
                Order("cook", 3, new("gems", 2), ("tb4", 0, 1)),
                Order("girl", 4, new("fr1", 1), ("dr3", 1, 1), ("vg1", 1, 3)),
            ],
        };

        /// <summary>
        /// The number drives both id and experience: the farmer, number 2, gets "sample/2" and 4
        /// points. Completed comes from areDone alone and not from the amounts, so in the finished
        /// list the farmer still holds one of two "vg4". A wish code has to be known to
        /// ResourcesPack, and the customer must be a picture's name.
        /// </summary>
        Goal Order(string customer, int number, ItemPack reward, params (string Item, int Have, int Need)[] wishes) => new()
        {
            id = $"sample/{number}",
            clientImage = Stage.Pictures[customer],
            rewardsExp = 2 * number,
            rewardsItems = [reward],
            Completed = areDone,
            goalTarget =
            [
                .. wishes.Select(static wish =>
                    new GoalTarget(ResourcesPack.instance.GetItemObjectByCode(wish.Item), wish.Need) { currentAmount = wish.Have }),
            ],
        };
    }
}
