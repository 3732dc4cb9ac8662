/*
 * Plays the tutorials of a new player and stops at chosen steps, in two versions that a remote
 * list of tutorials selects. Follow repeats what the tutorial hand asks for, and End finishes
 * every active tutorial before it forces the level to its last order. Both return actions for the
 * exhibits, and both rest on the private Follow, which does a single step.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Tutorials;

namespace Kestova.Gallery;

/// <summary>The whole game as a new player sees it.</summary>
static class TutorialsScene
{
    /// <summary>
    /// Must stay above firstVersions, which copies it: static fields are set in the order of the
    /// text.
    /// </summary>
    static readonly GameSetup newcomer = new() { Tutorials = true, Values = { ["ftue_registry"] = """{"ftueList":["FirstV2","CompleteLevelV2"]}""" } };

    /// <summary>The versions that a server can switch on instead.</summary>
    static readonly GameSetup firstVersions = newcomer with { Values = new() { ["ftue_registry"] = """{"ftueList":["First","CompleteLevel"]}""" } };

    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("First merge", newcomer, seconds: 3.75),
        Exhibit.InGame("First container", newcomer, Follow(3), seconds: 3),
        Exhibit.InGame("First harvest", newcomer, Follow(7), seconds: 3),
        Exhibit.InGame("First order", newcomer, Follow(8), seconds: 3),
        Exhibit.InGame("Last order", newcomer, End(0), seconds: 3),
        Exhibit.InGame("End of the level", newcomer, End(1), seconds: 3),
        Exhibit.InGame("First reward", firstVersions, seconds: 3.75),
        Exhibit.InGame("First customers", firstVersions, Follow(9), seconds: 3),
        Exhibit.InGame("List of orders", firstVersions, Follow(10), seconds: 3),
        Exhibit.InGame("Way back", firstVersions, Follow(11), seconds: 3),
        Exhibit.InGame("Putting aside", firstVersions, Follow(12), seconds: 3),
    ];

    /// <summary>Follows the tutorial hand for the given number of steps.</summary>
    public static Action<HeadlessHost> Follow(int steps) => host =>
    {
        // Each step takes 1.2 seconds and the end another 0.75, so Follow(3) plays about 4.35
        // seconds, and Follow(0) only waits.
        for (var step = 0; step < steps; step++) Follow(host);
        host.Wait(0.75);
    };

    /// <summary>Serves the last customer of the level.</summary>
    public static Action<HeadlessHost> End(int steps) => host =>
    {
        while (FTUEManager.hasActiveFtue) Follow(host);
        var orders = host.Stage.Root.GetBelow<GameplayScene>()!.goalsController;
        // Takes the first goal that is still open; First throws if all are completed.
        var last = orders.CurrentGoals.First(static goal => !goal.Completed);
        // Every other goal is marked as done, so this customer is the only one left to serve.
        foreach (var goal in orders.CurrentGoals) goal.Completed = goal != last;
        // With nothing left to deliver, the update below can treat the order as ready.
        last.goalTarget.ForEach(static target => target.targetAmount = 0);
        orders.UpdateGoals(true);
        host.Wait(1);
        // With 0 steps the exhibit rests on the last order, and with 1 the hand is followed once
        // more to the end of the level.
        Follow(steps)(host);
    };

    static void Follow(HeadlessHost host)
    {
        host.FollowHand();
        host.Wait(1.2);
    }
}
