using Kestova.Analytics;
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Core;
using Kestova.Game.Tutorials;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>The whole game as a new player sees it.</summary>
static class TutorialsScene
{
    public static Exhibit[] Exhibits =>
    [
        new("First merge", Build, Seconds: 3.75),
        new("First container", Build, Seconds: 3, Play: Follow(3)),
        new("First harvest", Build, Seconds: 3, Play: Follow(7)),
        new("First order", Build, Seconds: 3, Play: Follow(8)),
        new("Last order", Build, Seconds: 3, Play: End(0)),
        new("End of the level", Build, Seconds: 3, Play: End(1)),
        new("First reward", BuildFirstVersions, Seconds: 3.75),
        new("First customers", BuildFirstVersions, Seconds: 3, Play: Follow(9)),
        new("List of orders", BuildFirstVersions, Seconds: 3, Play: Follow(10)),
        new("Way back", BuildFirstVersions, Seconds: 3, Play: Follow(11)),
        new("Putting aside", BuildFirstVersions, Seconds: 3, Play: Follow(12)),
    ];

    public static Node Build() => Build("FirstV2", "CompleteLevelV2");

    /// <summary>The versions that a server can switch on instead.</summary>
    public static Node BuildFirstVersions() => Build("First", "CompleteLevel");

    /// <summary>Does so many times what the hand shows.</summary>
    public static Action<HeadlessHost> Follow(int steps) => host =>
    {
        for (; steps > 0; steps--) Follow(host);
        host.Wait(0.75);
    };

    /// <summary>Serves the last customer of the level.</summary>
    public static Action<HeadlessHost> End(int steps) => host =>
    {
        while (FTUEManager.hasActiveFtue) Follow(host);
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
        host.Wait(1.2);
    }

    static Node Build(params string[] tutorials)
    {
        JsonUtil.CaptureMainThread();
        EngineEventsHelper.Init();
        var language = ProfileStorage.languageCode;
        DataStorage.DeleteAll();
        ProfileStorage.languageCode = language;
        var server = Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), "cobble-ford-gallery")).FullName;
        File.WriteAllText(Path.Combine(server, "ftue_registry.json"), $$"""{"ftueList":["{{string.Join("\",\"", tutorials)}}"]}""");
        CloudPlatformHelper.Start(new LocalCloudPlatform { RemoteConfiguration = new(server) });
        var screen = new Node("Screen", Layout.Fill()) { new ApplicationLoader("MainScene") };
        Stage.Current.Scenes.Add("MainScene", () =>
        {
            screen.Add(MainScene.Build());
            return new("Scene");
        });
        return screen;
    }
}
