using Kestova.Game.App;
using Kestova.Game.Config;
using Kestova.Services;

namespace Kestova.Game;

/// <summary>The game's entry point: adds the first scene to the stage.</summary>
public static class CobbleFord
{
    public static void Start(Stage stage, OutsideServices services)
    {
        Outside.Services = services;
        EngineEventsHelper.Init();
        JsonUtil.CaptureMainThread();
        DebugEx.CheckInitialized();
        NetworkMonitor.Start(stage, services.Settings);
        LocalCalendar.AddTo(services.Cloud);
        CloudPlatformHelper.Start(services.Cloud);

        // On the first start, the content loads while the window opens.
        var early = ResourcesPack.LoadInBackground();
        stage.Scenes.Add("Start", () => BuildStart(Interlocked.Exchange(ref early, null) ?? ResourcesPack.LoadInBackground()));
        stage.Scenes.Add("MainScene", MainScene.Build);
        stage.Scenes.Add("Wait", BuildWait);
        stage.Scenes.Load("Start");
    }

    /// <summary>The loader starts once the loading screen is visible.</summary>
    static Node BuildStart(Task<ResourcesPack> content)
    {
        LoadingScreenPlayerID.Show();
        Stage.Current.Routines.Start(Begin());
        return new("Start");

        IEnumerator<Wait> Begin()
        {
            yield return Wait.EndOfFrame;
            Stage.Current.Root.Add(new Node("Loader") { new ApplicationLoader("MainScene", content) });
        }
    }

    /// <summary>The scene shown during a restart.</summary>
    static Node BuildWait()
    {
        LoadingScreenPlayerID.Show();
        return new("Wait") { new RemoteProfileApply() };
    }
}
