using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Tests;

/// <summary>The whole game with its tutorials, and a player who does what the hand shows.</summary>
public abstract class TutorialFixture() : GameFixture(keepsData: true)
{
    readonly GameSetup setup = new() { Tutorials = true };

    protected AnalyticsReader Reports { get; } = new();

    protected IEnumerable<object> Steps => Reports.Details.Where(static data => data.ContainsKey("step_id")).Select(static data => data["step_id"]);

    protected GameplayScene Scene => Stage.Root.GetBelow<GameplayScene>()!;

    protected GoalsPopup Orders => Scene.orders.Popup;

    protected static GuidingHand Hand => FTUEManager.instance!.Hand;

    protected string Items => string.Join(" ", Scene.board.GetCells().Cast<Cell?>().Select(static cell => cell?.item is { } item ? $"{item}" : "."));

    protected Cell this[int x, int y] => Scene.board.GetCells()[x, y]!;

    /// <summary>Sets a remote value.</summary>
    protected void Send(string key, string value) => setup.Values[key] = value;

    /// <summary>Starts the game on a server that switches these tutorials on.</summary>
    protected void Play(params string[] tutorials)
    {
        Send("ftue_registry", $$"""{"ftueList":["{{string.Join("\",\"", tutorials)}}"]}""");
        AnalyticsHub.Connect(Reports);
        StartGame(setup);
        Host.Wait(3);
    }

    /// <summary>Follows the tutorial hand until it disappears.</summary>
    /// <param name="before">What the player does before each step.</param>
    /// <returns>The number of steps.</returns>
    protected int Follow(Action? before = null)
    {
        var steps = 0;
        for (; Hand.Start is not null; steps++)
        {
            Assert.True(steps < 25, $"The hand never leaves {Hand.Start.Path}.");
            before?.Invoke();
            FollowOnce();
        }

        return steps;
    }

    protected void FollowOnce()
    {
        Host.FollowHand();
        Host.Wait(1.5);
    }
}
