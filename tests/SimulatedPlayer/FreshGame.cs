using Kestova.Game.App;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.SimulatedPlayer;

/// <summary>A process in which the game has just begun, on a stepped clock; the next one finds nothing of it.</summary>
public sealed class FreshGame : IDisposable
{
    readonly Node screen;

    /// <param name="data">Where the game saves; none to forget everything.</param>
    /// <param name="now">What the player's clock shows, if it matters.</param>
    /// <param name="width">Of the screen, whose height is 1280.</param>
    public FreshGame(string? data = null, DateTimeOffset? now = null, int width = 720)
    {
        Host = new(width, data: data);
        if (now is { } time) Host.Time.SetWallClock(time);
        EngineEventsHelper.Init();
        JsonUtil.CaptureMainThread();
        SoundController.Init();
        screen = new("Screen") { new Canvas(new(Theme.Width, Theme.Height)), new ApplicationLoader() };
    }

    public HeadlessHost Host { get; }

    /// <summary>Loads what the game needs before it shows anything.</summary>
    public void Load()
    {
        CloudPlatformHelper.Start(new LocalCloudPlatform());
        Host.Stage.Root.Add(screen);
    }

    /// <summary>Puts the board onto the screen, without a field.</summary>
    public GameplayScene ShowBoard()
    {
        var scene = GameplayScene.Build();
        screen.Add(scene.View);
        return scene;
    }

    /// <summary>The last lines are about what outlives a restart inside the program.</summary>
    public void Dispose()
    {
        StaticSystems.ResetAll();
        Host.Dispose();
        ApplicationValues.ResetAll();
        RemoteSavesManager.ResetAll();
        AnalyticsHub.ResetAll();
        CloudPlatformHelper.ResetAll();
        Outside.ResetAll();
        CdnUrlProvider.ResetAll();
        ValuesContainerNimbra.ResetAll();
        FlexValues.ResetAll();
        DataStorage.ResetAll();
        DebugEx.ResetAll();
    }
}
