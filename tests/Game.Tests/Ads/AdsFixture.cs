using Kestova.Ads;
using Kestova.Game.App;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>The game with its local mediation, and a record of how its requests were answered.</summary>
public class AdsFixture(bool keepsData = false) : GameFixture(keepsData)
{
    protected static AdSettings Units { get; } = new();

    protected static LocalAdMediation Mediation => (LocalAdMediation)Outside.Services.AdMediation;

    protected static LocalAdUnit RewardedUnit => Mediation.Rewarded[Units.RewardedUnit];

    protected AnalyticsReader Reports { get; } = new();

    protected List<bool> Answers { get; } = [];

    /// <summary>Starts the whole game at level 6 and waits until the units are loaded.</summary>
    protected void StartWithAds(GameSetup? setup = null)
    {
        setup ??= new();
        StartGame(setup with { Level = setup.Level ?? 6 });
        AnalyticsHub.Connect(Reports);
        Pass(7);
    }

    /// <summary>Starts only the rules and the units, without a scene.</summary>
    /// <param name="prepare">Tells the mediation how to behave, before its first load.</param>
    protected void LoadAds(GameSetup? setup = null, Action? prepare = null)
    {
        LoadGame(setup);
        ProfileStorage.numLevels = 6;
        AnalyticsHub.Connect(Reports);
        prepare?.Invoke();
        InterruptiveAdsManager.Init();
        EngineEventsHelper.StartRoutine(AdsInitializer.Init(0));
        Pass(1.2);
    }

    protected void Request(AdsPlacement placement = AdsPlacement.OutOfEnergy) => RewardedAd.Request(placement, Answers.Add);

    /// <summary>Closes the ad that is coming after so many seconds, and waits until the next one has loaded.</summary>
    protected void Watch(double seconds = TestAd.Seconds + 0.5)
    {
        Pass(seconds);
        Mediation.Showing!.Close();
        Pass(2.5);
    }

    protected void Pass(double seconds)
    {
        for (var i = 0; i < Math.Round(seconds * 10); i++) Host.Frame(TimeSpan.FromSeconds(0.1));
    }

    protected IEnumerable<IReadOnlyDictionary<string, object>> Reported(string name) =>
        Reports.Details.Where((_, i) => Reports.Events[i] == name);

    /// <summary>Rules with one strategy for "OUT_OF_ENERGY".</summary>
    protected static string Rules(string steps, string success = "REWARDED_VIDEO?placement=OutOfEnergy&cooldown=30", string version = "test") => $$"""
        {"version": "{{version}}", "profiles": [{"profile_name": "default", "actions": [{"signal_success": "{{success}}",
          "signal_fail": "ADS_SKIPPED", "strategies": [{"entarnce_signal": "OUT_OF_ENERGY", "steps": [{{steps}}]}]}]}]}
        """;

    protected static string Step(string show = "true", string completion = "") =>
        $$"""{"showConditions": "{{show}}", "completionConditions": "{{completion}}"}""";

    protected void RestartInsideProgram()
    {
        Stage.Scenes.Load("Wait");
        Host.WaitUntil(static () => !ApplicationLoader.initialized);
        Host.WaitForGame();
    }
}
