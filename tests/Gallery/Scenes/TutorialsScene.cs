using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Core;
using Kestova.Game.Progress;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The first field with the tutorials that a new player sees there.</summary>
public static class TutorialsScene
{
    public static Node Build()
    {
        DataStorage.DeleteAll();
        ModalWindowsPriorityManager.ResetAll();
        OpenedPopupTracker.ResetAll();
        return new("Screen", Layout.Fill())
        {
            GameplayExhibit.Build(),
            new Node("Tutorials", Layout.Fill()) { new FTUEManager(), new Lesson() },
        };
    }

    /// <summary>Does so many times what the hand shows.</summary>
    public static Action<HeadlessHost> Follow(int steps) => host =>
    {
        for (; steps > 0; steps--) Follow(host);
        host.Wait(0.75);
    };

    /// <summary>Serves the last customer of the level.</summary>
    public static Action<HeadlessHost> End(int steps) => host =>
    {
        Follow(9)(host);
        var orders = host.Stage.Root.GetBelow<GameplayScene>()!.goalsController;
        var last = orders.CurrentGoals.First(static goal => !goal.Completed);
        foreach (var goal in orders.CurrentGoals) goal.Completed = goal != last;
        last.goalTarget.ForEach(static target => target.targetAmount = 0);
        orders.UpdateGoals(true);
        host.Wait(1);
        Follow(steps)(host);
    };

    static void Follow(HeadlessHost host)
    {
        var hand = host.Stage.Root.GetBelow<GuidingHand>()!;
        if (hand.End is { } end) host.Drag(hand.Start!, end);
        else if (hand.Start is { } place) host.Tap(place);
        host.Wait(0.8);
    }

    /// <summary>Does what the main scene does for tutorials.</summary>
    sealed class Lesson : Component
    {
        protected override void Started()
        {
            var root = Stage.Root;
            var scene = root.GetBelow<GameplayScene>()!;
            var orders = root.GetBelow<GoalsPopup>()!;
            var tutorials = Node.Get<FTUEManager>()!;
            tutorials.SetupInstance(scene.board, scene.mascot, orders, static _ => { });
            tutorials.SetupPriorityWindows();
            var cards = GameplayInterruptiveWindowsController.Build();
            scene.Orders.Add(cards.Node);
            var news = new OrderReadyDataHandler(cards, Serve, static () => { }, () => orders.Show());
            scene.goalsController.onGoalsUpdated += goals =>
            {
                FTUECompleteLevelController.TryCallStepAfterUpdateGoals(root.GetBelow<GoalsBar>()!.FtuePointer);
                news.CheckForGoals(goals);
            };
            Motions.After(0.6f, static () => ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.ReadyForFirstFtue));

            bool Serve(string order)
            {
                var isServed = scene.goalsController.CompleteGoal(order, givingStars: true);
                if (orders.CanFinishLevel) orders.Show();
                return isServed;
            }
        }
    }
}
